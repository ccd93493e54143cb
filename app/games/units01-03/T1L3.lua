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

return lesson {
  theme = "forest", intro = "笼子换来换去，小鸟在哪里？",
  voices = { "看好小鸟！", "小鸟在哪个笼子里？" },
  sounds = { T1L3In = "EffectWhoosh", T1L3Down = "EffectDrop", T1L3Fast = "EffectMove1", T1L3Bird = "EffectBell",
    T1L3BirdIdle = "EffectDiu" },
  node { "Subject", y = -46, scale = 1.25, each(3, place) },
  mascot { friend = "blueberry", x = -556, y = -276, size = 160 },
}
