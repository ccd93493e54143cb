-- The settings' tab of limits: how long, how much, with what help, and what the map offers.
local page = include "parentPage"

local function title(text, y) return page.text { text = text, style = "head", font = 32, left = -424, y = y } end
local function note(name, text, off)
  return page.text { name, text = text, style = "note", font = 24, left = -424, y = -22, off = off }
end
local function setting(name, text, parts) return node { name, w = 872, h = 108, title(text, 18), parts } end
local function place(i) return -170 + i * 132 end
local function options(group, list)
  return each(list, function(one, i) return page.choice { one[1], text = one[2], group = group, w = 122, x = place(i) } end)
end
local buttons = { { "Home", "主页" }, { "Course", "课程" }, { "Train", "训练" }, { "Challenge", "挑战" }, { "Indie", "乐园" },
  { "ExtraLesson", "拓展" }, { "Shop", "商店" }, { "Lottey", "抽奖" }, { "Activity", "活动" }, { "Order", "会员" } }

return node { "StudySettingPanel", w = 880, h = 540, run = { StudySettingPanel = {} },
  scroll { "Scroll View", w = 880, h = 540, column { "SetGroup", gap = 0,
    node { w = 872, h = 12 },
    setting("UseTimeGroup", "每次玩多久", { note("note", "只管这台设备上的这个孩子"),
      options("use", { { "20Mins", "20分钟" }, { "30Mins", "30分钟" }, { "60Mins", "60分钟" }, { "Maxmins", "不限" } }) }),
    setting("RestTimeGroup", "每次休息多久", { note("note", "离开应用的时间也算休息"),
      options("rest", { { "10Mins", "10分钟" }, { "20Mins", "20分钟" }, { "30Mins", "30分钟" }, { "60Mins", "60分钟" } }) }),
    setting("OpenUnitGroup", "每天学几个新单元", { note("TextBG", "学完就算完成今日任务"),
      note("TextBG_Order", "您的会员可以选择不限", true), note("DisableTips", "体验会员不能修改", true),
      options("units", { { "Unit1", "1个" }, { "Unit2", "2个" }, { "Unit3", "3个" }, { "Unit4", "不限", } }),
      panel { "foreverBtn", w = 122, h = 72, r = 26, x = place(4), color = "#FFF3CC", button = true, touch = 88, off = true,
        focus(122, 72, 26), node { pic = "crown", size = 34, x = -34, y = 5 },
        label { text = "不限", style = "head", font = 28, x = 18, y = 2 } } }),
    setting("tips", "答题提示", { note("note", "孩子想不出时，小手会指一指"), toggle { "AnswerTips", x = place(4) } }),
    node { "MapShowColumn", w = 872, h = 280, title("地图上显示的按钮", 100),
      grid { "Grid", y = -34, columns = 5, gap = 16, gapy = 20, each(buttons, function(one)
        return page.choice { one[1], text = one[2], w = 156 }
      end) } } } },
  node { "NextImg", x = 356, y = -222, w = 130, h = 40, label { text = "往下看", style = "note", font = 24, x = -18 },
    node { pic = icon_picture("down", 28, "soft"), x = 40 } } }
