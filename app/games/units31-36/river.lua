-- river {title =, art =}: the bear's boat and the witch's cauldron in three lanes, for the lesson and its challenge
local puppet, treasure, vista, burst = include "puppets", include "treasure", include "vista", include "burst"
local lanes = { -310, -100, 110 }
local rise = 22  -- of all that floats, above the line of its lane

local function from_top(y) return 360 - y - rise end
local function reeds(x, y, size) return move(x, y, zoom(size / 80, stroke("M-14 0 Q-18 -40 -26 -62 M0 0 Q0 -50 4 -84 M14 0 Q16 -40 28 -58", "#4FAE62",
  6), rect(-2, -96, 12, 26, 6, "#A86E3C"), rect(-32, -74, 11, 22, 5, "#A86E3C"))) end
local function lily(x, y, size) return move(x, y, zoom(size / 60, oval(0, 4, 30, 11, "#2F86C8", 'opacity=".35"'),
  path("M0 0 L28 -6 A30 11 0 1 1 22 -8z", "#5DC07A"), path("M0 0 L28 -6 A30 11 0 1 1 22 -8z", "none", edge("#8FDB9A", 2)))) end
local near = { -40, 44, 260, 24, 520, 44, 800, 56, 1090, 44, 1350, 22, 1640, 42 }
local river = vista("river", rect(0, 0, 1600, 720, 0, down("#9BE4F7", "#5CC0F0", "#3F9EE6")) .. rect(0, 0, 1600, 150, 0, down("#D3F3C4", "#86CF72"))
  .. place({ { 190, 112 }, { 262, 124 }, { 352, 108 }, { 440, 96 }, { 1130, 92 }, { 1220, 108 }, { 1310, 122 }, { 1400, 112 }, { 1470, 124 } },
    function(p) return tree(p[1], 118, p[2] * .92, "#7CCB72") end)
  .. rect(0, 116, 1600, 34, 0, down("#9ADB82", "#7CCB6B")) .. bush(230, 136, 80) .. bush(1370, 136, 90) .. bush(520, 132, 60, "#7CCB62")
    .. bush(1060, 132, 60, "#7CCB62")
  .. rect(0, 142, 1600, 18, 0, down("#F9E6BC", "#E6C48E")) .. rect(0, 160, 1600, 10, 0, "white", 'opacity=".45"')
    .. rect(0, from_top(lanes[2] + 105), 1600, 210, 0, "white", 'opacity=".16"')
  .. times(22, function(i) return oval(i * 331 % 1600, 200 + i * 23, 60, 5, "white", 'opacity=".14"') end)
  .. reeds(186, 182, 84) .. reeds(300, 172, 60) .. reeds(1300, 172, 62) .. reeds(1416, 184, 88) .. lily(250, 196, 66) .. lily(1350, 200, 70),
  -- the near bank
  hill(near, down("#F9E6BC", "#E6C48E")) .. move(0, 20, hill(near, down("#8FD878", "#5DB955")))
    .. reeds(330, 88, 66) .. reeds(1290, 90, 70) .. bush(236, 98, 90) .. bush(1382, 98, 96) .. grass(560, 90, 34) .. grass(1010, 92, 36)
    .. blossoms { { 440, 84 }, { 690, 96 }, { 880, 98 }, { 1150, 86 } })
local roll = dice(32)
local function fish(x, y, size)  -- far below the boats
  return move(x, y, zoom(size / 100, path("M-44 0 Q-14 -24 24 -5 L46 -19 Q39 0 46 19 L24 5 Q-14 24 -44 0z", "#1E6FB8", 'opacity=".26"')))
end
local waves = picture(1280, 520, place({ { 150, 60, 92 }, { 232, 96, 64 }, { 640, 226, 100 }, { 1010, 84, 84 }, { 330, 420, 104 }, { 424, 462, 70 }, { 930, 398, 90 },
  { 1170, 282, 76 } }, function(f) return fish(f[1], f[2], f[3]) end) .. times(16, function(i)
  return stroke(("M%g %g q14 -10 28 0 q14 10 28 0"):format(10 + roll() * 1200, i * 31), "white", 4, 'opacity=".5"')
end) .. times(2, function(line)
  local y = from_top(lanes[line] + 105) - 200
  return rect(0, y - 1.5, 1280, 3, 0, "white") .. times(10, function(i) return oval(i * 128 - 64, y, 13, 8, i % 2 == 0 and "white" or "#FFE766") end)
end))

local boat = picture(190, 64, group(clay { rim = 5 }, rect(120, 0, 62, 22, 9, "grape"), path("M2 14 H188 Q170 60 130 60 H36 Q8 54 2 14z", "coral"))
  .. rect(8, 24, 170, 8, 4, "white"), { pad = 6 })
