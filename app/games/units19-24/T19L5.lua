-- The wolf's kitchen: four cupboards. One holds the doctor, the others a steamed bun each.
local stage, props = include "stagecraft", include "units07-12/props"
local function doctor(size)  -- a friend under a doctor's cap
  return { pic = friend("strawberry", size), node { pic = picture(size, size, zoom(size / 240, props.doctors_cap), { pad = 4 }) } }
end

local tone = "teal"
local bin = picture(200, 250, group(clay { rim = 8, drop = 7 }, rect(6, 26, 188, 224, 26, tone), rect(0, 14, 200, 32, 14, light(tone, .3)),
  rect(74, 0, 52, 22, 10, deep(tone, .2))) .. rect(22, 58, 156, 176, 18, "#FFF3D6"), { pad = 20 })
local door = picture(164, 184, rect(0, 0, 164, 184, 20, down(light(tone, .25), tone), edge(deep(tone, .35), 4))
  .. stroke("M44 26 V158 M82 26 V158 M120 26 V158", deep(tone, .15), 6) .. circle(146, 94, 10, "sun"), { pad = 4 })
local bun = picture(130, 120, group(clay { rim = 7, dark = .25, drop = 3 }, path("M65 8 Q80 8 82 22 Q128 44 126 88 Q124 116 65 116 Q6 116 4 88 Q2 44 48 22 Q50 8 65 8z", "#FFFFFF", edge("#E3CBA8", 3)))
  .. stroke("M54 26 Q42 36 38 50 M65 28 V50 M76 26 Q88 36 92 50", "#E3CBA8", 4) .. circle(46, 76, 5, "ink") .. circle(84, 76, 5, "ink")
  .. oval(65, 92, 9, 7, "#FF7E93"), { pad = 8 })
local tear = picture(70, 26, path("M9 0 q-14 22 0 25 q14 -3 0 -25z M61 0 q-14 22 0 25 q14 -3 0 -25z", "sky"))
local function hiding_place(name, i)
  local holds_doctor = name == "doctor"
  return node { name, x = (i - 2.5) * 300, w = 200, h = 250, button = true, node { "body", pic = bin,
    node { "inside", y = -28, off = true, run = { Anim = {} }, holds_doctor and { piece(doctor(150), { name = "patient" }),
      node { "tears", pic = tear, off = true } } or node { pic = bun, y = -14 } },
    node { "door", x = -82, y = -21, node { pic = door, x = 82 } } }, focus(200, 250, 30) }
end
local wolf = picture(260, 330, oval(130, 270, 96, 100, "#8E86B4", clay { rim = 8 }) .. oval(130, 280, 56, 70, "#DCD4F4") .. art("wolf", 130, 110, 210))
local table_top = picture(1600, 370, rect(-9, 0, 1618, 370, 0, down("#FBE3BE", "#E9B57C")) .. times(17, function(i)
  return path(("M%g 12 h4 L%g 370 h-9z"):format(800 + (i - 9) * 96, 800 + (i - 9) * 178), "#B9783F", 'opacity=".28"') end)
  .. oval(800, 130, 420, 60, "#FF9DB4", 'opacity=".55"') .. oval(800, 128, 380, 50, "#FFD3DE", 'opacity=".8"') .. oval(800, 128, 320, 40, "#FFB6C8", 'opacity=".8"')
  .. rect(-9, 0, 1618, 12, 0, "#FFFFFF"))
local wall = picture(1600, 600, rect(0, 0, 1600, 600, 0, "#E6E0F7") .. times(88, function(i)  -- up to a tablet's edge
  local row = (i - 1) // 11
  return rect((i - 1) % 11 * 160 - row % 2 * 80 + 4, row * 80 + 4, 152, 72, 10, "#FFFFFF", 'opacity=".4"')
end) .. wide_window(210, 270, 220, 170) .. wide_window(1170, 270, 220, 170) .. rect(640, 328, 320, 14, 7, "#C98A52") .. rect(664, 342, 10, 18, 4, "#A96A3E") .. rect(926, 342, 10, 18, 4, "#A96A3E")
  .. art("teapot", 700, 292, 74) .. art("pot-of-food", 800, 292, 78) .. art("honey-pot", 896, 294, 68) .. lamp(520, 270, "grape") .. lamp(1080, 270, "grape"))

return include "curtain" (lesson {
  theme = "kitchen", intro = "盯住医生的柜子！", friend = "blueberry",
  voices = { PrimaryIntroduceT19L51 = "大灰狼把医生藏起来了，快找到他！", PrimaryIntroduceT19L52 = "医生在哪个柜子里？", "看清楚，医生在这里！" },
  sounds = { T19L5roolEnter = "EffectLift", T19L5roolQuite = "EffectDrop", T19L5tongEnter = "EffectWhoosh", T19L5tongQuite = "EffectWhoosh",
    T19L5door = "EffectCardTurn", T19L5tongMove = "EffectCardFly", T19L5doctorxiao = "EffectGiggle", T19L5doctorcry = "EffectSob",
    T19L5baozikill = "EffectMove4" },
  node { pic = wall, y = 180 }, node { pic = table_top, y = -305 },
  mascot { friend = "blueberry", size = 170, x = -540, y = -266, arms = "point" },
  node { x = -8, y = -40, node { "tong", y = 700, run = { Containers = { arc = 0 } }, each({ "baozi0", "doctor", "baozi1", "baozi2" }, hiding_place) } },
  node { y = 50, stage.actor { "badboy", y = -698, pic = wolf, clips = { shuohua = { loop = true, seconds = .6, turn = 4, y = 4 } } } },
  piece(doctor(250), { name = "DoctorLater", y = -230, off = true, anim = { "rise", "sway" } }),
  node { "texiao", y = 200, off = true, run = { Particles = { kind = 1, count = 60 } } },
})
