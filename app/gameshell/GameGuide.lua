-- What the guide of a game shows: the screen darkens but for a hole, a hand taps there, a friend says what to do.
local dark = picture(64, 64, rect(0, 0, 64, 64, 0, "#2A1458"), { slice = { 8, 8, 8, 8 } })
local hole = { Mask = { inverted = true } }

return node { fill = true,
  node { "round", off = true, pic = picture(200, 200, circle(100, 100, 100, "#FFFFFF")) },
  node { "square", off = true, pic = picture(64, 64, rect(0, 0, 64, 64, 26, "#FFFFFF"), { slice = { 26, 26, 26, 26 } }) },
  node { "MaskImg", off = true,
    node { "hole1", w = 0, h = 0, run = hole, node { "hole2", w = 0, h = 0, run = hole,
      node { "hole3", w = 0, h = 0, run = hole, node { "dark", w = 3200, h = 2400, pic = dark, alpha = .62 } } } },
    node { "wall", w = 8000, h = 8000, solid = true, run = { MaskClickFilter = {} } } },  -- keeps touches out of the dark
  halo { "CircleClickImg", size = 150, off = true },
  node { "Finger", off = true, finger { "FingerAni", x = 34, y = -62 } },
  panel { "GuideTipsBg", w = 400, h = 135, r = 34, off = true,
    label { "GuideTips", text = "点这里！", style = "head", font = 30, wrap = 270, x = 20 },
    node { "friend", pic = friend("orange", 110, { mood = "happy", arms = "point", ground = false }), x = -200, y = 10 } },
  button { "SkipBtn", text = "跳过", icon = "next", w = 190, h = 88, font = 34, color = "white", at = "top right",
    x = -124, y = -66 } }
