-- A blanket on the beach, on which the waves leave their finds; now and then night falls.
local indie_game = include "indiegame"
local goods = pictures({ "spiral-shell", "crab", "tropical-fish", "octopus", "anchor", "crown", "gem-stone", "key", "ring-buoy",
  "sailboat", "sunglasses", "watermelon", "coconut", "soccer-ball", "teddy-bear", "kite", "compass", "turtle", "dolphin",
  "pineapple", "balloon", "drum", "bell", "running-shoe", "billed-cap", "lollipop", "duck", "rocket" }, 128)
local rule = "点一个还没有选过的宝贝！"

local blanket = picture(120, 120, rect(0, 0, 120, 120, 34, "#FF9A8A", drop(8, 8, .3)) .. rect(9, 9, 102, 102, 27, "#FFF6E4")
  .. rect(4.5, 4.5, 111, 111, 30, "none", 'stroke="#FFF" stroke-width="3"'), { pad = 22, slice = { 44, 44, 44, 44 } })
local patch = picture(112, 112, rect(0, 0, 112, 112, 24, "white"))
local roll = dice(5)
local night = picture(1600, 720, rect(0, 0, 1600, 330, 0, down("#2B2470", "#6A55B8")) .. rect(0, 300, 1600, 170, 0, down("#3E58B8", "#5C86D6"))
  .. path(curve({ -40, 470, 300, 440, 700, 470, 1100, 436, 1640, 468 }, true) .. "V720 H0z", down("#B9A2C8", "#8E78B0"))
  .. times(50, function() return circle(roll() * 1600, roll() * 280, 1.5 + roll() * 2, "#FFF6C8") end)
  .. shine(250, 170, 200, "#FFF3C8", .5) .. art("crescent-moon", 250, 170, 110) .. oval(250, 372, 90, 30, "#FFF3C8", 'opacity=".3"')
    .. clouds({ { 520, 200, .6, .3 }, { 1250, 220, .9, .35 } }, "#8F86D9")
  .. path("M1000 306 Q1080 240 1160 270 Q1240 230 1300 306z", "#3A3A8F") .. rock(210, 520, 110, "#8A7FBF") .. rock(1400, 520, 140, "#8A7FBF")
    .. grass(1300, 530, 50, "#5F7FA8") .. grass(330, 530, 44, "#5F7FA8"))

local function sign(name, good)
  local shape = mark { name, good = good, scale = .27 }
  shape.anim = nil
  return shape
end
local function dial(c) return picture(130, 130, circle(65, 65, 55, "none", edge(c, 18))) end

return indie_game { theme = "beach", title = "沙滩寻宝", art = "spiral-shell", intro = "每次都找一个新的宝贝！",
  levels = 25, stars = true, color = "teal", pass = { "T603L5LevelPass" }, lose = { "T603L5LevelLose" },
  voices = { T603L5Introduce = "点一个宝贝，记住它。每次都要点没有选过的哦！",
    T603L5Known = "这个选过啦！", T603L5Late = "时间到啦！" },
  sounds = { T603L5Bgm = "BGMMain", T603L5Right = "EffectCurrect1", T603L5Wrong = "EffectError1", T603L5Reward = "EffectReward",
    T603L5LevelPass = "EffectFinishLevel", T603L5LevelLose = "EffectPKLose" },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT603L5 = { spriteList = goods, propItems = ref "GroundMap", stepImg = ref "StepImg/filled",
      countDownImg = ref "FillImg/Value" } },
    node { "idle2", fill = true, off = true, pic = night, run = { Picture = { covers = true } } },
    node { "Blanket", pic = blanket, w = 520, h = 520, y = -8 },
    node { "GroundMap", y = -8, each(24, function()
      return node { "PropItem", size = 112, button = true, run = { PropItemT603L5 = {} },
        node { "Image", pic = patch }, node { "PropImg", pic = goods[1], size = 96, off = true }, focus(104, 104, 22) }
    end) },
    sign("CorrectImg", true), sign("ErrorImg", false),
    pill { "LevelInfo", id = "LevelText", text = "第1关", w = 170, x = -390, y = 306 },
    panel { "StepInfo", w = 500, h = 60, r = 30, y = 306,
      label { "StepText", text = "目标:  0/4", style = "head", font = 30, x = -138 }, progress { "StepImg", w = 260, h = 24, x = 100, y = 2 } },
    pill { "ScoreInfo", id = "ScoreText", text = "总得分: 0", w = 250, x = 410, y = 306 },
    health { "hpImgList", size = 40, at = "left", y = 208 },
    node { "CountDownTime", x = 546, y = 150, pic = picture(150, 150, circle(75, 75, 74, "paper", drop(6, 6, .3)), { pad = 16 }),
      node { "FillImg", pic = dial("line"), node { "Value", pic = dial("leaf"), run = { Picture = { fill = 5 } } } },
      label { "TimeValue", text = "6", style = "number" } },
    mascot { "friend", friend = "pear", size = 170, x = -548, y = -190, by_itself = true },
    pill { text = rule, w = 480, h = 60, y = -316 },
    ribbon { "NewChallangeImg", text = "新的挑战开始啦！", w = 520, y = -312, off = true } } }
