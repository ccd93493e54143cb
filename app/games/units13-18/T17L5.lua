-- The wild ox bars the way with a board of figures. No figure looks the same after any turn.
local parts = include "adventure"
local laser, beast, mallet = include "laser", include "beasts", include "mallet"
local function figure(...) return picture(140, 140, group(clay { rim = 3, dark = .25 }, ...)) end
local function square(column, row, c) return rect(7 + column * 42, 7 + row * 42, 42, 42, 7, c) end
local figures = {
  figure(path("M70 8 L122 66 H90 V130 H50 V66 H18z", "coral", edge("coral", 6))),
  figure(rect(30, 8, 12, 124, 6, "wood"), path("M42 10 L124 42 L42 74z", "sky", edge("sky", 4))),
  figure(rect(32, 62, 76, 66, 6, "sun"), path("M70 10 L126 66 H14z", "coral", edge("coral", 6)), rect(58, 92, 24, 36, 6, "teal")),
  figure(square(0, 0, "grape"), square(0, 1, "grape"), square(0, 2, "grape"), square(1, 2, "grape"), square(2, 2, "sun")),
  figure(path("M30 70 L6 42 V98z", "orange", edge("orange", 6)), oval(82, 70, 52, 34, "sky"), circle(108, 62, 8, "ink")),
  figure(circle(70, 70, 60, "leaf"), path("M70 70 V10 A60 60 0 0 1 130 70z", "sun")),
  figure(rect(10, 10, 60, 60, 6, "coral"), rect(70, 10, 60, 60, 6, "sun"), rect(10, 70, 60, 60, 6, "sky"), circle(100, 100, 28, "leaf")),
  figure(square(0, 0, "teal"), square(1, 0, "teal"), square(2, 0, "pink"), square(1, 1, "teal"), square(1, 2, "teal")),
  figure(path("M14 14 H126 L14 126z", "orange", edge("orange", 6)), circle(104, 104, 24, "grape"), circle(46, 46, 14, "paper")),
}

-- An arrow along a circle from its top, by so many degrees anticlockwise
local function sign(angle)
  local sweep = math.min(math.abs(angle), 320)
  local a = math.rad(sweep)
  local arc = stroke(("M130 12 A118 118 0 %d 1 %.1f %.1f"):format(sweep > 180 and 1 or 0, 130 + 118 * math.sin(a), 130 - 118 * math.cos(a)), "orange", 11)
  return node { tostring(angle), off = true, flip = angle > 0, pic = picture(260, 260, circle(130, 12, 10, "orange") .. arc
    .. turn(sweep, 130, 130, path("M118 -6 L148 12 L118 30z", "orange", edge("orange", 4))), { pad = 14 }) }
end
local function answer(name, angle)
  return card { name, w = 176, anim = "pop", node { "picture", pic = figures[1], y = 6, angle = angle } }
end

return lesson {
  theme = "forest", intro = "想一想，转动后是什么样？", friend = "blueberry", fields = { figures = figures },
  voices = { PrimaryIntroduceT17L5_1 = "三角形会像时针那样转{zhuan4}，也会反着转{zhuan4}。", PrimaryIntroduceT17L5_2 = "看，像时针那样转{zhuan4}一下。",
    PrimaryIntroduceT17L5_3 = "转{zhuan4}半圈，就倒{dao4}过来啦。", PrimaryIntroduceT17L5_4 = "像时针那样转{zhuan4}一下，会变成哪个？",
    PrimaryIntroduceT17L5_5 = "反着转{zhuan4}一下，会变成哪个？", PrimaryIntroduceT17L5_6 = "转{zhuan4}半圈，会变成哪个？" },
  sounds = { T17L5TibanChuxian = "EffectWhoosh", T17L5XiaotuTanchu = "EffectPop", T17L5RenwuZoulu = "EffectMove4", T17L5YeniuChuchang = "EffectDrum",
    T17L5XiaoxingJiguangqiang = "EffectDiu", T17L5XiaoxingHuojianpao = "EffectWhoosh", T17L5YeniuShoushang = "EffectBurst",
    T17L5ChuiziFei = "EffectCardFly", T17L5XiaoxingBeida = "EffectHit" },
  node { "xiaoxing", x = -950, y = -200, run = { Anim = {} }, node { pic = parts.figure("bear", "sky", 250), anim = "breathe" },
    node { "gun", pic = "water-pistol", size = 90, x = 90, y = -50, flip = true } },
  node { "yeniu", x = 950, y = -190, run = { Anim = { clips = { beigongji2 = { x = { 0, 0, 1, 460 }, y = { 0, 0, 1, 400 }, turn = { 0, 0, 1, -500 } } } } },
    node { pic = beast("bison", 270), anim = "breathe" } },
  laser { color = "sky" }, node { "chuizi", pic = mallet(120), off = true }, node { "huojian", pic = "rocket", size = 120, angle = -45, off = true },  -- all of it passes behind the board
  node { "tiban", y = 720, node { pic = parts.framed(680, 530, "wood", down("#FFFDF2", "#FFEFC9")), y = -22 },
    node { "signs", y = 86, each({ -90, 90, -180, -360, 360 }, sign) },
    node { "yanshi", off = true, y = 86, node { scale = 1.24, node { "sanjiao", pic = figure(path("M70 6 L116 126 H24z", "teal", edge("teal", 6)), circle(70, 36, 9, "sun")) } },
      node { pic = "mantelpiece-clock", size = 150, y = -240 } },
    node { "ti", off = true, node { y = 86, anim = "pop", node { scale = 1.24, node { "showObj", pic = figures[1] } } },
      row { "answers", y = -160, gap = 30, answer("ban1", 90), answer("ban2", 180), answer("ban3", -90) } } },
}
