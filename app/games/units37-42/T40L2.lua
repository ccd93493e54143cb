-- The craft table: a paper figure on a cutting mat, and five shapes before it.
local puppet = include "puppets"

-- Outlines are x, y, x, y ... on a sheet of 12 x 8.
local function arc(x, y, r, from, to, ...)
  local points = { ... }
  for angle = from, to, 5 do
    points[#points + 1] = x + r * math.cos(math.rad(angle))
    points[#points + 1] = y + r * math.sin(math.rad(angle))
  end
  return points
end
local function box(x, y, w, h) return { x, y, x + w, y, x + w, y + h, x, y + h } end

-- Its four pieces, then the shape that is none of them; and the cuts.
local figures = {
  { "coral", box(2, 0, 4, 8), box(6, 0, 4, 4), { 6, 4, 10, 4, 6, 8 }, { 10, 4, 10, 8, 6, 8 }, arc(3, 3, 3, 0, 355),
    cuts = { { 6, 0, 6, 8 }, { 6, 4, 10, 4 }, { 10, 4, 6, 8 } } },
  { "orange", { 2, 3, 6, 0, 10, 3 }, box(3, 3, 3, 5), box(6, 3, 3, 3), box(6, 6, 3, 2),
    { 3, 0, 3.8, 2, 6, 2.2, 4.3, 3.6, 4.9, 5.7, 3, 4.5, 1.1, 5.7, 1.7, 3.6, 0, 2.2, 2.2, 2 },
    cuts = { { 3, 3, 9, 3 }, { 6, 3, 6, 8 }, { 6, 6, 9, 6 } } },
  { "pink", arc(6, 4, 4, 90, 270), arc(6, 4, 4, 270, 360, 6, 4), arc(6, 4, 4, 0, 30, 6, 4), arc(6, 4, 4, 30, 90, 6, 4), box(0, 0, 4, 4),
    cuts = { { 6, 0, 6, 8 }, { 6, 4, 10, 4 }, { 6, 4, 9.46, 6 } } },
  { "sky", { 1, 5, 3, 5, 3, 8 }, { 3, 5, 11, 5, 9, 8, 3, 8 }, { 5, 0, 10, 5, 5, 5 }, { 5, 1, 5, 5, 2, 5 },
    { 0, 2.6, 1.5, 0, 4.5, 0, 6, 2.6, 4.5, 5.2, 1.5, 5.2 }, cuts = { { 2, 5, 10, 5 }, { 3, 5, 3, 8 }, { 5, 1, 5, 5 } } },
  { "grape", { 3, 4, 6, 0, 9, 4 }, { 0, 8, 3, 4, 3, 8 }, box(3, 4, 4, 4), { 7, 4, 9, 4, 12, 8, 7, 8 }, arc(3, 3, 3, 180, 360),
    cuts = { { 3, 4, 9, 4 }, { 3, 4, 3, 8 }, { 7, 4, 7, 8 } } },
  { "coral", { 0, 1, 4, 1, 0, 7 }, { 4, 1, 8, 1, 4, 7, 0, 7 }, { 8, 1, 8, 7, 4, 7 }, box(8, 1, 4, 6), { 2, 0, 6, 0, 8, 6, 0, 6 },
    cuts = { { 4, 1, 0, 7 }, { 8, 1, 4, 7 }, { 8, 1, 8, 7 } } },
  { "orange", { 2, 4, 4, .5, 6, .5, 6, 4 }, { 6, .5, 8, .5, 10, 4, 6, 4 }, { 2, 4, 6, 4, 4, 7.5 }, { 6, 4, 10, 4, 8, 7.5, 4, 7.5 },
    box(0, 0, 5, 3.5), cuts = { { 2, 4, 10, 4 }, { 6, .5, 6, 4 }, { 6, 4, 4, 7.5 } } },
  { "pink", { 2, 0, 4, 0, 4, 6, 8, 6, 8, 8, 2, 8 }, box(4, 2, 4, 4), box(4, 0, 6, 2), box(8, 2, 2, 6),
    { 0, 0, 6, 0, 6, 2, 4, 2, 4, 6, 2, 6, 2, 2, 0, 2 }, cuts = { { 4, 0, 4, 6 }, { 4, 6, 8, 6 }, { 4, 2, 10, 2 }, { 8, 2, 8, 8 } } },
  { "sky", { 2, 0, 10, 0, 6, 4 }, { 2, 0, 6, 4, 2, 8 }, { 10, 0, 10, 4, 6, 8, 2, 8 }, { 10, 4, 10, 8, 6, 8 }, { 0, 4, 4, 0, 8, 0, 4, 4 },
    cuts = { { 10, 0, 2, 8 }, { 2, 0, 6, 4 }, { 10, 4, 6, 8 } } },
  { "grape", { 0, 0, 7, 0, 6, 4, 0, 4 }, { 7, 0, 12, 0, 12, 2, 9, 5, 6, 4 }, { 0, 4, 6, 4, 5, 8, 0, 8 },
    { 6, 4, 9, 5, 12, 2, 12, 8, 5, 8 }, { 0, 0, 7, 0, 7, 5, 3.5, 2, 0, 5 },
    cuts = { { 7, 0, 5, 8 }, { 0, 4, 6, 4 }, { 6, 4, 9, 5 }, { 9, 5, 12, 2 } } },
}

local unit = 36
local function place(x, y) return (x - 6) * unit, (4 - y) * unit end

local function paper(outline, c)  -- its picture, and where it lies in the figure
  local left, top, right, bottom = math.huge, math.huge, -math.huge, -math.huge
  for i = 1, #outline, 2 do
    left, right = math.min(left, outline[i]), math.max(right, outline[i])
    top, bottom = math.min(top, outline[i + 1]), math.max(bottom, outline[i + 1])
  end
  local d = times(#outline // 2, function(i)
    return ("%s%.1f %.1f"):format(i == 1 and "M" or "L", (outline[2 * i - 1] - left) * unit, (outline[2 * i] - top) * unit)
  end)
  return picture((right - left) * unit, (bottom - top) * unit, path(d .. "Z", c, edge(c, 2)), { pad = 2 }),
    place((left + right) / 2, (top + bottom) / 2)
end

local function scissors(cut, i)
  local x0, y0 = place(cut[1], cut[2])
  local x1, y1 = place(cut[3], cut[4])
  return node { "cut" .. i, off = true, run = { Anim = { clips = { animation = { x = { 0, x0, 1.4, x1 }, y = { 0, y0, 1.4, y1 } } } } },
    node { pic = "scissors", size = 76, angle = math.deg(math.atan(y1 - y0, x1 - x0)) + 90 } }
end

local function topic(figure, layer)
  local dashes = times(#figure.cuts, function(i)
    local d = ("M%g %g L%g %g"):format(table.unpack(each(figure.cuts[i], function(v) return v * unit end)))
    return stroke(d, "white", 6, 'stroke-dasharray="11 13"')
  end)
  return node { "topic" .. layer, w = 12 * unit + 40, h = 8 * unit + 30, off = layer > 1 or nil,
    node { "pieces", y = 0, each(4, function(i)
      local pic, x, y = paper(figure[i + 1], figure[1])
      return node { "piece" .. i, pic = pic, x = x, y = y }
    end) },
    node { pic = picture(12 * unit, 8 * unit, dashes, { pad = 6 }) }, node { "cuts", y = 0, each(figure.cuts, scissors) } }
end

local mat = picture(620, 350, rect(0, 0, 620, 350, 28, "#7FD6C0", clay { rim = 5, drop = 8 }) .. rect(14, 14, 592, 318, 18, "#E9FBF5")
  .. times(15, function(i) return rect(22 + i * 36, 14, 2, 318, 0, "#C4EDE1") end)
  .. times(9, function(i) return rect(14, i * 36 - 6, 592, 2, 0, "#C4EDE1") end), { pad = 24 })
local desk = picture(1600, 230, rect(0, 0, 1600, 230, 0, down("#F2C78E", "#DDA566")) .. rect(0, 0, 1600, 12, 0, "#FFE3B8"))

return include "layers" (lesson {
  theme = "classroom", intro = "沿着虚线剪一剪！", ask = "哪个图形是剪不出来的？",
  voices = { T40L2Guide1 = "看一看，沿着虚线会剪出什么！", T40L2Guide2 = "选剪不出来的图形，按确定键！", T40L2Guide3 = "点一下剪不出来的图形！" },
  sounds = { T40L2Cut = "EffectCardFly" },
  puppet { "tangtang_spine", kind = "rabbit", size = 230, x = -440, y = -40 },
  node { pic = desk, y = -245 }, node { pic = "crayon", size = 90, x = 420, y = -100 }, node { pic = mat, y = 62 },
  node { "panel", y = 64, each(figures, topic) },
  row { "btns", y = -246, gap = 26, each(5, function(i)
    return card { "btn" .. i, w = 196, h = 196, lip = "teal", node { scale = .52, y = 2, node { "icon", pic = (paper(box(0, 0, 4, 4), "coral")) } } }
  end) },
  node { "btnsTextures", off = true, each(figures, function(figure, layer)
    return each(5, function(i) return node { layer .. "-" .. i, pic = (paper(figure[i + 1], figure[1])) } end)
  end) },
  node { "daduilizi_spine", y = 64, off = true, run = { Particles = { kind = 1, count = 40 } } },
})
