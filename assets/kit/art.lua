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
  ["horned-giant"] = function()
    local function both(shape) return shape .. group('transform="translate(200 0) scale(-1 1)"', shape) end
    return group('transform="translate(-43 2) scale(1.03)"', group(clay { rim = 5, drop = 4 }, both(path("M58 42 Q38 22 50 0 Q60 22 82 26z",
      "#FFF3DC")), oval(100, 66, 52, 45, "#B48CF5")), both(oval(66, 84, 9, 6, "coral", 'opacity=".35"') .. oval(79, 65, 6.5, 9, "ink")
      .. circle(77, 61, 2.6, "white") .. stroke("M68 52 L89 58", "ink", 4)), stroke("M90 89 q10 8 20 0", "#5A2340", 4))
  end,
  ["clay-warrior"] = function()
    local skin, armour, hair = "#E39A62", "#A8532E", "#5E3A30"
    return group('transform="translate(-21 0) scale(2.025 1.5)"', oval(40, 74, 24, 5, "#33106B", 'opacity=".25"') .. group(clay { rim = 2.5 },
      path("M22 44 H58 L63 73 H17z", armour, edge(armour, 4)), circle(18, 50, 7, "#C4703C"), circle(62, 50, 7, "#C4703C"),
      circle(47, 8, 7, hair), oval(40, 27, 19, 18, skin), path("M21 25 Q22 8 40 9 Q58 8 59 25 Q40 15 21 25z", hair))
      .. times(6, function(i) return rect(26 + (i - 1) % 3 * 10, 51 + (i - 1) // 3 * 10, 8, 8, 2, "#E8B070") end)
      .. stroke("M28 45 q12 6 24 0", "coral", 4) .. circle(33, 29, 2.4, "ink") .. circle(47, 29, 2.4, "ink")
      .. stroke("M32 36 q8 6 16 0", hair, 2.4))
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
