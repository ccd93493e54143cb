-- The store: 1,500 pictures found by plain words, English or Chinese.

local names, topics = {}, {}  -- by word; what each picture has to do with
for line in io.lines("assets/art/words.tsv") do
  local name, chinese, topic = line:match("([^\t]*)\t([^\t]*)\t(.*)")
  names[name], topics[name] = name, topic
  if chinese ~= "" and not names[chinese] then names[chinese] = name end
end

local function named(word)
  if names[word] then return names[word] end
  local fitting = {}
  for name, topic in pairs(topics) do if topic:find(word, 1, true) then fitting[name] = name end end
  return known(next(fitting) and fitting or names, word, "picture")
end

-- Figures of the app's own, in a box of 120: scenes name them like those of the store.
local figures = {
  ["young-eagle"] = function()  -- round, of the friends' family
    local brown, tip = "#A9713F", "#7C4E2C"
    local wing = path("M30 58 C6 50 2 74 12 92 C18 86 24 88 30 84z", brown)
    return group(clay { rim = 4, drop = 4 }, wing, group('transform="translate(120 0) scale(-1 1)"', wing),
      path("M48 104 L60 119 L72 104z", tip, edge(tip, 4)), oval(60, 76, 35, 34, brown), circle(60, 42, 33, "#FFF8EA"),
      path("M48 14 Q52 2 62 8 Q72 0 74 14z", "#FFF8EA", edge("#FFF8EA", 3)))
      .. oval(60, 84, 20, 19, "#D9A56C") .. path("M49 46 Q60 38 71 46 Q68 64 60 68 Q52 64 49 46z", "#FFB62E", edge("#E08A12", 2.5))
      .. circle(44, 39, 6, "ink") .. circle(76, 39, 6, "ink") .. circle(46, 37, 2, "white") .. circle(78, 37, 2, "white")
      .. stroke("M35 28 L51 33 M85 28 L69 33", tip, 4.5)
  end,
}

-- art(word, x, y, size, {angle, flip, alpha, flat = colour}) places one, centred on x, y; flat: its silhouette
function art(word, x, y, size, o)
  o = o or {}
  local pixels = math.min(1024, math.ceil(size * 1.5 / 16) * 16)
  local turned = o.flip and ('transform="translate(%g 0) scale(-1 1)"'):format(2 * x)
    or o.angle and ('transform="rotate(%g %g %g)"'):format(o.angle, x, y) or ""
  if figures[word] then
    if o.flat then fail("'" .. word .. "' has no silhouette") end
    return group(turned .. (' opacity="%g"'):format(o.alpha or 1), move(x - size / 2, y - size / 2, zoom(size / 120, figures[word]())))
  end
  return ('<image x="%g" y="%g" width="%g" height="%g" %s opacity="%g" xlink:href="art:%s,%d,%s"/>'):format(
    x - size / 2, y - size / 2, size, size, turned, o.alpha or 1, named(word), pixels,
    o.flat and color(o.flat) or "")
end

-- stored("cow", 120): as a picture of its own
function stored(word, size) return picture(size, size, art(word, size / 2, size / 2, size)) end
-- pictures({"cow", "pig"}, 136): a list of them, for a component's field
function pictures(words, size) return each(words, function(word) return stored(word, size) end) end
