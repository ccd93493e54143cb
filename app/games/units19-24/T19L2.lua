-- At night a friend walks towards the bats' cave. Five of them flutter above the way, each with a number on its belly.
local stage, order_sign = include "stagecraft", include "order"

local fur = "#B594FF"
local wing = "M84 62 Q44 14 2 44 Q20 58 16 84 Q36 70 46 98 Q60 82 80 108z"
local bat = picture(220, 160, group(clay { rim = 6, drop = 5 }, path(wing, deep(fur, .3)),
  group('transform="translate(220 0) scale(-1 1)"', path(wing, deep(fur, .3))),
  path("M76 40 L74 2 L102 20z M144 40 L146 2 L118 20z", fur, edge(fur, 5)), oval(110, 48, 42, 33, fur), oval(110, 108, 54, 50, fur))
  .. times(2, function(i) return circle(64 + 31 * i, 42, 10, "#FFFFFF") .. circle(63 + 31 * i, 44, 5, "ink") end)
  .. stroke("M102 57 q8 6 16 0", "ink", 3) .. oval(110, 111, 45, 40, "#FFF8E6"), { pad = 14 })
local places = { { -250, 150 }, { -80, -36 }, { 100, 150 }, { 270, -36 }, { 460, 150 } }
local function flyer(place, i)
  return stage.actor { tostring(i), x = place[1], y = place[2], pic = bat, button = true, off = true, clips = {
    fei = { x = { 0, 500 - place[1], 1, 0 }, y = { 0, -200 - place[2], 1, 0 }, scale = { 0, .1, 1, 1 } },
    daiji = { loop = true, seconds = 1.6 + i * .17, y = 7 },
    huidazhengque = { scale = { 0, 1, .1, 1.2, .5, 0 }, turn = { 0, 0, .5, 260 } } },
    label { "shuzi", text = "1", style = "head", font = 54, y = -30 }, focus(210, 156, 50) }
end

local cave = picture(460, 470, group(clay { rim = 12, drop = 6 }, path("M6 470 V330 Q0 150 110 70 Q210 -10 330 30 Q470 90 456 330 V470z", "#8E86C2"))
  .. path("M70 470 V330 Q66 130 180 124 Q290 130 286 330 V470z", down("#1F1450", "#3A2A7C")), { pad = 16 })  -- a tablet shows it down to the ground
local ball = picture(60, 60, circle(30, 30, 28, ball("#FFB3D1", "coral")))
local blush = picture(64, 64, rect(0, 0, 64, 64, 0, "coral", 'opacity=".35"'), { slice = { 8, 8, 8, 8 } })

return lesson {
  theme = "night", intro = "听好先打哪只蝙蝠！", friend = "blueberry",
  voices = { PrimaryIntroduceT19L2_1 = "打数字最小的蝙蝠！", PrimaryIntroduceT19L2_2 = "打数字最大的蝙蝠！" },
  sounds = { T19L2BianfuDaiji = "EffectRotor", T19L2YunyunGongji = "EffectDiu", T19L2BianfuZhengque = "EffectBurst",
    T19L2BianfuJiao = "EffectJump", T19L2BianfuCuowu = "EffectMove4", T19L2YunyunBeiGongji = "EffectHit" },
  node { y = -430, pic = picture(1600, 140, rect(-9, 0, 1618, 140, 0, deep("#B7A9E0", .14))) }, stage.trail(-310, "#B7A9E0"), node { pic = cave, x = 530, y = -266 },
  stage.actor { "yunyun_spine", x = -520, y = -240, size = 160, mascot { friend = "blueberry", size = 170, arms = "point" },
    node { pic = "magic-wand", size = 84, x = 88, y = 14 } },
  node { "bianfusRoot", each(places, flyer) },
  node { "yunyun_gongji_texiao", pic = "glowing-star", size = 90, off = true, anim = "spin" },
  node { "qiu", pic = ball, off = true },
  node { "redScreen", pic = blush, fill = true, off = true, run = { Anim = { clips = { animation = { alpha = { 0, 0, .2, 1, .9, 0 } } } } } },
  health { "aixin" }, order_sign { "order", x = -510, y = 120 },
}
