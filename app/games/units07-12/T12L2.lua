-- Three torn pictures. Each fragment is what lies nearer to its drop point than to any other.
local left, right, bottom, top = -540, 230, -226, 214  -- of the picture
local W, H = right - left, top - bottom
local small = .66  -- a fragment on the right board

local function land(sky, ground)
  return rect(0, 0, W, H, 0, down(sky, light(sky, .7))) .. path("M0 320 Q200 280 400 316 T770 300 V440 H0z", down(light(ground, .25), ground))
end
local puzzles = {
  { drawing = land("#7FD0FF", "#6FCB62") .. art("sun", 90, 80, 130) .. art("rainbow", 420, 100, 190) .. art("balloon", 690, 90, 130)
      .. art("house-with-garden", 130, 300, 220) .. art("police-car", 390, 320, 230) .. art("deciduous-tree", 650, 290, 230),
    { -357, 79 }, { -63, 110 }, { 146, 110 }, { -434, -134 }, { -174, -115 }, { 81, -115 } },
  { drawing = land("#FFC58A", "#3FBDEB") .. art("sun", 110, 100, 150) .. art("dove", 360, 80, 130) .. art("helicopter", 650, 90, 170)
      .. art("desert-island", 120, 310, 210) .. art("passenger-ship", 420, 290, 290) .. art("dolphin", 690, 350, 130),
    { -425, 103 }, { -180, 124 }, { 117, 108 }, { -397, -112 }, { -179, -112 }, { -7, -62 }, { 141, -116 } },
  { drawing = land("#9AB8F5", "#9A93C0") .. art("sun-behind-cloud", 100, 80, 140) .. art("airplane", 400, 130, 260)
      .. art("parachute", 680, 100, 150) .. art("office-building", 90, 290, 190) .. art("luggage", 256, 364, 120)
      .. art("bus", 460, 350, 170) .. art("satellite-antenna", 670, 310, 170),
    { -411, 120 }, { -232, 95 }, { -48, 108 }, { 136, 99 }, { -451, -70 }, { -287, -133 }, { -89, -116 }, { 116, -95 } },
}

