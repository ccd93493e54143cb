-- A miner above his ground (common/Mine.h).
--   local mine = include "mine"
--   lesson { voices = mine.voices, sounds = mine.sounds, ask = mine.ask, remote = mine.remote, mine.pit {} }
-- pit{red_packets = true, scoreStartPos = { x, y }}: with the first, some of the crystals are red packets.
local puppet, treasure, vista = include "puppets", include "treasure", include "vista"
local pulley = 150  -- its height

local mine = { ask = "钩子对准宝贝，就点一下！" }
mine.remote = { [mine.ask] = "钩子对准宝贝，就按确定键！" }
mine.voices = { PrimaryIntroduceT31L4 = mine.ask, T31L4PassLevel = "闯关成功！", T31L4FailLevel = "时间到啦！" }
mine.sounds = { T31L4Turn = "EffectLift", T31L4Catch = "EffectHit", T31L4Glod = "EffectAwardCoin", T31L4Win = "EffectFinishLevel",
  T31L4Lose = "EffectSob" }

local roll = dice(31)
local function layer(y, c) return path(curve({ -40, y, 300, y - 22, 640, y + 14, 1000, y - 18, 1320, y + 16, 1640, y }, true) .. "V720 H0z", c) end
local earth = vista("earth", rect(0, 0, 1600, 250, 0, down("#7FCDFF", "#FFF3D8")) .. clouds { { 480, 170, .5, .7 }, { 1100, 150, .5, .7 } }
  .. path("M0 250 V190 Q120 130 260 190 T560 200 T900 214 T1220 186 T1600 180 V250z", "#BDE5B8") .. tree(200, 246, 130, "#7CCB72")
    .. tree(290, 246, 88, "#8FD27C") .. tree(1400, 246, 120, "#7CCB72")
  .. pine(1320, 246, 96, "#6FBF8C") .. bush(440, 246, 70, "#7CCB62") .. bush(1190, 246, 80, "#7CCB62") .. rect(0, 246, 1600, 474, 0, "#E3B47C")
  .. layer(380, "#CF9868") .. layer(510, "#B27C5E") .. layer(630, "#946558")
  .. times(60, function() return oval(roll() * 1600, 280 + roll() * 420, 3 + roll() * 5, 3, "#5A3A4A", 'opacity=".16"') end)
  .. faint(.3, place({ { 214, 330, 20 }, { 1390, 350, -16 }, { 190, 600, 40 }, { 1420, 610, 10 } }, function(p)  -- bones and shells of old
    return turn(p[3], p[1], p[2], p[3] > 15 and stroke(("M%g %g h54"):format(p[1] - 27, p[2]), "#FFF0D0", 11)
      .. place({ -1, 1 }, function(s) return circle(p[1] + s * 30, p[2] - 7, 9, "#FFF0D0") .. circle(p[1] + s * 30, p[2] + 7, 9, "#FFF0D0") end)
      or stroke(("M%g %g a7 7 0 0 1 14 0 a15 15 0 0 1 -30 0 a23 23 0 0 1 46 0 a28 28 0 0 1 -28 28"):format(p[1], p[2]), "#FFF0D0", 7))
  end)) .. times(12, function(i) return stroke(("M%g 256 q-6 26 %g 46"):format(i * 133 - 60, i % 3 * 12 - 12), "#B98A5A", 4, 'opacity=".6"') end)
  .. rect(0, 236, 740, 22, 8, "#7FCB6C") .. rect(860, 236, 740, 22, 8, "#7FCB6C")
  .. stroke("M748 246 L800 206 L852 246", "#8A5A34", 12) .. rect(700, 238, 70, 14, 5, "wood") .. rect(830, 238, 70, 14, 5, "wood"))
local wheel = picture(60, 60, circle(30, 30, 28, "coral", clay { rim = 4 }) .. stroke("M30 10 V50 M10 30 H50", "white", 5) .. circle(30, 30, 8, "ink"))

local function jaw(name, side)
  return node { name, y = 16, node { x = 15 * side, y = -24, flip = side < 0,
    pic = picture(40, 56, stroke("M5 5 Q44 16 24 50", "ink", 12) .. stroke("M5 5 Q44 16 24 50", "#DAD5EE", 6), { pad = 4 }) } }
end
local function jaws(keys)
  return { parts = { right = { turn = keys }, left = { turn = each(keys, function(key, i) return i % 2 == 0 and -key or key end) } } }
end
local claw = node { "clawSpine", jaw("left", -1), jaw("right", 1), node { y = 16, pic = picture(22, 22, circle(11, 11, 10, "coral", edge("ink", 2))) },
  run = { Anim = { clips = { daiji = jaws { 0, 0, 1, 6, 2, 0 }, kai = jaws { 0, 0, .2, 36 }, guan = jaws { 0, 36, .2, 8 } } } } }

