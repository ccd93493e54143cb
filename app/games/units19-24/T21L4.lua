-- Three paintings full of things, each as large as it looks there: { kind, x, y, size }. The first `find` of them are
-- sought. `props` is what they sit on, `front` what they hide behind, both 960 x 580.
local bark, leaves = "#9A6B45", "#5FB85A"
local function branch(d, w) return stroke(d, deep(bark, .25), w + 6) .. stroke(d, bark, w) end
local function crown(places)
  return place(places, function(p) return circle(p[1], p[2] + 6, p[3], deep(leaves, .22)) end)
    .. place(places, function(p) return circle(p[1], p[2], p[3], ball(light(leaves, .3), leaves)) end)
end
local paintings = {
  { theme = "farm", find = 3, { "rooster", -395, -40, 84 }, { "butterfly", 215, 150, 66 }, { "snail", 392, -222, 60 },
    { "cow", -215, -36, 150 }, { "pig", 96, -194, 104 }, { "tractor", 300, -30, 176 }, { "ewe", -270, -204, 100 }, { "duck", -105, -205, 80 },
    { "bird", -200, 190, 70 }, { "balloon", 60, 185, 90 }, { "honeybee", -60, 92, 56 }, { "dog", 138, -36, 104 }, { "sunflower", -405, -205, 92 },
    { "kite", 390, 165, 110 },
    front = rect(22, 382, 918, 14, 4, "#FFFFFF") .. rect(22, 414, 918, 12, 4, "#F4F2FF")  -- once more, before the cow
      .. times(9, function(i) return rect(103.5 * i - 31.5, 363, 16, 86, 7, down("#FFFFFF", "#E6E2F7")) end)
      .. place({ { 236, 546, 34 }, { 410, 544, 34 }, { 610, 544, 40 }, { 834, 546, 40 } }, function(p) return grass(p[1], p[2], p[3], "#4FAE55") end) },
  { theme = "deep", find = 4, { "crab", 175, -222, 80 }, { "blowfish", -385, 60, 84 }, { "turtle", 290, -40, 116 }, { "jellyfish", -215, 20, 96 },
    { "dolphin", -250, 180, 136 }, { "tropical-fish", -70, 150, 72 }, { "fish", 70, 205, 72 }, { "octopus", -290, -150, 112 }, { "shark", 90, 60, 150 },
    { "whale", 320, 160, 196 }, { "squid", -60, -40, 96 }, { "lobster", -150, -215, 92 }, { "anchor", -410, -190, 116 }, { "coral", 400, -180, 130 },
    { "spiral-shell", 20, -225, 60 }, { "shrimp", 130, -100, 66 },
    front = weed(290, 552, 76, "#2FB58E") .. weed(560, 552, 64, "#47C48E") .. weed(724, 552, 80, "#2FB58E") },
  { theme = "forest", focus = 440, find = 5, { "owl", 336, 168, 88 }, { "hedgehog", -262, -215, 78 }, { "lady-beetle", 62, -176, 52 }, { "chipmunk", -404, -52, 80 },
    { "parrot", -330, 166, 88 }, { "deer", -214, -58, 150 }, { "rabbit", 236, -205, 84 }, { "mushroom", -395, -205, 76 }, { "snake", -150, -212, 88 },
    { "monkey", 214, 178, 96 }, { "butterfly", -215, 96, 64 }, { "eagle", 30, 190, 116 }, { "honeybee", 104, 74, 52 }, { "skunk", 330, -110, 92 },
    { "bug", 110, -225, 56 }, { "peacock", -78, -118, 116 }, { "dove", -140, 196, 76 }, { "beaver", 170, -80, 92 }, { "sloth", 285, 34, 100 },
    props = rect(862, -10, 84, 520, 20, across(light(bark, .2), bark, deep(bark, .2))) .. rect(4, -10, 64, 500, 18, across(light(bark, .2), bark, deep(bark, .2)))
      .. branch("M890 190 Q780 138 640 160", 15) .. branch("M890 250 Q820 206 720 214", 13) .. branch("M40 190 Q110 150 214 170", 13)
      .. crown { { 960, 40, 74 }, { 880, 10, 60 }, { 800, -10, 44 }, { 0, 50, 70 }, { 70, 8, 54 }, { 644, 158, 15 }, { 212, 168, 14 } }
      .. rect(44, 378, 64, 62, 10, across(light(bark, .2), bark)) .. oval(76, 380, 32, 10, "#E9C79A"),
    front = place({ { 120, 546, 36 }, { 420, 546, 34 }, { 610, 500, 30 }, { 760, 546, 40 }, { 300, 546, 36 } }, function(p)
      return grass(p[1], p[2], p[3], "#4FAE55") end) .. bush(850, 452, 110, "#57B45C") .. bush(250, 420, 90, "#6CC268") },
}

local ringed = picture(124, 124, circle(62, 62, 57, "none", edge("#FFFFFF", 12)) .. circle(62, 62, 57, "none", edge("leaf", 7)), { pad = 4 })
local tick = picture(40, 40, circle(20, 20, 19, "leaf") .. icon("check", 20, 20, 30, "white"))
local shade = picture(92, 22, oval(46, 11, 42, 8, "#3A1A7A", 'opacity=".24"'))
local gleam = picture(150, 150, shine(75, 75, 74, "#FFFFFF", .9))
local within = '<clipPath id="w"><rect x="20" y="20" width="920" height="532" rx="22"/></clipPath>'
local function drawn(shapes) return shapes and node { pic = picture(960, 580, within .. group('clip-path="url(#w)"', shapes)) } or node {} end
local function painting(things, i)
  return frame { "ti" .. i, w = 960, h = 580, y = -820, theme = things.theme, focus = things.focus, off = true,
    drawn(things.props),
    node { each(#things, function(k)  -- what stands on the ground has its shadow there; a blue fish stands out from the sea
      local _, x, y, size = table.unpack(things[k])
      if things.theme == "deep" then return node { pic = gleam, x = x, y = y, scale = size / 96 } end
      return y < 0 and node { pic = shade, x = x, y = y - size * .43, scale = size / 96 } or node {}
    end) },
    node { "things", each(#things, function(k)
      local kind, x, y, size = table.unpack(things[k])
      return node { x = x, y = y, pic = kind, size = size, node { "found", pic = ringed, off = true, anim = "pop" } }
    end) }, drawn(things.front) }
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
  node { "lists", x = -520, y = -50, each(paintings, function(things)
    return panel { w = 150, h = things.find * 114 + 14, color = "wood" }
  end) },
  node { "sbjAswList", x = -520, y = -48, each(paintings, icons) },
  node { "tis", x = 80, y = -50, each(paintings, painting) },
  node { "area", x = 80, y = -50, w = 960, h = 580,
    node { "circle", pic = glass, off = true, run = { SearchRing = { moveSound = "T15L2GuangbiaoYidong" },
      Anim = { clips = { queding = { scale = { 0, 1, .1, .85, .25, 1 } } } } } } },
}