local cauldron = picture(160, 70, group(clay { rim = 5 }, path("M10 12 H150 Q158 68 80 68 Q2 68 10 12z", "#4A3A8C"), rect(2, 2, 156, 18, 9, "#6A58B8"))
  .. path(star_path(80, 44, 14), "#B6F27A"), { pad = 6 })
local spell = picture(70, 70, circle(35, 35, 35, glow({ "#FF7FE0", .5, .9 }, { "#FF7FE0", 1, 0 })) .. circle(35, 35, 24, ball("#E9B8FF", "#9A3CF0", "#5B1FB0")))
local crate = picture(92, 92, group(clay { rim = 4, drop = 3 }, rect(4, 4, 84, 84, 12, "wood")) .. rect(16, 16, 60, 60, 5, deep("wood", .16))
  .. stroke("M20 20 L72 72 M72 20 L20 72", light("wood", .25), 11), { pad = 10 })

local function body(tag, w, h) return { tag = tag, extent = { w, h } } end
local function prop(given, i)
  return node { "prop" .. i - 1, x = 800, y = lanes[i], pic = given[2], size = 92,
    run = { Body = body(given[1], 76, 60), Anim = { clips = { po = { scale = { 0, 1, .3, 1.4 }, alpha = { 0, 1, .3, 0 } } } } } }
end
local function health_bar(name, side, tone, face)
  local full = picture(13, 22, rect(0, 0, 13, 22, 4, tone))
  return panel { name, w = 330, h = 40, r = 20, x = 434 * side, y = 436, off = true, run = { HealthCells = {} },
    node { "cells", y = 2, each(20, function(i) return node { x = side * (i - 10.5) * 15, node { "full", pic = full } } end) },
    node { pic = face, size = 52, x = -side * 186 } }
end

return function(t)
  local ask = "上下划，躲开球，按星星打女巫！"
  return lesson {
    theme = "forest", title = t.title, art = t.art, banners = true, intro = ask,
    remote = { [ask] = "按上下键躲开球，按确定键打女巫！" },
    voices = { PrimaryIntroduceT32L3 = ask, T32L1PassLevel = "闯关成功！", T32L1FailLevel = "再试一次！" },
    sounds = { T32L3BgWater = "EffectPond", T32L3SwitchRunWay = "EffectCardFly", T32L3BulletFire = "EffectDiu", T32L3NvWuAttack = "EffectJump",
      T32L3ShuiHua = "EffectSplash", T32L3NvWuBeAttacked = "EffectHit", T32L3NvWuDeath = "EffectPKLose", T32L3XiaoXingBeAttacked = "EffectError1",
      T32L3XiaoXingDeath = "EffectSob", T32L3FCEeplode = "EffectBurst", T32L3PoShiTo = "EffectDrum", T32L3PoMuTouXiangZi = "EffectCrash" },
    river, endless { "waterEffect", pic = waves, y = -100, speed = 25 },
    node { "templates", off = true,
      node { "daoju", each({ { "box", crate }, { "stone", treasure.pic("stone", "stone", 92) }, { "box", "wood" } }, prop) },
      node { "zidan", pic = "star", size = 48, run = { Body = body("zidan", 36, 36) } },
      node { "magicBall", pic = spell, run = { Body = body("magicBall", 44, 44) } } },
    node { "afloat", y = rise, node { "propSpine" },
      node { "xiaoXing", x = -480, y = lanes[2], off = true, run = { Lanes = { places = lanes, secondsALane = .35 }, Body = body("", 120, 90) },
        puppet { "xiaoxing_spine", kind = "bear", size = 116, x = -16, y = 16 }, node { pic = boat, y = -28 },
        node { "xiaoXingEffect", off = true, run = { Particles = { kind = 5, count = 12, loop = true } } },
        node { "feiChuanBaozha", pic = burst(130), x = 60, off = true } },
      node { "enemy", x = 480, y = lanes[2], off = true, run = { Body = body("", 120, 110) },
        node { "shuihua_spine", y = -50, off = true, run = { Particles = { kind = 6, count = 8, loop = true } } },
        puppet { "anyenvwu_spine", kind = "witch", size = 112, faces = -1, y = 6 },
        node { "ouch", pic = cauldron, y = -34, run = { Anim = { clips = { beigongji = { x = { 0, 0, .08, 22, .3, 0 }, turn = { 0, 0, .08, -14, .3, 0 } } } } } } },
      node { "bulletRoot" } },
    node { "bars", y = -64, health_bar("soldierHealth", -1, "leaf", "bear"), health_bar("enemyHealth", 1, "grape", "crystal-ball") },
    steering { swipe = true, keys = { { "Attack", at = "right", x = -62, y = (lanes[2] + lanes[3]) / 2 + rise, w = 104, h = 104, r = 52 } } }, wipe { color = "teal" },
  }
end
