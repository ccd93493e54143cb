-- Where the games in space take place: skies that differ in light, and in what stands at their sides and far off. The
-- middle stays calm. Each is 1600 x 720, for a vista.
local function sky(top, middle, foot, mists, seed)
  return rect(0, 0, 1600, 720, 0, down(top, middle, foot)) .. place(mists, function(p)
    return oval(p[1], p[2], p[3], p[4], glow({ p[5], 0, .38 }, { p[5], 1, 0 }))
  end) .. star_dust(120, seed, "#FFFFFF", 1600, 720)
end
local function boulders(n, seed, from, to, spread)  -- along a line, smaller towards its middle
  local roll = dice(seed)
  return times(n, function(i)
    local at = (i - .5) / n
    local r = 4 + math.abs(at - .5) * 2 * roll() * 24
    local x, y = from[1] + (to[1] - from[1]) * at, from[2] + (to[2] - from[2]) * at + (roll() - .5) * spread * (.4 + math.abs(at - .5))
    return oval(x, y, r, r * .82, ball("#C4B6F5", "#6B57B4")) .. (r > 12 and oval(x - r * .2, y + r * .2, r * .3, r * .22, "#5F4DB0") or "")
  end)
end

local skies = {}

-- Northern lights over peaks of ice
function skies.aurora()
  local function curtain(y, c)
    local line = ("M60 %g Q300 %g 560 %g T1060 %g T1560 %g"):format(y + 90, y - 50, y + 40, y, y + 60)
    return times(8, function(i) return stroke(line, c, 190 - i * 21, 'opacity=".07"') end)
  end
  local function peaks(side)
    return group(side > 0 and "" or 'transform="translate(1600 0) scale(-1 1)"',
      path("M0 720 V540 L70 470 L128 556 L214 404 L300 560 L352 520 L470 720z", down("#E8FBFF", "#8FD6E8", "#3F93B4")),
      path("M214 404 L300 560 L352 520 L470 720 H280 L240 560z M70 470 L128 556 L150 720 H90z", "#2F7FA6", 'opacity=".35"'))
  end
  return sky("#101C58", "#15608E", "#3DAFAE", { { 420, 520, 520, 200, "#7DF5E8" }, { 1240, 420, 480, 220, "#7FA8FF" } }, 31)
    .. curtain(150, "#8CFFD0") .. curtain(270, "#A9B4FF") .. planet(1330, 270, 62, "#BFEAF5", { craters = { { -.3, -.2, .22 }, { .3, .3, .16 } } })
    .. peaks(1) .. peaks(-1) .. hill({ -40, 664, 300, 676, 800, 692, 1300, 676, 1640, 664 }, down("#DDF8FC", "#8FD6E8"), .7)
end

-- Morning on the edge of a planet
function skies.dawn()
  return sky("#251A62", "#8A3F92", "#F2946C", { { 800, 640, 760, 230, "#FFE0A0" }, { 330, 240, 420, 160, "#FF8FD0" }, { 1300, 190, 420, 150, "#8F9CFF" } }, 47)
    .. planet(262, 250, 58, "#F7C27A", { bands = true, ring = true }) .. planet(1366, 330, 92, "#E87FA4", { craters = { { -.3, -.25, .2 }, { .35, .3, .16 }, { .1, -.5, .12 } } })
end

-- A harbour among the stars: a mast with sails for the sun, and a wheel in which people live
function skies.harbour()
  local sail = rect(0, 0, 120, 62, 6, "#3E7BE0", edge("#BFE0FF", 3)) .. stroke("M30 0 v62 M60 0 v62 M90 0 v62 M0 31 h120", "#9CC8FF", 2)
  local mast = rect(228, 120, 14, 600, 0, across("#DCE6FF", "#8D9FD6")) .. times(2, function(i)
    return move(100, i * 128 + 40, sail) .. move(250, i * 128 + 40, sail) .. circle(235, i * 128 + 71, 13, "#FFD94F") end)
  local wheel = move(1400, 330, circle(0, 0, 150, "none", edge("#AEBEEE", 30)) .. circle(0, 0, 150, "none", edge("#6F86C8", 4))
    .. times(6, function(i) return turn(i * 60, 0, 0, rect(-5, 30, 10, 110, 3, "#8D9FD6")) end) .. circle(0, 0, 38, ball("#FFFFFF", "#8FA6E6"))
    .. times(18, function(i) return turn(i * 20, 0, 0, circle(0, 150, 6, i % 3 == 0 and "#FFE38A" or "#5FD0FF")) end))
  return sky("#0E1648", "#24459C", "#5C8BDB", { { 700, 260, 520, 180, "#8FC8FF" }, { 1100, 600, 460, 170, "#C9A6FF" } }, 59) .. faint(.85, mast, wheel)
end

-- A belt of rocks, and a comet before a golden planet
function skies.belt()
  return sky("#1C1450", "#4D2D8E", "#9455B4", { { 420, 300, 500, 200, "#FF9FD8" }, { 1200, 300, 420, 190, "#7FA8FF" } }, 67)
    .. faint(.8, planet(1420, 560, 150, "#F0B65A", { bands = true, ring = true, haze = "#FFD98A" }))
    .. boulders(90, 5, { 120, 700 }, { 1500, 150 }, 150)
    .. path("M250 262 Q380 170 560 130 Q400 210 268 286z", across({ "#FFFFFF", 0, .9 }, { "#9FE8FF", 1, 0 })) .. circle(260, 274, 17, ball("#FFFFFF", "#9FE8FF"))
end

-- A rose cloud in which stars are born
function skies.rose()
  local function whirl(x, y, size, angle)
    return turn(angle, x, y, times(3, function(i) return oval(x, y, size * i / 3, size * i / 9, "none", ('stroke="#FFE3F2" stroke-width="%d" opacity="%g"'):format(18 - i * 4, .34 - i * .07)) end),
      oval(x, y, size * .3, size * .13, glow({ "#FFFFFF", 0, .9 }, { "#FFB3DC", 1, 0 })))
  end
  return sky("#2E1050", "#7A2D86", "#CF67A4", { { 360, 300, 460, 230, "#FF9A8A" }, { 1220, 480, 480, 230, "#9F8CFF" }, { 800, 160, 460, 130, "#FFC0E4" } }, 73)
    .. whirl(286, 270, 170, 24) .. whirl(1360, 470, 210, -20) .. whirl(330, 610, 90, -34)
end

-- Near a green giant with two moons
function skies.giant()
  return sky("#0F2150", "#1F5E78", "#66AE93", { { 900, 260, 560, 200, "#8FE8D0" }, { 520, 600, 460, 170, "#7FA8FF" } }, 83)
    .. faint(.85, planet(196, 470, 230, "#6CC28C", { bands = true, haze = "#B8F5C8" })) .. planet(1336, 220, 50, "#F2D08A", { craters = { { -.3, -.2, .22 }, { .3, .3, .16 } } })
    .. planet(1424, 320, 26, "#F29BB4")
end

return function(name) return known(skies, name, "sky")() end
