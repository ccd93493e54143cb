-- Five animals of the ice ride in five gift boxes on a long sledge.
local animals = { "penguin", "seal", "polar-bear", "owl", "fox" }
local tones = { "coral", "sun", "leaf", "sky", "grape" }

local function box(c, i)
  local back = picture(200, 220, rect(0, 0, 200, 220, 30, c, clay { rim = 6 }) .. rect(14, 14, 172, 176, 20, down(light(c, .62), light(c, .9)))
    .. oval(100, 180, 70, 9, deep(c, .2), 'opacity=".2"') .. art("ribbon", 100, -4, 66), { pad = 40 })
  local ring = picture(216, 236, rect(4, 4, 208, 228, 36, "none", edge("ink", 16)) .. rect(4, 4, 208, 228, 36, "none", edge("#FFE14A", 10)), { pad = 8 })
  return node { "box" .. i, pic = back, node { "asked", pic = ring, off = true },
    node { "animals", y = 6, each(animals, function(animal, k) return node { animal, pic = animal, size = 140, off = k ~= i or nil } end) } }
end
local sledge = picture(1190, 110, stroke("M30 96 H1110 q66 0 62 -60", "#E0483E", 16)
  .. times(5, function(i) return rect(i * 230 - 130, 24, 20, 70, 8, "#B9793F") end) .. rect(10, 0, 1130, 36, 16, "wood", clay { rim = 5 }), { pad = 12 })
local rays = picture(300, 300, circle(150, 150, 148, glow({ "#FFD84A", .3, .9 }, { "#FFE98A", 1, 0 }))
  .. times(12, function(i) return turn(i * 30, 150, 150, path("M130 150 L150 8 L170 150z", "#FFE98A", 'opacity=".6"')) end))

return include "layers" (lesson {
  theme = "snow", intro = "记住每个盒子里是谁！",
  voices = { "原来是谁？看到它就按下按钮！", T37L1Guide = "原来就是它，快按确定键！", T37L1Guide1 = "原来就是它，快点按钮！" },
  node { "gameBg", y = -246, off = true, pic = rays, size = 400,
    run = { Anim = { clips = { spin = { loop = true, turn = { 0, 0, 4, 180 }, ease = "even" } } } }, anim = "spin" },
  node { "mask", y = 60, w = 1150, h = 260, node { pic = sledge, x = 20, y = -160 }, row { "boxes", gap = 24, each(tones, box) },
    node { "pointer", y = 176, off = true, node { pic = icon_picture("down", 64, "coral", 10), anim = "float" } } },
  node { "tips", y = -230, off = true, pic = picture(170, 170, circle(85, 85, 80, "sky", clay { rim = 6, drop = 6 }) .. circle(85, 83, 62, "white"), { pad = 18 }),
    label { "tipsNumber", text = "3", style = "number", font = 96, y = 3 } },
  button { "btn", text = "就是它", icon = "check", w = 300, h = 112, font = 48, color = "orange", y = -246, off = true },
  mascot { friend = "blueberry", size = 190, x = -470, y = -250 },
  node { "TX", off = true, run = { Particles = { kind = 4, count = 20 } } },
})
