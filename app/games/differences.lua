-- The parts of a game in which differences are found. Its rules are in common/Differences.h.
local parts = {}

local function found(size)
  local m, r = size / 2, size / 2 - 8
  return node { "found", off = true, anim = "pop", pic = picture(size, size,
    circle(m, m, r, "none", edge("white", 15)) .. circle(m, m, r, "none", edge("leaf", 9))) }
end

-- spot{"Button_1", size = 150, plain = "sun", odd = "cloud"}: a place that may differ. Each look is a word or a picture;
-- odd = false: the thing is missing. Without `odd` the spot always looks plain, as in the first picture of a pair.
function parts.spot(t)
  needs(t, "size")
  local function look(name, pic)
    return node { name, off = name == "odd" or nil, pic = pic or nil, size = type(pic) == "string" and t.size * .76 or nil }
  end
  return piece(t, { size = t.size * .84, look("plain", t.plain), t.odd ~= nil and look("odd", t.odd), found(t.size),
    focus(t.size - 16, t.size - 16, 30) }, "plain odd size")  -- no finger finds the neighbour
end

-- tally{}: how many are found, of how many; it carries the rules. mends = true: a find takes its plain look again.
function parts.tally(t)
  return piece(t, pill { "differences", text = "0/1", id = "tally", art = "magnifying-glass-tilted-left", w = 170, h = 60,
    font = 36, run = { Differences = { mends = t.mends } } }, "mends")
end

return parts