local function item(pic, score, speed, type)
  return node { "item", pic = pic, size = pic.w, run = { Body = { form = 1, extent = { 60, 60 } },
    T31L4Item = { score = score, speed = speed, defaultPos = { 0, -26 }, type = type } } }
end
local function templates(name, kind, tones, size, score, speed, more)
  return node { name, off = true, each(tones, function(c) return item(treasure.pic(kind, c, size), score, speed) end), more }
end
local function slots(name, places)  -- degrees from straight down, and how far from the pulley
  return node { name, each(places, function(place)
    local angle = math.rad(place[1])
    return node { "slot", x = math.sin(angle) * place[2], y = pulley - math.cos(angle) * place[2] }
  end) }
end

-- What each is worth, in coins to count and as a number
local function worth(kind, c, points, x)
  local coins = picture(92, 36, times(points // 100, function(i) return circle((i - 1) % 5 * 18 + 10, (i - 1) // 5 * 18 + 9, 8, ball("#FFF0A0", "#F5A300")) end))
  return node { x = x, y = -86, node { pic = treasure.pic(kind, c, 86), x = -58 }, node { pic = coins, x = 44, y = 20 },
    label { text = tostring(points), style = "head", font = 34, x = 42, y = -22 } }
end
local target = panel { "targetScore", w = 680, h = 340, r = 44, y = -70, off = true,
  label { "LevelText", text = "第1关", style = "head", y = 132 },
  node { "TargetScore", x = -150, y = 52, node { pic = "bullseye", size = 84, x = -112 }, label { "Score", text = "1500", style = "number", color = "#C2385A", x = 36 } },
  node { "Time", x = 170, y = 52, node { pic = "alarm-clock", size = 84, x = -86 }, label { "TimeText", text = "40秒", style = "head", font = 44, x = 30 } },
  worth("stone", "stone", 100, -215), worth("ore", "sun", 500, 5), worth("crystal", "sky", 1000, 225) }

-- Its pale rim tells it from the soil, whatever colours a child sees.
local packet = picture(84, 84, rect(13, 2, 58, 80, 16, "#FFF3B0") .. art("red-envelope", 42, 42, 72), { pad = 2 })
function mine.pit(t)
  return node { "mine", fill = true,
    run = { Mine = { ropeController = ref "claw", scoreStartPos = t.scoreStartPos } },
    earth, node { "BG", w = 1600, h = 960, button = true },
    templates("shitouTemplate", "stone", { "stone", "#8F8AB0" }, 84, 100, 160),
    templates("kuangshiTemplate", "ore", { "sun", "#FFB62E" }, 76, 500, 280),
    templates("shuijingTemplate", "crystal", { "sky", "#4FB0FF", "#2F8FEA" }, 70, 1000, 400,
      t.red_packets and item(packet, 1000, 400, "redPacket")),
    node { "ground",
      slots("shitouParent", { { -38, 230 }, { 8, 210 }, { 44, 250 }, { -58, 640 }, { 57, 650 }, { -36, 560 }, { 33, 540 }, { -3, 455 } }),
      slots("kuangshiParent", { { -57, 330 }, { -16, 250 }, { 26, 290 }, { 59, 390 }, { -46, 420 }, { 46, 450 }, { -22, 480 } }),
      slots("shuijingParent", { { -60, 500 }, { -30, 360 }, { -7, 345 }, { 13, 390 }, { 22, 480 }, { 33, 395 }, { -47, 590 }, { 47, 590 }, { 58, 530 } }) },
    puppet { "kuanggong_spine", kind = "miner", size = 128, x = -74, y = 184,
      clips = { zhuan = { loop = true, armR = { 0, 30, .2, 70, .4, 30 }, turn = { 0, -2, .2, -8, .4, -2 } } } },
    node { "ropeRoot", y = pulley,
      node { "rope", angle = 65, node { "cord", w = 11, h = 80, y = -40, pic = picture(11, 16, rect(2, -2, 7, 20, 0, "#6B4230")) },
        node { "claw", y = -80, claw, run = { Body = { form = 1, extent = { 64, 64 }, trigger = true },
          T31L4RopeController = { rope = ref "rope", cord = ref "cord", kuanggongSpine = ref "kuanggong_spine" } } } },
      node { pic = wheel } },
    node { "clearEffect", y = 110, off = true, run = { Particles = { kind = 0, count = 16 } } },
    pill { "fenshu", text = "0", art = "gem-stone", w = 230, h = 64, font = 38, x = -420, y = 190 },
    node { "goal", x = 290, y = 190, progress { "bar", w = 270, h = 56 }, label { "Text", text = "目标 1500", style = "head", font = 30 },
      node { "reached", pic = icon_picture("check", 56, "leaf", 9), x = 126, y = 14, off = true, anim = "pop" } },
    countdown { "shijian", minutes = false },
    node { "gain", x = t.scoreStartPos and 53 or -40, y = -96, label { "addScoreText", text = "+100", style = "button", font = 48, color = "sun", off = true } },
    target }
end

return mine
