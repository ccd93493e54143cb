-- What flies about where somebody is hit: soft stars, or with "water" a splash.
--   local burst = include "burst"
--   node { "hit", pic = burst(170), off = true, anim = "pop" }, node { "wet", pic = burst(120, "water") }
local function around(n, far, make)
  return times(n, function(i)
    local angle, r = math.rad(360 / n * i - 70), far[i % 2 + 1]
    return make(100 + r * math.cos(angle), 100 + r * math.sin(angle), i, math.deg(angle))
  end)
end
local function star(x, y, i)
  local c = ({ "sun", "#FFE14A", "orange" })[i % 3 + 1]
  return path(star_path(x, y, 9 + i % 3 * 3), c, edge(c, 6))
end
local function drop_of(x, y, i, angle) return turn(angle, x, y, oval(x, y, 13 + i % 3 * 3, 8, "#5CBBFF")) end

local kinds = {
  stars = group(clay { rim = 5, dark = .2, drop = 4 }, path(star_path(100, 100, 58, .6, 8), "#FFCB33", edge("#FFCB33", 12)) .. around(7, { 82, 74 }, star))
    .. path(star_path(100, 100, 34, .6, 8), "#FFFDF0", edge("#FFFDF0", 8)),
  water = group(clay { rim = 5, dark = .2 }, circle(100, 100, 48, "#7CCBFF") .. around(9, { 44, 50 }, function(x, y) return circle(x, y, 17, "#7CCBFF") end) .. around(8, { 84, 76 }, drop_of))
    .. oval(94, 92, 26, 20, "#F2FBFF", 'opacity=".85"'),
}
return function(size, kind) return picture(size, size, zoom(size / 200, known(kinds, kind or "stars", "burst")), { pad = 6 }) end
