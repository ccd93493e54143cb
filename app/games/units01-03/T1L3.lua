-- A bird hides in the middle one of three cages, and the cages change places.
local bars = times(7, function(i) return rect(18 + (i - 1) * 30, 52, 9, 170, 4.5, down("#FFE08A", "#E0A02E")) end)
local dome = "M14 96 Q14 14 109 14 Q204 14 204 96"
local back = picture(218, 250, path(dome .. " V222 H14z", "#FFFFFF", 'opacity=".35"')
  .. circle(109, 14, 13, "none", 'stroke="#E0A02E" stroke-width="8"'))
local front = picture(218, 250, group(drop(8, 7, .3), bars, stroke(dome, "#F0B83C", 12),
  rect(4, 214, 210, 28, 14, down("#FFD65C", "#E0962E")), rect(8, 92, 202, 12, 6, "#F0B83C")))
local cloth = picture(236, 236, group(clay { rim = 8, drop = 8 },
  path("M10 108 Q10 8 118 8 Q226 8 226 108 V206 q-18 20 -36 0 q-18 20 -36 0 q-18 20 -36 0 q-18 20 -36 0 q-18 20 -36 0 q-18 20 -36 0z",
    down("#9A7BFF", "#6A4BD8"))) .. art("star", 118, 116, 70), { pad = 16 })

local function place(i)
  return node { "Location_" .. i, x = (i - 2) * 340, y = -60,
    node { "Cage", w = 236, h = 250, button = true, focus(244, 262, 60), node { "back", pic = back },
      i == 2 and node { "bird", pic = "bird", size = 140, y = -24 } or nil, node { "front", pic = front },
      node { "cover", pic = cloth, y = 320 } } }
end

return lesson {
  theme = "forest", title = "小鸟在哪里", art = "bird", intro = "看好小鸟，笼子换来换去，它在哪里？", ask = "小鸟在哪个笼子里？",
  sounds = { T1L3In = "EffectWhoosh", T1L3Down = "EffectDrop", T1L3Fast = "EffectMove1", T1L3Bird = "EffectBell",
    T1L3BirdIdle = "EffectDiu" },
  node { "Subject", each(3, place) },
}
