-- What the scenes of these units are built from. Shapes have their origin in the middle, like nodes, but y runs down.
local props = {}

function props.soft(...) return group(clay { rim = 6, dark = .26, drop = 5 }, ...) end
-- shape(w, h, ...): a picture; thing(w, h, ...): the same of clay
function props.shape(w, h, ...) return picture(w, h, move(w / 2, h / 2, ...), { pad = 16 }) end
function props.thing(w, h, ...) return props.shape(w, h, props.soft(...)) end
function props.box(x, y, w, h, r, fill, more) return rect(x - w / 2, y - h / 2, w, h, r, fill, more) end
function props.lit(c) return down(light(c, .28), c) end
local box, soft, lit = props.box, props.soft, props.lit

-- A wall, and a floor that begins at that height; both go on beyond 720
function props.room(wall, floor, y)
  return move(-800, -360, room(wall, floor, 360 + y))
end

-- The town, with a pavement in front that reaches under what stands there, on a tablet's larger backdrop, too
function props.street()
  return move(-800, -360, themes.city(true)) .. rect(-800, 168, 1600, 192, 0, down("#F6E9DA", "#E6CFB8"))
    .. times(12, function(i) return stroke(("M%d 172 l%d 188"):format(i * 140 - 910, i * 14 - 91), "#D3B79C", 3) end)
    .. stroke("M-800 262 H800", "#D3B79C", 3)
end

-- A striped roof of cloth, from its upper edge down
function props.awning(y, w, c)
  local count = w // 70 | 1
  local stripe = w / count
  return soft(times(count, function(i)
    local d = ("M%g %g h%g v46 a%g 26 0 0 1 %g 0z"):format(-w / 2 + (i - 1) * stripe, y, stripe, stripe / 2, -stripe)
    return path(d, i % 2 == 1 and lit(c) or "paper")
  end), box(0, y, w + 20, 18, 9, deep(c, .15)))
end

function props.shelf(x, y, w) return soft(box(x, y, w, 20, 9, lit("wood"))) end

function props.window(x, y, w, h)
  return soft(box(x, y, w, h, 16, "white")) .. box(x, y, w - 24, h - 24, 8, down("#9FDEFF", "#E6F8FF"))
    .. box(x, y, 8, h - 16, 0, "white") .. box(x, y, w - 16, 8, 0, "white")
end

-- place(name, shapes): a background of a game's own; answers its name, for `theme`. A screen that is less wide shows it
-- larger than the game: whatever the game's things stand on, lie in or hang from is a node of the game.
function props.place(name, ...)
  local shapes = move(800, 360, ...)
  themes[name] = function() return shapes end
  return name
end

-- What a friend thinks of; the small bubbles lead down to it
function props.thought(w, h)
  return props.shape(w, h, group(drop(6, 6, .28), box(0, 0, w, h, 56, "paper")),
    circle(-24, h / 2 + 4, 15, "paper"))
end

-- A burst of stars that the game sets off (Burst.h)
function props.burst(t)
  local c, size = t.color or "sun", t.size or 240
  local stars = times(10, function(i)
    local angle, far = i * math.pi / 5, size * (i % 2 == 0 and .42 or .3)
    return path(star_path(far * math.cos(angle), far * math.sin(angle), size * .07), i % 2 == 0 and c or "white", edge(c, 4))
  end)
  return piece(t, { off = true, run = { Burst = {} }, pic = props.shape(size, size, stars) }, "color size")
end

return props
