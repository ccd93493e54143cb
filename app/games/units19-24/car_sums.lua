-- car_sums {title =, art =}: a road of three lanes under a signboard, for the lesson and its challenge
local stage, vista = include "units19-24/stagecraft", include "vista"
local lanes = { -262, -110, 42 }

local verge = vista("verge", rect(0, 0, 1600, 720, 0, down("#7FD0FF", { "#E9FAFF", .24 }, { "#E9FAFF", 1 }))
  .. clouds { { 260, 110, .7, .8 }, { 1330, 100, .8, .8 } }
  .. hill({ -40, 160, 300, 110, 640, 156, 1000, 116, 1300, 100, 1640, 150 }, "#C4E9C0")
    .. hill({ -40, 176, 400, 160, 800, 178, 1200, 158, 1640, 174 }, down("#B3E67E", "#79CF63")))
local road = picture(1280, 620, rect(-2, 138, 1284, 472, 0, "#FFE9B8") .. rect(-2, 146, 1284, 456, 0, down("#8C80B4", "#6F6299"))
  .. times(16, function(i) return rect((i - 1) % 8 * 160 + 30, 293 + (i - 1) // 8 * 152, 96, 10, 5, "#FFFFFF", 'opacity=".85"') end)
  .. art("deciduous-tree", 150, 72, 110) .. art("house", 520, 80, 96) .. art("evergreen-tree", 860, 76, 100) .. art("tulip", 1120, 108, 44),
  { pad = 2 })
local crate = picture(136, 132, group(clay { rim = 5, drop = 5 }, rect(0, 0, 136, 132, 16, "orange"))
  .. stroke("M14 14 L122 118 M122 14 L14 118", deep("orange", .2), 10) .. circle(68, 64, 52, "#FFF8E6"), { pad = 14 })
local function shaking(far) return { x = { 0, 0, .1, -far, .25, far / 3, .4, -far / 3, .6, 0 }, turn = { 0, 0, .1, 8, .3, -5, .6, 0 } } end
local driving = { clips = { che1 = { loop = true, y = { 0, 0, .12, 3, .24, 0 } },
  che2 = { loop = true, y = { 0, 0, .15, 6, .3, 0 }, turn = { 0, -2, .15, 2, .3, -2 } }, zhendong1 = shaking(30), zhendong2 = shaking(50) } }

return function(t)
  local words = "算一算，上下开车，撞开答案！"
  return lesson {
    theme = "city", title = t.title, art = t.art, banners = true, friend = "pear", intro = words,
    voices = { PrimaryIntroduceT20L5 = words, T20L5FailLevel = "再试一次！", T20L5PassLevel = "闯关成功！" },
    sounds = { T20L5CarMove = "EffectEngine", T20L5CarUpDown = "EffectCardFly", T20L5Question = "EffectPop",
      T20L5Bomb1 = "EffectBurst", T20L5Bomb2 = "EffectCrash" },
    verge, endless { "bg", pic = road, y = -46 },
    node { "bombBox", each(lanes, function(y, i)
      return node { "box" .. i, x = 880, y = y, pic = crate, off = true, label { "num", text = "1", style = "head", font = 64, y = 2 } }
    end) },
    node { "car", x = -847, y = lanes[2], run = { Lanes = { places = lanes, secondsALane = .2 }, Anim = driving },
      node { "smoke", pic = "dashing-away", flip = true, size = 70, x = -124, y = -20, off = true },
      mascot { friend = "pear", size = 92, x = -14, y = 36 },
      node { y = -16, pic = picture(200, 96, path("M130 30 L138 0 L162 30z", "#BFEAFF")
        .. group(clay { rim = 6, drop = 4 }, path("M4 40 Q4 22 24 22 H52 L62 34 H124 L132 26 Q198 28 198 62 V76 H4z", "coral"))
        .. circle(188, 50, 8, "sun") .. times(2, function(i) return circle(i * 104 - 56, 76, 20, "ink") .. circle(i * 104 - 56, 76, 9, "cloud") end),
        { pad = 12 }) } },
    stage.flash { "bang", size = 220 },
    node { "sumBoard", y = 186, off = true, pic = stage.board(430, 116), run = { Anim = {} },
      node { scale = 1.2, y = 4, label { "questionText", text = "1+1+1=?", style = "head", font = 52 } } },
    health { "hp", of = 2 }, steering { swipe = true }, wipe {},
  }
end
