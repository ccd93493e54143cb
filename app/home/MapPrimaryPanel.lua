-- The lesson map: seven pages of six islands, each a unit; over them the child's facts, the menu and today's task.
-- Its pages lie in pages/ and come when they are needed.
local function fact(name, x, sign)  -- as wide as its figure, for the next one follows it
  return node { x = x, w = 80, h = 28, run = { Row = { fit = true, gap = 2 } }, sign,
    label { name, text = "0 天", style = "note", font = 24, x = 20, run = { Fit = {} } } }
end
local more = { { "homePageBtn", "house", "主页" }, { "trainBtn", "flexed-biceps", "训练" }, { "courseBtn", "books", "课程" },
  { "challengeBtn", "mountain", "挑战" }, { "indieBtn", "joystick", "乐园" }, { "extraLesson", "open-book", "拓展" },
  { "storeBtn", "shopping-bags", "商店" }, { "zhanpanBtn", "ferris-wheel", "抽奖" },
  { "huodongBtn", "party-popper", "活动" }, { "orderBtn", "crown", "会员" }, { "parentBtn", "teacher", "家长" } }
local function entry(name, art, text, off)
  local picture = type(art) == "table" and art or node { pic = art, size = 66, y = 14 }
  return node { name, w = 88, h = 100, button = true, off = off, focus(84, 88, 28), picture,
    label { text = text, style = "button", font = 25, edge = { 4, "#1B5FA8" }, y = -36 } }
end
local function doing(name, art, text, off)  -- at the foot of the map
  return panel { name, w = 124, h = 64, r = 32, button = true, touch = 88, off = off, focus(124, 64, 32),
    node { pic = art, size = 50, x = -32, y = 6 }, label { text = text, style = "head", font = 26, x = 24, y = 2 } }
end
-- Two platforms sell their own membership; a gift that is about to expire is counted down there.
local function gift_clock(y, c, class)
  return node { y = y, run = { [class] = {} }, panel { "Cuntdown", w = 100, h = 30, r = 15, color = c, off = true,
    label { "CuntdownText", text = "00:00:00", font = 21, color = "white" } } }
end
more[10][2] = node { y = 14, node { "NormalOrder", pic = "crown", size = 66 },
  node { "AligenieOrder", pic = "gem-stone", size = 66, off = true },
  node { "ZuvireOrder", pic = "ticket", size = 66, off = true },
  gift_clock(24, "coral", "GiftCuntdownOrderCtr"), gift_clock(-10, "grape", "GiftCuntdownOrderProCtr") }
-- The friend's life: it breathes, hops, sways, and rests for a while after each, so that it never distracts.
local moves = { daiji1 = { scaleY = { 0, 1, 1.2, 1.03, 2.4, 1, 11, 1 }, feet = true },
  daiji2 = { up = { 0, 0, .3, .16, .6, 0, .9, .16, 1.2, 0, 10, 0 }, ease = "thrown" },
  daiji3 = { turn = { 0, 0, .7, 7, 2.1, -7, 2.8, 0, 12, 0 } },
  shuohua1 = { scaleY = { 0, 1, .14, 1.05, .28, 1 }, feet = true }, shuohua2 = { turn = { 0, 0, .2, 4, .6, -4, .8, 0 } } }
local function bubble(name, text)  -- beside him: above stands the tower
  return panel { name, w = 158, h = 88, r = 34, x = 62, y = 76, off = true, anim = "pop", label { text = text, font = 24 } }
end
-- The row of buttons: without a shadow, which would end beside the handle that the row slides behind.
local sea = "#2F8BE0"
local strip = picture(120, 116, rect(0, 0, 120, 116, 36, deep(sea, .2)) .. rect(0, 0, 120, 111, 36, sea)
  .. rect(2, 2, 116, 107, 34, "none", 'stroke="#FFF" stroke-width="4" opacity=".75"'), { slice = { 44, 44, 44, 44 } })

