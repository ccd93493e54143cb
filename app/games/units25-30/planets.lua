-- What the games in space share: planets that differ in more than colour, the night, a small ship
local planets, vista, skies = {}, include "vista", include "units25-30/skies"

local marks = {
  function(c) return stroke("M14 30 H66 M10 46 H70 M22 62 H58", light(c, .6), 6) end,
  function(c) return circle(28, 28, 9, deep(c, .3)) .. circle(54, 42, 7, deep(c, .3)) .. circle(34, 56, 6, deep(c, .3)) end,
  function() return turn(-24, 40, 40, stroke("M8 33 Q-16 50 40 50 Q96 50 72 33", "#FFF6B8", 7)) end,
  function() return path(star_path(40, 41, 21), "#FFFFFF") end,
  function() return path("M40 58 Q14 40 26 28 Q36 22 40 33 Q44 22 54 28 Q66 40 40 58z", "#FFFFFF") end,
}
local tones = { "orange", "sky", "grape", "leaf", "coral", "teal", "sun", "pink" }
function planets.planet(number, size)
  local c = tones[number]
  return picture(size, size, zoom(size / 80, circle(40, 40, 35, ball(light(c, .45), c), edge(light(c, .7), 2)),
    marks[(number - 1) % #marks + 1](c), circle(40, 40, 34, glow({ "#33106B", .62, 0 }, { "#33106B", 1, .42 }))), { pad = 8 })  -- some turn, so their edge is dark all round
end

local function specks(w, seed)
  local roll = dice(seed)
  return times(60, function() return circle(10 + roll() * (w - 20), 12 + roll() * 696, 1 + roll() * 1.8, "#FFFFFF", 'opacity=".6"') end)
end
-- The ground of a moon, which a tablet shows below the night
planets.ground = hill({ -40, 46, 240, 24, 520, 52, 800, 66, 1120, 48, 1360, 22, 1640, 44 }, down("#8A72D8", "#5A42AE"), .7)
  .. place({ { 420, 84, 46 }, { 640, 112, 74 }, { 930, 88, 34 }, { 1130, 104, 66 }, { 800, 96, 18 }, { 270, 116, 50 }, { 1330, 92, 48 } }, function(p)
    return oval(p[1], p[2], p[3], p[3] * .24, "#4B3699") .. oval(p[1], p[2] + 3, p[3] * .86, p[3] * .17, "#6C55BE")
  end)
function planets.night(name)
  if name == "aurora" then return vista("night", skies(name)) end  -- its snow goes on
  return vista("night", name == "far" and heavens "far" or skies(name), planets.ground)
end
-- The night with three lanes that lie at these heights
local tints = { "#7DE0FF", "#B79CFF", "#FF9FD8" }
function planets.roads(lanes)
  return vista("roads", heavens "far" .. times(3, function(i)
    local y, c = 360 - lanes[i], tints[i]
    return rect(0, y - 84, 1600, 168, 0, down({ c, 0, .42 }, { c, .35, .12 }, { c, .65, .12 }, { c, 1, .42 }))
      .. times(2, function(side) return rect(0, y + (side * 2 - 3) * 84 - 2, 1600, 4, 2, light(c, .3), 'opacity=".7"') end)
  end), planets.ground)
end
-- What passes there: clouds of light, and between the lanes belts of rocks with lamps
function planets.clouds(lanes)
  return times(3, function(i)
    return times(2, function(k)
      local x = (k * 640 + i * 210) % 1280
      return oval(math.min(math.max(x, 230), 1050), 360 - lanes[i], 220, 70, glow({ tints[i], 0, .3 }, { tints[i], 1, 0 }))
    end)
  end)
end
local function boulder(x, y, r)
  return oval(x, y, r, r * .8, ball("#BDB0F5", "#6A58B8"), edge("#4A3A94", 1.5))
    .. (r > 11 and oval(x - r * .25, y - r * .1, r * .26, r * .2, "#5F4DB0") .. oval(x + r * .4, y + r * .25, r * .17, r * .13, "#5F4DB0") or "")
end
local function lamp(x, y, c)
  return shine(x, y - 8, 44, c, .75) .. rect(x - 15, y, 30, 13, 6, down("#F2ECFF", "#A99AE8")) .. circle(x, y - 5, 9, ball("#FFFFFF", c), edge("#FFFFFF", 2))
end
function planets.belts(lanes)
  local roll, belts = dice(5), { lanes[1] - 95, (lanes[1] + lanes[2]) / 2, (lanes[2] + lanes[3]) / 2, lanes[3] + 95 }
  return times(#belts, function(i)
    local y = 360 - belts[i]
    return times(24, function(k) return boulder(k * 52 - 20 + roll() * 16, y - 8 + roll() * 14, 5 + roll() * roll() * 14) end)
      .. times(2, function(k) return lamp(k * 640 - 480 + i % 2 * 320, y, i % 2 == 0 and "#FFD94F" or "#7DF5E8") end)
  end)
end
function planets.spiral(x, y, size, c)
  return turn(-24, x, y, oval(x, y, size, size * .3, glow({ "#FFFFFF", 0, .8 }, { c, .4, .5 }, { c, 1, 0 })), oval(x, y, size * .24, size * .11, "#FFFFFF", 'opacity=".8"'))
end
planets.specks = specks(1280, 9)
planets.dust = picture(1280, 720, planets.specks)

function planets.ship(size)  -- points up
  return picture(size, size, zoom(size / 120, path("M48 96 Q60 136 72 96z", "sun"), group(clay { rim = 5, drop = 2 },
    path("M60 44 L112 92 V104 L60 92 L8 104 V92z", "coral"), path("M60 2 Q92 40 78 100 H42 Q28 40 60 2z", down("#FFFFFF", "#DCD4F4"))),
    circle(60, 52, 13, "sky"), circle(56, 48, 4, "#FFFFFF")), { pad = 10 })
end

function planets.saucer(c, size)
  return picture(size, size * .7, zoom(size / 120, circle(60, 34, 28, "#DFF4FF"), circle(60, 34, 15, "leaf"), circle(54, 31, 3, "ink"),
    circle(66, 31, 3, "ink"), oval(60, 58, 58, 20, c, clay { rim = 5 }),
    times(4, function(i) return circle(i * 24, 59, 5, "#FFF6B8") end)), { pad = 6 })
end

-- The joystick: a dish and its knob
function planets.stick(t)
  return piece(t, { name = "roundArea", off = true, at = "bottom left", x = 110, y = 110,
    pic = picture(170, 170, circle(85, 85, 82, "#FFFFFF", 'fill-opacity=".18" ' .. edge("#C9B8FF", 4))
      .. icon("back", 18, 85, 28, "white") .. icon("next", 152, 85, 28, "white")),
    node { "Direction", pic = picture(84, 84, circle(42, 42, 40, ball("#C9B8FF", "grape"), edge("#FFFFFF", 3))) } })
end

-- Where those live who are defended
function planets.dome(x, y, r, c)
  return move(x, y, path(("M%g 0 A%g %g 0 0 1 %g 0z"):format(-r, r, r, r), down("#F2FCFF", light(c, .55), light(c, .2)), edge("#FFFFFF", 4)),
    path(("M%g -6 A%g %g 0 0 1 %g %g"):format(-r * .74, r * .78, r * .78, -r * .2, -r * .74), "none", edge("#FFFFFF", 6) .. ' opacity=".8"'),
    rect(-r * .22, -r * .5, r * .44, r * .5, r * .2, "#FFE9A0"), rect(-r - 8, -5, 2 * r + 16, 12, 6, deep(c, .1)),
    stroke(("M0 %g v-20"):format(-r), "#FFFFFF", 4), circle(0, -r - 22, 6, "coral"))
end

-- A hit as toys have it: a puff with a star, no fire
planets.burst = picture(200, 200, group(clay { rim = 7 }, path(star_path(100, 100, 92, .7, 11), ball("#FFF3B0", "#FFB13D"), edge("#FFD36B", 10)))
  .. path(star_path(100, 100, 50, .62, 8), "#FFFFFF", edge("#FFFFFF", 8)), { pad = 10 })

planets.verdicts = { T20L5FailLevel = "再试一次！", T20L5PassLevel = "闯关成功！" }

return planets
