-- A shop after closing time: its goods float behind the lit blind, and only their shadows show.
local kinds = {
  { "banana", "pineapple", "grapes", "cherries", "pear", "red-apple", "watermelon", "carrot", "broccoli", "mushroom" },
  { "soft-ice-cream", "lollipop", "doughnut", "croissant", "pretzel", "poultry-leg", "pizza", "hot-dog", "candy", "cup-with-straw" },
  { "teddy-bear", "kite", "yo-yo", "balloon", "puzzle-piece", "video-game", "guitar", "roller-skate", "boomerang", "trumpet" },
  { "t-shirt", "jeans", "dress", "socks", "top-hat", "billed-cap", "running-shoe", "glasses", "crown", "necktie" },
  { "teapot", "scissors", "key", "chair", "light-bulb", "broom", "toothbrush", "alarm-clock", "hammer", "shopping-cart" },
  { "automobile", "bicycle", "airplane", "helicopter", "sailboat", "locomotive", "tractor", "kick-scooter", "rocket", "flying-saucer" },
}
local goods = {}
for _, kind in ipairs(kinds) do table.move(pictures(kind, 112), 1, #kind, #goods + 1, goods) end

local awning = times(12, function(i)
  return path(("M%d 0 h78 v26 a39 22 0 0 1 -78 0z"):format(i * 78 - 78), i % 2 == 0 and "paper" or "coral")
end)
local window = picture(936, 420, group(clay { rim = 6, drop = 8 }, rect(14, 16, 908, 404, 26, "wood"))
  .. rect(36, 40, 864, 358, 14, glow("#FFFDF0", { "#FFF1BE", .7 }, "#FFE19A")) .. group(clay { rim = 4, drop = 4 }, awning), { pad = 24, detail = .75 })
local counter = picture(1600, 110, rect(0, 14, 1600, 96, 0, down("#C98A52", "#B0733F")) .. rect(0, 0, 1600, 26, 0, light("wood", .3)))

local function result(name, good)
  local sign = mark { name, good = good }
  sign.anim = nil
  return node { x = 548, y = 20, scale = .56, sign }
end

return include "indiegame" {
  levels = 30, pass = { "T604L2PassEffect", "T604L2PassSound" }, lose = { "T604L2LoseSound", "T604L2LoseEffect" },
  theme = "city", title = "影子商店", art = "shopping-cart", intro = "这些是什么东西的影子？",
  voices = { T604L2NpcGuide = "看看窗户里的影子，在下面找出它们！", T604L2PassSound = "全都找到啦！", T604L2LoseSound = "仔细看影子，再试一次吧！" },
  sounds = { T604L2Bgm = "BGMGame1", T604L2Right = "EffectCurrect1", T604L2Wrong = "EffectError1",
    T604L2PassEffect = "EffectFinishLevel", T604L2LoseEffect = "EffectPKLose" },
  templates = { node { "GoodsItem", size = 136, run = { GoodsItemsT604L2 = { goName = "GoodsItem" }, Body = { form = 1, extent = { 110, 110 } } },
    node { "img", pic = goods[1], size = 124 } } },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT604L2 = { goodsSpriteList = goods, answerBtns = ref "Answers", levelText = ref "UI/Level/Text",
      timeValueText = ref "TimeText", timeFillImg = ref "UI/Time/FillImg", scoreText = ref "UI/Score/Text",
      correctImg = ref "CorrectImg", errorImg = ref "ErrorImg", mask = ref "GoodsView/Mask" } },
    node { pic = counter, at = "bottom", y = 55 },
    node { "GoodsView", pic = window, y = 40, node { "Mask", w = 864, h = 346, y = -15 } },
    node { pic = friend("pear", 180, { mood = "wow", arms = "point" }), x = -548, y = -84, anim = "breathe" },
    node { "Answers", y = -262, run = { Row = { gap = 26 } }, each(7, function(i)
      return card { "Answer" .. i, w = 144, art = goods[i], id = "GoodsImg", size = 104, lip = "sun",
        run = { NaviBtnT604L2 = {}, AnswerBtnT604L2 = { goodsImg = ref("Answer" .. i .. "/GoodsImg"), rightImg = ref("Answer" .. i .. "/RightImg") } },
        node { "RightImg", x = 50, y = 52, off = true, anim = "pop",
          pic = picture(56, 56, circle(28, 28, 26, "leaf", edge("white", 4)) .. icon("check", 28, 28, 38, "white")) } }
    end) },
    node { "UI", fill = true,
      pill { "Level", art = "world-map", text = "1", w = 150, x = -390, y = 302 },
      pill { "Time", w = 560, y = 302, node { pic = "alarm-clock", size = 66, x = -254 },
        label { "TimeText", text = "10", style = "head", font = 34, x = -186 },
        node { x = 54, y = 2, pic = picture(400, 26, rect(0, 0, 400, 26, 13, "line")) },
        node { "FillImg", x = 54, y = 2, pic = picture(400, 26, rect(0, 0, 400, 26, 13, down("#7ADB6E", "leaf"))), run = { Picture = { fill = 1 } } } },
      pill { "Score", art = "glowing-star", text = "0", w = 170, x = 400, y = 302 } },
    result("CorrectImg", true), result("ErrorImg", false) },
}
