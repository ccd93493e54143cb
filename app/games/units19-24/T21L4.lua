-- Three paintings full of things: { kind, x, y }. So many of them as `find` says are drawn by lot.
local paintings = {
  { theme = "farm", find = 3, { "rooster", -350, -60 }, { "butterfly", 250, 170 }, { "snail", 370, -190 },
    { "cow", -130, -50 }, { "pig", 110, -170 }, { "tractor", 330, -30 }, { "ewe", -220, -190 }, { "duck", -50, -190 }, { "bird", -175, 182 },
    { "balloon", 60, 180 }, { "honeybee", -90, 110 }, { "dog", 130, -20 }, { "sunflower", -390, -190 }, { "kite", 390, 130 } },
  { theme = "deep", find = 4, { "crab", 190, -200 }, { "blowfish", -370, 150 }, { "turtle", 370, 20 }, { "jellyfish", -120, -30 },
    { "dolphin", -170, 170 }, { "tropical-fish", 20, 130 }, { "fish", 210, 180 }, { "octopus", -310, -60 }, { "shark", 200, 40 },
    { "whale", 380, 170 }, { "squid", 50, -70 }, { "lobster", -190, -190 }, { "anchor", -390, -190 }, { "coral", 380, -170 },
    { "spiral-shell", 0, -205 }, { "shrimp", 250, -85 } },
  { theme = "forest", focus = 440, find = 5, { "owl", 380, 170 }, { "hedgehog", -240, -200 }, { "lady-beetle", 100, -90 }, { "chipmunk", -390, -50 },
    { "parrot", -90, 180 }, { "deer", -220, -80 }, { "rabbit", 250, -190 }, { "mushroom", -390, -170 }, { "snake", -60, -190 },
    { "monkey", 230, 110 }, { "butterfly", -240, 110 }, { "eagle", 80, 180 }, { "honeybee", 60, 45 }, { "skunk", 390, -110 },
    { "bug", 100, -210 }, { "peacock", -70, -30 }, { "dove", -390, 180 }, { "beaver", 262, -50 }, { "sloth", 390, 35 } },
}

local ringed = picture(124, 124, circle(62, 62, 57, "none", edge("#FFFFFF", 12)) .. circle(62, 62, 57, "none", edge("leaf", 7)), { pad = 4 })
local tick = picture(40, 40, circle(20, 20, 19, "leaf") .. icon("check", 20, 20, 30, "white"))
local shade = picture(92, 22, oval(46, 11, 42, 8, "#3A1A7A", 'opacity=".24"'))
local gleam = picture(150, 150, shine(75, 75, 74, "#FFFFFF", .9))
local function painting(things, i)
  return frame { "ti" .. i, w = 960, h = 580, y = -820, theme = things.theme, focus = things.focus, off = true,
    node { each(#things, function(k)  -- what stands on the ground has its shadow there; a blue fish stands out from the sea
      local _, x, y = table.unpack(things[k])
      if things.theme == "deep" then return node { pic = gleam, x = x, y = y } end
      return y < 0 and node { pic = shade, x = x, y = y - 41 } or node {}
    end) },
    node { "things", each(#things, function(k)
      local kind, x, y = table.unpack(things[k])
      return node { x = x, y = y, pic = kind, size = 96, node { "found", pic = ringed, off = true, anim = "pop" } }
    end) } }
end
local function icons(things)
  return column { gap = 10, each(things.find, function(i)
    return panel { w = 112, h = 104, r = 28, off = true, run = { Anim = {} }, node { "picture", pic = things[i][1], size = 96, scale = .84, y = 2 },
      node { "found", pic = tick, x = 48, y = 32, off = true, anim = "pop" } }
  end) }
end
local glass = picture(136, 136, stroke("M116 116 L150 150", "#8A5A34", 18) .. circle(68, 68, 64, "#FFFFFF", 'fill-opacity=".14" ' .. edge("ink", 16))
  .. circle(68, 68, 64, "none", edge("#FFD91F", 9)), { pad = 26 })

return lesson {
  theme = "classroom", intro = "左边的小图藏在哪里？在大图里点它！", friend = "plum",
  sounds = { T21L4BigIn = "EffectWhoosh", T21L4BigOut = "EffectWhoosh", T21L4SmallIn = "EffectPop", T21L4SmallOut = "EffectCardFly",
    T15L2GuangbiaoYidong = "EffectRotor" },
  panel { x = -520, y = -50, w = 150, h = 584, color = "wood" },
  node { "sbjAswList", x = -520, y = -48, each(paintings, icons) },
  node { "tis", x = 80, y = -50, each(paintings, painting) },
  node { "area", x = 80, y = -50, w = 960, h = 580,
    node { "circle", pic = glass, off = true, run = { SearchRing = { moveSound = "T15L2GuangbiaoYidong" },
      Anim = { clips = { queding = { scale = { 0, 1, .1, .85, .25, 1 } } } } } } },
}
