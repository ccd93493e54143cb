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

-- art(word, x, y, size, {angle, flip, alpha, flat = colour}) places one, centred on x, y; flat: its silhouette
function art(word, x, y, size, o)
  o = o or {}
  local pixels = math.min(1024, math.ceil(size * 1.5 / 16) * 16)
  local turned = o.flip and ('transform="translate(%g 0) scale(-1 1)"'):format(2 * x)
    or o.angle and ('transform="rotate(%g %g %g)"'):format(o.angle, x, y) or ""
  return ('<image x="%g" y="%g" width="%g" height="%g" %s opacity="%g" xlink:href="art:%s,%d,%s"/>'):format(
    x - size / 2, y - size / 2, size, size, turned, o.alpha or 1, named(word), pixels,
    o.flat and color(o.flat) or "")
end

-- stored("cow", 120): as a picture of its own
function stored(word, size) return picture(size, size, art(word, size / 2, size / 2, size)) end
-- pictures({"cow", "pig"}, 136): a list of them, for a component's field
function pictures(words, size) return each(words, function(word) return stored(word, size) end) end
