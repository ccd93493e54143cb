-- A bird hides in the middle one of three cages, and the cages change places.
local dome = "M14 96 Q14 14 109 14 Q204 14 204 96 V222"
local back = picture(218, 250, path(dome .. " H14z", "#FFFFFF", 'opacity=".45"')
  .. circle(109, 14, 13, "none", 'stroke="#E0A02E" stroke-width="8"')
  .. times(5, function(i) return rect(38 + (i - 1) * 33, 40, 8, 180, 4, down("#FFE9AE", "#F0C45C")) end))
local front = picture(218, 250, group(drop(6, 5, .25), stroke("M14 222 V96 Q14 14 109 14 Q204 14 204 96 V222", "#F0B83C", 12),
  rect(0, 212, 218, 30, 15, down("#FFD65C", "#E0962E"))))
local hem = times(6, function() return " q-18 20 -36 0" end)
local cloth = picture(236, 236,  -- down to the floor: no feet show
  group(clay { rim = 8, drop = 8 },
  path("M10 108 Q10 8 118 8 Q226 8 226 108 V228" .. hem .. "z", down("#9A7BFF", "#6A4BD8")))
  .. art("star", 118, 116, 76), { pad = 16 })

local function place(i)
  return node { "Location_" .. i, x = (i - 2) * 300,
    node { "Cage", w = 236, h = 250, button = true, focus(244, 262, 60), node { pic = back },
      i == 2 and node { "bird", pic = "parrot", size = 158, y = -22 } or nil, node { pic = front },
      node { "cover", pic = cloth, y = 240, alpha = 0 } } }
end

-- The cages stand on a bench in a clearing, under lights on a string
local bench = picture(1120, 120, group(clay { rim = 7, drop = 8 }, rect(90, 34, 44, 86, 12, deep("wood", .15)),
  rect(986, 34, 44, 86, 12, deep("wood", .15)), rect(0, 0, 1120, 50, 25, down(light("wood", .35), "wood")))
  .. stroke("M40 18 H420 M470 30 H800 M840 17 H1080", deep("wood", .2), 4, 'opacity=".35"'), { pad = 20 })
local tones = { "coral", "sun", "sky", "pink", "orange" }
local function bulb(i)
  local along = i / 16
  local x, y = 1600 * along, 12 + 4 * 70 * along * (1 - along)
  return shine(x, y + 22, 44, "#FFF3B0", .8) .. rect(x - 6, y - 2, 12, 12, 4, "ink") .. circle(x, y + 20, 13, ball("#FFFFFF", tones[i % 5 + 1]))
end
local lights = picture(1600, 150, stroke("M0 12 Q800 152 1600 12", "#6B5A9E", 5) .. times(15, bulb), { pad = 10 })

return lesson {
  theme = "forest", intro = "笼子换来换去，小鸟在哪里？",
  voices = { "看好小鸟！", "小鸟在哪个笼子里？" },
  sounds = { T1L3In = "EffectWhoosh", T1L3Down = "EffectDrop", T1L3Fast = "EffectMove1", T1L3Bird = "EffectBell",
    T1L3BirdIdle = "EffectDiu" },
  node { pic = lights, y = 200 }, node { pic = bench, y = -244 },
  node { "Subject", y = -46, scale = 1.25, each(3, place) },
  mascot { friend = "blueberry", x = -556, y = -276, size = 160 },
}