return node { fill = true, run = { MapPrimaryPanel = {}, MapViewTipsMgr = {},
    MapUI = { name = ref "child/name", coins = ref "Gold/Text" } },
  node { "grounds", fill = true, each(7, function(i) return node { "ground" .. i, fill = true, off = true } end) },
  node { "pages", fill = true, solid = true, run = { Touch = {} },
    each(7, function(i) return node { "page" .. i, w = 1280, h = 720, off = true } end) },
  row { "pageDots", at = "bottom", y = 30, gap = 12, each(7, function(i)
    return node { "dot" .. i, w = 20, h = 20, node { pic = picture(20, 20, circle(10, 10, 8, "#FFFFFF", edge("#5E4CB0", 3))), alpha = .6 },
      node { "on", pic = dot_picture(20, "sun"), off = true } }
  end) },
  round_button { "preBtn", icon = "back", at = "left", x = 66, y = 26, run = { PageButton = { isBack = true } } },
  round_button { "nextBtn", icon = "next", at = "right", x = -66, run = { PageButton = {} } },

  node { "person", at = "top left", x = 225, y = -64, w = 392, h = 92,
    panel { "child", w = 390, h = 76, r = 38, x = 17,
      label { "name", text = "小朋友", style = "head", font = 30, x = 26, y = 17 },
      node { "facts", w = 300, h = 28, x = 35, y = -18, run = { Row = { gap = 6, along = 0 } },
        fact("starNum", -100, star { size = 22 }), fact("dayNum", 0, node { pic = "calendar", size = 22 }),
        fact("brainScore", 100, node { pic = "brain", size = 22 }) } },
    node { "myScorePanelBtn", w = 298, h = 88, x = 63, button = true, focus(298, 80, 40) },
    node { "personCenterBtn", w = 104, h = 92, x = -149, button = true, focus(84, 84, 42),
      avatar { "head", own = true },
      node { "vip", pic = "crown", size = 44, x = 28, y = 36, angle = -18, off = true } } },
  node { "Gold", at = "top left", x = 552, y = -64, w = 170, h = 60, panel { w = 170, h = 60, r = 30 }, coin { size = 66, x = -64 },
    label { "Text", text = "0", style = "head", font = 32, x = 22 } },
  node { "menu", at = "top right", x = -64, y = -66, run = { SlidingMenu = {} },
    node { "mask", w = 1620, h = 140, x = -914, run = { Mask = {} }, node { x = 370,
      node { "layoutMenu", w = 404, h = 116, pic = strip, solid = true, off = true,
        run = { Row = { fit = true, gap = 8, left = 13.5, right = 13.5, top = 6, bottom = 10 } },
        each(more, function(m) return entry(m[1], m[2], m[3], true) end) } } },
    panel { "closeOrOpenMenuBtn", w = 60, h = 118, r = 26, x = -102, y = -1, button = true, touch = 88, focus(60, 100, 26),
      node { "sign", pic = icon_picture("next", 40, "ink", 7), y = 18 },
      label { "name", text = "更多", style = "head", font = 24, y = -22 } },
    entry("settingBtn", "gear", "设置") },
  row { at = "bottom left", x = 270, y = 48, w = 492, run = { Row = { gap = 8, along = 0 } },
    round_button { "backBtn", icon = "back", size = 72, touch = 88, off = true },
    doing("taskBtn", "clipboard", "任务"), doing("pkBtn", "video-game", "对战"), doing("rankBtn", "trophy", "排行") },
  row { at = "bottom right", x = -412, y = 48, gap = 8, doing("floatWindowBtn", "megaphone", "公告", true),
    doing("signShareBtn", "spiral-calendar", "打卡", true) },
  node { at = "right", x = -72, y = -106, entry("DayDayUp", "castle", "天天向上", true) },
  node { "GuaJian", at = "top right", x = -56, y = -216, w = 88, h = 184, off = true, anim = "sway",
    node { "RingFrameItem", w = 88, h = 88, y = 48, button = true, focus(84, 84, 30), pic = "envelope" },
    round_button { "CloseBtn", icon = "close", size = 44, touch = 88, y = -48 } },
  node { at = "top left", x = 92, y = -216, w = 130, h = 150, include "content/guaJian" },

  node { "DayTaskBtn", at = "bottom right", x = -150, y = 86, w = 250, h = 150, button = true, include "home/dayTaskWords",
    node { "mascot", w = 130, h = 130, x = -92, y = 50, run = { Anim = { clips = moves } },
      skin_friend { "skin", arms = "wave", own = true } },
    bubble("DayTaskTips", "今天的任务\n等你哦！"), bubble("PKTips", "来比一比吧！") },
  panel { "VipTips", w = 460, h = 84, r = 42, at = "top", y = -170, off = true, anim = "drop", color = "sun",
    label { text = "欢迎回来，小会员！", font = 32 } } }
