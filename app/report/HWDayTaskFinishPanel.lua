-- Done for today: the child holds its prizes, and hears where it goes tomorrow.
local units = dofile("assets/tables/units.lua")
local function card(title, x, ...)
  return panel { w = 416, h = 312, r = 40, color = "#FFF3CC", x = x, y = -24,
    label { text = title, style = "head", font = 32, y = 128 }, { ... } }
end
local function prize(name, x)
  return node { name, x = x, node { "picture", size = 106, y = 12 }, label { "name", text = " ", style = "note", font = 24, y = -58 } }
end
return node { fill = true, run = { HWDayTaskFinishPanel = { figures = pictures(each(units, function(unit) return unit[3] end), 170) } },
  voices = { DayIsDone = "今天学完啦！奖品都归你。", DayTomorrow = "明天，我们去", DayTomorrowStars = "再得到一些星星，就能去",
    DayTomorrowBattle = "明天再来，和小朋友比一比！" },
  shade {},
  node { anim = "pop", panel { "sheet", w = 960, h = 604, r = 48, y = -22 },
    ribbon { text = "今天学完啦", w = 440, y = 282 },
    label { "tipText", text = "今日课程已学完。", style = "head", font = 28, y = 182 },
    card("今天的奖品", -222, stars { "starObjs", size = 50, y = 78 },
      node { "prizes", y = -12, prize("medal", -96), prize("gift", 96) },
      pill { "coins", id = "coinText", text = "+200", art = coin { size = 56 }.pic, w = 170, h = 52, color = "white", y = -126 }),
    card("明天", 222, node { "figure", pic = "trophy", size = 164, y = 26, anim = "float" },
      label { "tomorrowText", text = " ", style = "head", font = 32, wrap = 380, y = -106 }),
    row { "later", y = -248, gap = 20, run = { Row = { gap = 20 } },
      button { "btn_again", text = "再玩一次", icon = "again", w = 280, color = "leaf" },
      button { "btn_report", text = "学习报告", icon = "chart", w = 280, color = "sky" },
      button { "btn_order", text = "开通会员", icon = "star", w = 280, color = "white" } },
    skin_friend { own = true, size = 190, mood = "happy", arms = "up", ground = false, x = -530, y = -130, anim = "hop" },
    node { pic = friend("plum", 190, { mood = "cheer", arms = "up", ground = false }), x = 530, y = -130, anim = { 0.3, "hop" } },
    round_button { "closeBtn", icon = "close", size = 88, x = 470, y = 272 } } }
