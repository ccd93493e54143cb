local levels = include "content/levelArt"

-- A storey, 200 high: a wall under a ledge, and an arched window
local function storey(name, c, pane)
  return node { name, off = true, pic = picture(560, 202, rect(30, 10, 500, 192, 0, across(light(c, .35), c, deep(c, .18)))
    .. times(6, function(i) return rect(44 + (i - 1) % 3 * 168 + (i > 3 and 60 or 0), i > 3 and 166 or 40, 64, 20, 8, "#FFFFFF", 'opacity=".22"') end)
    .. path("M74 184 V104 A60 60 0 0 1 194 104 V184z", pane, edge("#FFFDF8", 12))
    .. rect(0, 0, 560, 28, 14, down("#FFFDF8", "#E3D9F7"))) }
end
local roof = picture(560, 202, path("M0 202 Q70 40 236 32 H324 Q490 40 560 202z", across(light("coral", .3), "coral", deep("coral", .2)))
  .. path("M58 120 Q280 152 502 120 M26 164 Q280 200 534 164", "none", edge(light("coral", .5), 8))
  .. path("M280 34 V2", "none", edge("#FFFDF8", 8)) .. path("M284 2 L340 12 L284 26z", "sun"))
local hill = picture(900, 460, path("M0 260 Q40 10 200 0 H700 Q860 10 900 260 V460 H0z", down(light("leaf", .3), { "leaf", .57 }, "leaf"))
  .. path("M400 0 H500 L606 460 H294z", "#F6DFA8"))
local function floor()
  return node { "floor", run = { TowerItem = {} }, node { "hill", pic = hill, y = -130, off = true },
    node { "storey",
      node { "StateImage", storey("ahead", "#A99BDB", "#6B5A9E"), storey("current", "sun", "#FFF6D8"), storey("passed", "teal", "#D8F6FF"),
        node { "roof", off = true, pic = roof } },
      node { "climber", x = -146, y = -16, off = true, skin_friend { own = true, size = 140, mood = "happy", arms = "wave" } },
      label { "FloorValue", text = "第1层", style = "button", font = 58, x = 84, y = 18, edge = { 6, "ink" } },
      node { "Lock", x = 84, y = -52, node { "ahead", pic = "locked", size = 64 }, node { "current", pic = "unlocked", size = 64, off = true } },
      stars { "Stars", size = 60, x = 84, y = -52, off = true } } }
end

local function menu(name, art, text)
  return panel { name, w = 112, h = 108, r = 30, button = true, off = true, focus(112, 108, 30),
    node { pic = art, size = 58, y = 18 }, label { text = text, style = "head", font = 24, y = -28 } }
end

local function price()  -- as many coins as a floor costs
  return node { "price", x = 92, y = 6, w = 190, h = 76, run = { Grid = { columns = 5, gap = 2 } },
    each(15, function(n) return coin { "coin" .. n, size = 34, off = n > 10 or nil } end) }
end
local normal = node { "NormalView", off = true, says("每次挑战要用金币。赢了，就登上一层！"),
  node { x = -290, y = -196, scale = .66, node { "TowerGroup", each(7, floor) } },
  node { x = 214, y = 18, node { "GamePreview", panel { w = 500, h = 380, r = 44,
    ribbon { id = "Level", text = "第1层", color = "grape", w = 260, h = 72, font = 40, y = 182 },
    panel { w = 440, h = 176, r = 30, color = light("sky", .8), y = 40, node { "GameTexture", size = 150, y = 2, run = { Picture = {} } } },
    label { "GameName", text = " ", style = "head", font = 32, y = -82 },
    label { "Target", text = " ", style = "note", font = 24, wrap = 450, y = -136 } } } },
  node { "StartBtn", w = 400, h = 112, x = 214, y = -266, button = true, focus(400, 112, 46),
    node { "BtnBG", button { w = 400, h = 112, color = "leaf", button = false },
      node { pic = icon_picture("play", 60, "white"), x = -152, y = 5 },
      label { text = "挑战", style = "button", font = 44, x = -66, y = 5, edge = { 4, deep("leaf", .5) } }, price(),
      node { "highPrice", x = 92, y = 5, off = true, coin { size = 60, x = -44 },  -- more coins than a child can count
        label { "StartCoin", text = "20", style = "button", font = 44, x = 28, edge = { 4, deep("leaf", .5) } } },
      label { "paid", text = "不用金币", style = "button", font = 36, x = 92, y = 5, edge = { 4, deep("leaf", .5) }, off = true } } } }

-- Shapes, which the panel gives their corners: a picture of that size takes far more work to turn.
local rays = each(12, function(i) return node { angle = i * 30, run = { Shape = { color = "#FFF3B0B3" } } } end)
local top = node { "TopView", off = true, says("你登上塔顶啦，真了不起！"),
  node { "RotateImg", y = 20, anim = "spin", rays },
  node { pic = "trophy", size = 280, y = 40 },
  skin_friend { own = true, size = 220, mood = "cheer", arms = "up", x = -340, y = -150, anim = "hop" },
  panel { w = 460, h = 110, r = 48, y = -220, label { text = "你登上了第", style = "head", font = 40, x = -84, y = 3 },
    label { "MaxFloorText", text = "15", style = "number", font = 56, x = 66, y = 3 },
    label { text = "层！", style = "head", font = 40, x = 154, y = 3 } } }

return backdrop("meadow", { run = { QBDayDayUpPanel = { gamePictures = levels.games(104) } },
  node { "views", normal, top,
    panel { "failed", w = 640, h = 460, r = 48, y = -50, off = true, node { pic = "castle", size = 180, y = 96 },
      label { text = "高塔暂时看不到", y = -50, run = { WhyEmpty = {} } },
      button { "retryBtn", text = "再试一次", icon = "again", w = 300, color = "leaf", y = -144,
        says "还没有准备好，再试一次吧！" } } },
  panel { "Notice", w = 460, h = 52, r = 26, at = "top", x = 164, y = -46, off = true, run = { Notice = {} },
    node { "window", w = 430, h = 52, run = { Mask = {} } }, label { "line", text = " ", font = 26, y = 2, off = true } },
  node { "CoinInfo", at = "top right", x = -112, y = -48, panel { w = 170, h = 60, r = 30 }, coin { size = 66, x = -64 },
    label { "Value", text = "0", style = "head", font = 32, x = 22 } },
  node { "Btns", w = 112, h = 520, at = "right", x = -82, y = -10, run = { Column = { gap = 20, along = 0 } },
    menu("DayUpRule", "open-book", "玩法"), menu("AwardBtn", "wrapped-gift", "奖励"), menu("MyScoreBtn", "glowing-star", "成绩"),
    menu("MyAwardBtn", "trophy", "我的奖品") },
  round_button { "BackBtn", icon = "back", at = "top left", x = 72, y = -64 } })