-- What is left of a polygon on the side of `own`
local function cut(polygon, own, other)
  local function beyond(p)
    return (p[1] - (own[1] + other[1]) / 2) * (other[1] - own[1]) + (p[2] - (own[2] + other[2]) / 2) * (other[2] - own[2])
  end
  local kept = {}
  for i, a in ipairs(polygon) do
    local b = polygon[i % #polygon + 1]
    if beyond(a) <= 0 then kept[#kept + 1] = a end
    if beyond(a) * beyond(b) < 0 then
      local t = beyond(a) / (beyond(a) - beyond(b))
      kept[#kept + 1] = { a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t }
    end
  end
  return kept
end
-- A fragment's outline in the picture, and the box round it
local function fragment(puzzle, own)
  local polygon = { { left, top }, { right, top }, { right, bottom }, { left, bottom } }
  for _, other in ipairs(puzzle) do polygon = other == own and polygon or cut(polygon, own, other) end
  local xs, ys = each(polygon, function(p) return p[1] - left end), each(polygon, function(p) return top - p[2] end)
  local x, y = math.min(table.unpack(xs)) // 1, math.min(table.unpack(ys)) // 1
  local w, h = math.ceil(math.max(table.unpack(xs)) - x), math.ceil(math.max(table.unpack(ys)) - y)
  local outline = "M" .. table.concat(each(xs, function(px, i) return ("%.1f %.1f"):format(px, ys[i]) end), "L") .. "z"
  local function framed(shapes) return picture(w, h, move(-x, -y, shapes), { pad = 6 }) end
  return { outline = outline, x = left + x + w / 2, y = top - y - h / 2,
    lit = framed(path(outline, "#FFE14A", 'fill-opacity=".45" ' .. edge("#FFD91F", 10))),
    pic = framed('<clipPath id="in"><path d="' .. outline .. '"/></clipPath>' .. group('clip-path="url(#in)"', puzzle.drawing)
      .. path(outline, "none", edge("white", 4))) }
end
for _, puzzle in ipairs(puzzles) do puzzle.fragments = each(puzzle, function(at) return fragment(puzzle, at) end) end

local function places(puzzle, n)
  local faint = rect(0, 0, W, H, 0, "paper") .. group('opacity=".36"', puzzle.drawing)
    .. table.concat(each(puzzle.fragments, function(it) return path(it.outline, "none", edge("soft", 3) .. ' stroke-dasharray="10 8"') end))
  return node { "suipian" .. n, off = true, x = 170, y = 12,
    node { "lunkuoxian" .. n, pic = picture(W, H, faint), x = left + W / 2, y = bottom + H / 2 },
    node { "places", each(puzzle.fragments, function(it, k)
      local x, y = it.x - puzzle[k][1], it.y - puzzle[k][2]
      return node { ("suipian%d_%d"):format(n, k), x = puzzle[k][1], y = puzzle[k][2], size = 150,
        node { "focus", pic = it.lit, x = x, y = y, off = true },
        node { "picture", pic = it.pic, x = x, y = y, off = true, run = { Anim = { clips = { tu_anxianshi = { scale = { 0, small, .25, 1 } } } } } },
        node { "dadui", pic = "sparkles", size = 120, off = true } }
    end) } }
end
local acts = { Anim = { clips = { xuanzhong = { scale = { 0, 1, .2, 1.2, .4, 1 } }, huidachengque = { scale = { 0, 1, .2, 1.2, .4, 1 } } } } }
local function pieces(puzzle, n)
  return node { "daan" .. n, each(puzzle.fragments, function(it, k)
    return node { ("daan%d_%d"):format(n, k), w = 200, h = 176, off = true, run = acts, focus(226, 170, 24),
      node { "picture", pic = it.pic, scale = small } }
  end) }
end

local function pencil(x, y, angle, c)
  return turn(angle, x, y, oval(x + 4, y + 12, 74, 9, "#7A4A2E", 'opacity=".25"') .. group(clay { rim = 3 }, rect(x - 64, y - 10, 112, 20, 4, c),
    path(("M%g %g l26 10 l-26 10z"):format(x + 48, y - 10), "#F6DDB0"), rect(x - 78, y - 10, 16, 20, 6, "pink")) .. circle(x + 70, y, 4, c))
end
local desk = picture(1600, 960, move(0, 120, rect(0, -120, 1600, 960, 0, down("#F3CF9B", "#DDA468"))
  .. times(8, function(i) return rect(0, i * 130 - 160, 1600, 4, 0, "#B9783F", 'opacity=".3"')
    .. stroke(("M%g %g q60 -14 130 0 t130 0"):format(i * 397 % 1300, i * 130 - 96), "#B9783F", 4, 'opacity=".22"') end)
  .. group(drop(8, 8, .25), rect(176, 88, 920, 606, 40, "#5FBFA8")) .. times(23, function(i) return rect(176 + i * 38, 88, 2, 606, 0, "#FFFFFF", 'opacity=".22"') end)
  .. times(14, function(i) return rect(176, 92 + i * 40, 920, 2, 0, "#FFFFFF", 'opacity=".22"') end)
  .. pencil(560, 670, 4, "coral") .. pencil(790, 672, -5, "sky") .. pencil(980, 670, 3, "orange")))

local scene = lesson {
  theme = "classroom", intro = "把右边的图块拖到画里去！", remote = { ["把右边的图块拖到画里去！"] = "把右边的图块放到画里去！" }, friend = "pear",
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T7L4ChoiceItem = "EffectPop" },
  node { pic = desk },
  node { y = -36,
    node { "zuobeiban", x = -170, y = 700, panel { x = 15, y = 2, w = W + 50, h = H + 56, r = 30 }, each(puzzles, places) },
    node { "youbeiban", x = 462, y = 730, panel { w = 270, h = 584, r = 36, color = "cloud" }, each(puzzles, pieces) } },
  mascot { friend = "pear", size = 122, x = -574, y = -294 },
  node { "front", run = { ScreenWipe = {} } },
}
scene.pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#F3CF9B", "#DDA468")))
return scene
