-- What places are made of: light, hills, trees, rocks, clouds, planets, windows. Cheap to draw: shades are gradients, and
-- filters stay on small things. A thing stands on its x, y unless it says otherwise.

function place(list, draw) return table.concat(each(list, draw)) end
function faint(strength, ...) return group(('opacity="%g"'):format(strength), ...) end
function shine(x, y, r, c, strength) return circle(x, y, r, glow({ c, 0, strength or 1 }, { c, 1, 0 })) end

function dice(seed)  -- numbers from 0 to 1, the same at every build
  return function()
    seed = (seed * 16807) % 2147483647
    return seed / 2147483647
  end
end

-- hill({x1, y1, x2, y2, ...}, fill, light): a ridge and all below it, with light along the ridge
function hill(points, fill, bright)
  local ridge = curve(points, true)
  local function lit(dy, width, strength)
    return move(0, dy, stroke(ridge, "#FFFFFF", width, ('opacity="%g"'):format(strength * (bright or 1))))
  end
  return path(ridge .. "L1640 900 L-40 900Z", fill) .. lit(9, 16, .08) .. lit(5, 8, .1) .. lit(3, 4, .22)
end

-- puffs{x, y, r, ...}: round heaps that lean on each other: crowns, bushes, clouds
local function puffs(c, list, bright)
  local fill, out = ball(light(c, bright or .38), c, deep(c, .16)), {}
  for i = 1, #list, 3 do out[#out + 1] = circle(list[i], list[i + 1], list[i + 2], fill) end
  return table.concat(out)
end

function tree(x, y, size, c)  -- size: how high
  c = c or "#6CC25A"
  return move(x, y, zoom(size / 100, oval(0, 0, 24, 4, "#1F5A4A", 'opacity=".2"'),
    path("M-6 0 Q-3 -22 -5 -44 H5 Q3 -22 7 0z", across("#B57B4C", "#8A5636")),
    stroke("M0 -30 L14 -46", "#8A5636", 4),
    circle(0, -58, 30, deep(c, .14)), puffs(c, { -20, -50, 18, 21, -52, 18, -13, -72, 19, 13, -76, 19, 2, -56, 22 })))
end
function pine(x, y, size, c, snowy)
  c = c or "#3F9F76"
  local fill = across(light(c, .25), c, deep(c, .2))
  return move(x, y, zoom(size / 100, oval(0, 0, 20, 3.5, "#1F4A5A", 'opacity=".2"'), rect(-5, -16, 10, 16, 2, "#8A5636"),
    times(3, function(i)
      local foot, w = -10 - (i - 1) * 24, 31 - i * 5
      return path(("M0 %g Q%g %g %g %g Q0 %g %g %g Q%g %g 0 %g"):format(foot - 42, w * .3, foot - 16, w, foot, foot + 8, -w,
        foot,
        -w * .3, foot - 16, foot - 42), fill)
        .. (snowy and path(("M0 %g Q%g %g %g %g Q0 %g %g %g Q%g %g 0 %g"):format(foot - 42, w * .2, foot - 26, w * .5,
          foot - 17, foot - 10,
          -w * .5, foot - 17, -w * .2, foot - 26, foot - 42), "#FFFFFF") or "")
    end)))
end
function bush(x, y, size, c)  -- size: how wide
  c = c or "#5DB955"
  return move(x, y, zoom(size / 100, puffs(c, { -32, -14, 18, 32, -14, 18, -12, -26, 22, 14, -28, 21, 0, -12, 20 })))
end
function grass(x, y, size, c)  -- a tuft
  return move(x, y, zoom(size / 40, stroke("M-10 0 Q-13 -16 -20 -22 M-4 0 Q-5 -22 -8 -34 M3 0 Q4 -20 9 -30 M9 0 Q13 -12 20 -18",
    c or "#4FAE55", 5)))
end
function rock(x, y, size, c)  -- size: how wide
  c = c or "#B9B2D6"
  return move(x, y, zoom(size / 100, path("M-50 2 Q-52 -30 -26 -40 Q-6 -56 18 -44 Q46 -36 50 2z", down(light(c, .35), c, deep(c,
    .18))),
    path("M-34 -26 Q-22 -40 -4 -42 Q-10 -28 -34 -26z", "#FFFFFF", 'opacity=".35"')))
end
function blossoms(list)  -- { x, y, size } each
  local petals = { "#FFFFFF", "#FFD94F", "#FF9CC8", "#C9A6FF" }
  return place(list, function(p, i)
    return move(p[1], p[2], zoom((p[3] or 22) / 22, stroke("M0 0 v16", "#3E9E54", 4), times(5, function(k)
      local a = k * 2 * math.pi / 5
      return circle(7 * math.cos(a), 7 * math.sin(a), 5.5, petals[(i - 1) % 4 + 1])
    end), circle(0, 0, 4.5, "#FFB52E")))
  end)
end

-- clouds{{x, y, size, opacity}, ...}: the middle of their foot
function clouds(list, shade)
  local fill = down("#FFFFFF", "#FFFFFF", shade or "#D5E8FB")
  return place(list, function(p)
    return move(p[1], p[2], zoom(p[3], faint(p[4] or .92,
      path("M-86 24 a30 30 0 0 1 6 -58 a46 46 0 0 1 84 -18 a36 36 0 0 1 62 24 a28 28 0 0 1 14 52z", fill))))
  end)
end

function star_dust(n, seed, c, w, h, large)
  local roll = dice(seed)
  return times(n, function(i)
    local x, y, r = roll() * w, 12 + roll() * (h - 24), .8 + roll() * roll() * 2.6
    return (i % 14 == 0 and path(star_path(x, y, r * 2 + (large or 5), .3, 4), c) or circle(x, y, r, c,
      ('opacity="%.2f"'):format(.35 + .6 * roll())))
  end)
end

-- planet(x, y, r, c, {bands =, craters =, ring =, haze =}): lit from the upper left; x, y is its middle
function planet(x, y, r, c, o)
  o = o or {}
  local id = ("p%d_%d"):format(x, y)
  local function belt(i)
    local at, tone = -r + i * r * .36, i % 2 == 0 and light(c, .35) or deep(c, .18)
    return path(("M%g %g Q0 %g %g %g V%g Q0 %g %g %gz"):format(-r, at, at + r * .22, r, at, at + r * .17, at + r * .42, -r,
      at + r * .17), tone, 'opacity=".55"')
  end
  local function crater(p)
    return oval(p[1] * r, p[2] * r, p[3] * r, p[3] * r * .85, deep(c, .22), 'opacity=".5"')
      .. oval(p[1] * r + r * .02, p[2] * r + r * .03, p[3] * r * .8, p[3] * r * .66, deep(c, .1), 'opacity=".6"')
  end
  local function ring(half)
    return turn(-20, 0, 0, path(("M%g 0 A%g %g 0 0 %d %g 0 L%g 0 A%g %g 0 0 %d %g 0z"):format(-r * 1.75, r * 1.75, r * .42,
      half, r * 1.75,
      r * 1.28, r * 1.28, r * .26, 1 - half, -r * 1.28), across("#FFE9B8", "#F7B98A", "#FFE9B8"), 'opacity=".85"'))
  end
  return move(x, y, shine(0, 0, r * 1.5, o.haze or light(c, .4), .35), o.ring and ring(1) or "",
    circle(0, 0, r, ball(light(c, .45), c, deep(c, .35))),
    ('<clipPath id="%s"><circle r="%g"/></clipPath>'):format(id, r),
    group(('clip-path="url(#%s)"'):format(id), o.bands and turn(-14, 0, 0, times(5, belt)) or "", o.craters and place(o.craters,
      crater) or "",
      circle(-r * .34, -r * .38, r * 1.32, glow({ "#1E1450", .72, 0 }, { "#1E1450", 1, .5 }))),
    o.ring and ring(0) or "")
end

function bubbles(list)
  return place(list, function(p)
    local x, y, r = p[1], p[2], p[3]
    return circle(x, y, r, "#FFFFFF", 'opacity=".16"')
      .. circle(x, y, r, "none", 'stroke="#FFF" stroke-width="2.5" opacity=".55"')
      .. oval(x - r * .35, y - r * .4, r * .22, r * .14, "#FFFFFF", 'opacity=".8"')
  end)
end
function weed(x, y, h, c)  -- a sea plant, h high
  return move(x, y, zoom(h / 100, stroke("M0 2 C-16 -24 14 -46 0 -72 S-4 -94 4 -100", c, 11),
    stroke("M16 2 C28 -18 6 -34 16 -56 S10 -70 16 -76", deep(c, .12), 9),
    stroke("M-16 2 C-26 -14 -8 -26 -18 -46", light(c, .15), 9)))
end
function corals(x, y, size, c)
  local fan = "M0 0 C-4 -20 -2 -30 -20 -46 M-3 -20 C-16 -24 -26 -22 -34 -34 M0 -14 C8 -30 4 -46 10 -64 M5 -36 C16 -44 22 -44 28 -58 M2 -20 C14 -22 24 -18 34 -32"
  return move(x, y, zoom(size / 70, stroke(fan, deep(c, .2), 11), stroke(fan, c, 8), stroke(fan, light(c, .35), 2.5,
    'transform="translate(-1.5 -1.5)"')))
end

-- window(x, y, w, h, {view =, curtains =}): x, y is its upper left corner
function window(x, y, w, h, o)
  o = o or {}
  local cloud = { { .26, .62, 0, 22 }, { .26, .6, 26, 28 }, { .26, .63, 54, 20 } }
  local function curtain(side)
    local from, to = side < 0 and x - 26 or x + w + 26, side < 0 and x + w * .26 or x + w * .74
    return path(("M%g %g H%g Q%g %g %g %g V%g H%gz"):format(from, y - 12, to, to, y + h * .5, from - side * 34, y + h * .72,
      y + h + 22, from),
      across(light(o.curtains, .3), o.curtains, light(o.curtains, .2), deep(o.curtains, .06), light(o.curtains, .25)))
      .. rect(math.min(from, from - side * 36), y + h * .68, 36, 12, 6, deep(o.curtains, .12))
  end
  return group(clay { rim = 5, dark = .25 }, rect(x, y, w, h, 18, "#FFFFFF"))
    .. rect(x + 12, y + 12, w - 24, h - 24, 10, down("#9FDEFF", "#E6F8FF"))
    .. oval(x + w / 2, y + h - 18, w / 2 - 16, h * .14, "#B7E39A", 'opacity=".9"')
    .. faint(.9, place(cloud, function(c) return circle(x + w * c[1] + c[3], y + h * c[2] - h * .16, c[4] * .8, "#FFFFFF") end))
    .. rect(x + w / 2 - 5, y + 8, 10, h - 16, 0, "#FFFFFF") .. rect(x + 8, y + h / 2 - 5, w - 16, 10, 0, "#FFFFFF")
    .. (o.curtains and curtain(-1) .. curtain(1) .. rect(x - 40, y - 22, w + 80, 12, 6, "#C98A52") or rect(x - 12, y + h - 4,
      w + 24, 14, 6, "#FFFFFF"))
end
function sunbeam(x, y, w, h)  -- light that a window throws down into the room
  return path(("M%g %g H%g L%g %g H%gz"):format(x, y, x + w, x + w + h * .5, y + h, x + h * .32), down({ "#FFFFFF", 0, .42 },
    { "#FFFFFF", 1, 0 }))
end
function lamp(x, y, c)  -- hangs from above; x, y is its lower edge
  return stroke(("M%g -10 V%g"):format(x, y - 34), deep(c, .3), 4) .. shine(x, y + 14, 120, "#FFF6C8", .5)
    .. oval(x, y + 2, 17, 9, "#FFF6C8") .. path(("M%g %g Q%g %g %g %g H%g Q%g %g %g %gz"):format(x - 42, y, x - 38, y - 38,
      x - 8, y - 40, x + 8,
      x + 38, y - 38, x + 42, y), across(light(c, .35), c, deep(c, .12)))
end
function planks(y, a, b)  -- a floor
  local gap = deep(a, 0.22)
  return rect(0, y, 1600, 720 - y, 0, down(a, b))
    .. times(13, function(i)
      local x = (i - 7) * 128
      return path(("M%g %g h4 L%g 720 h-7z"):format(800 + x, y, 800 + x * 1.5), gap, 'opacity=".25"')
    end)
    .. rect(0, y, 1600, 8, 0, deep(a, 0.25), 'opacity=".35"')
end
function potted(x, y, h, c)  -- a plant in its pot, h high
  return move(x, y, zoom(h / 100,
    stroke("M0 -30 Q-4 -60 -28 -82 M0 -30 Q0 -70 2 -96 M0 -30 Q6 -60 30 -78 M0 -30 Q-16 -46 -36 -50 M0 -30 Q16 -46 38 -46",
    "#4FAE62", 12),
    stroke("M0 -30 Q-4 -60 -28 -82 M0 -30 Q0 -70 2 -96 M0 -30 Q6 -60 30 -78", "#8FD88A", 3), path("M-26 -34 H26 L18 0 H-18z",
      across(light(c, .3), c, deep(c, .12))),
    rect(-30, -40, 60, 12, 5, deep(c, .06))))
end
function bookcase(x, y, w, seed)  -- x: its left side; two shelves
  local roll, tones = dice(seed), { "#FF8E8E", "#FFC860", "#7CCB9A", "#7FB6F7", "#B79CF2", "#FFB08A" }
  local function books(from, foot, n)
    return times(n, function(i)
      local h = 44 + roll() * 18
      return rect(from + i * 15 - 15, foot - h, 13, h, 3, tones[(i + seed) % 6 + 1])
        .. rect(from + i * 15 - 15, foot - h + 10, 13, 4, 0, "#FFFFFF", 'opacity=".6"')
    end)
  end
  return group(clay { rim = 6, dark = .2 }, rect(x, y - 218, w, 218, 12, "#E0A566"))
    .. rect(x + 12, y - 206, w - 24, 90, 6, "#B9783F") .. rect(x + 12, y - 104, w - 24, 90, 6, "#B9783F")
    .. books(x + 20, y - 116, w // 30) .. books(x + w * .44, y - 14, w // 32)
end
function landscape(x, y, w, h, c)  -- a framed picture on a wall; x, y is its middle
  local l, t = x - w / 2, y - h / 2
  return group(clay { rim = 4, dark = .2 }, rect(l, t, w, h, 8, c or "wood"))
    .. rect(l + 9, t + 9, w - 18, h - 18, 4, down("#BFE6FF", "#FFF3DC"))
    .. path(("M%g %g V%g Q%g %g %g %g T%g %g V%gz"):format(l + 9, t + h - 9, y + h * .12, l + w * .3, y - h * .14, x,
      y + h * .08, l + w - 9, y + h * .02, t + h - 9), "#A9DB96") .. circle(l + w * .7, t + h * .3, h * .09, "#FFE38A")
end
function rug(x, y, rx, c)
  return oval(x, y, rx, rx * .17, deep(c, .12)) .. oval(x, y - 4, rx, rx * .17, c)
    .. oval(x, y - 4, rx * .86, rx * .14, light(c, .35)) .. oval(x, y - 4, rx * .72, rx * .115, light(c, .12))
end
-- bunting(x, y, w, sag, n): little flags on a string
function bunting(x, y, w, sag, n)
  local tones = { "#FF9DB4", "#FFD873", "#9EDFC4", "#9CCBFF", "#CDB4FF" }
  local function at(t) return x + w * t, y + sag * 4 * t * (1 - t) end
  return stroke(("M%g %g Q%g %g %g %g"):format(x, y, x + w / 2, y + sag * 2, x + w, y), "#FFFFFF", 4) .. times(n, function(i)
    local px, py = at((i - .5) / n)
    return path(("M%g %g h28 l-14 32z"):format(px - 14, py), tones[(i - 1) % #tones + 1], edge(tones[(i - 1) % #tones + 1], 4))
  end)
end

-- Whole grounds for places of a game's own, 1600 wide. They go on 120 beyond 720 and above 0, which a tablet shows.

-- room(wall, floor, y): a papered wall down to the height y, panels at its foot, and a floor
function room(wall, floor, y)
  return rect(0, -120, 1600, y + 120, 0, down(light(wall, .55), wall))
    .. times(14, function(i) return rect(i * 120 - 100, -120, 44, y + 120, 0, "#FFFFFF", 'opacity=".2"') end)
    .. oval(800, y * .45, 620, 330, glow({ "#FFFFFF", 0, .55 }, { "#FFFFFF", 1, 0 }))
    .. rect(0, y - 98, 1600, 98, 0, deep(wall, .05)) .. times(10, function(i) return rect(i * 164 - 152, y - 80, 144, 58, 9,
      light(wall, .4), 'opacity=".65"') end)
    .. rect(0, y - 104, 1600, 9, 0, "#FFFFFF", 'opacity=".85"') .. rect(0, y, 1600, 840 - y, 0, down(light(floor, .15),
      deep(floor, .05)))
    .. times(15, function(i) return path(("M%g %g h4 L%g 840 h-8z"):format(800 + (i - 8) * 118, y, 800 + (i - 8) * 190),
      deep(floor, .25), 'opacity=".22"') end)
    .. oval(800, y + 90, 560, 60, glow({ "#FFFFFF", 0, .3 }, { "#FFFFFF", 1, 0 })) .. rect(0, y - 14, 1600, 18, 0, "#FFFFFF")
      .. rect(0, y + 4, 1600, 7, 0, deep(floor, .3), 'opacity=".25"')
end

-- wide_window(x, y, w, h): looks out on hills; x, y is its upper left corner
function wide_window(x, y, w, h)
  local id = ("w%d_%d"):format(x, y)
  return group(clay { rim = 5, dark = .2 }, rect(x - 14, y - 14, w + 28, h + 28, 22, "#FFFFFF"))
    .. ('<clipPath id="%s"><rect x="%g" y="%g" width="%g" height="%g" rx="12"/></clipPath>'):format(id, x, y, w, h)
    .. group(('clip-path="url(#%s)"'):format(id), rect(x, y, w, h, 0, down("#A9DFFF", "#EAF8FF")), clouds { { x + w * .24,
      y + h * .36, .5 }, { x + w * .7, y + h * .28, .4, .8 } },
      oval(x + w * .2, y + h * 1.06, w * .42, h * .4, "#CDEBC4"), oval(x + w * .75, y + h * 1.1, w * .5, h * .42, "#B7E3A4"),
      tree(x + w * .12, y + h * .84, h * .36, "#8FD08E"), tree(x + w * .88, y + h * .82, h * .42, "#8FD08E"))
    .. times(math.max(1, w // 170), function(i) return i * 170 < w - 60 and rect(x + i * w / (w // 170 + 1) - 4, y, 8, h, 0,
      "#FFFFFF") or "" end)
    .. rect(x - 22, y + h + 8, w + 44, 14, 7, "#FFFFFF")
end

-- high_sky(top, foot): up among the clouds; they lie below like a sea
function high_sky(top, foot, c)
  c = c or "#FFFFFF"
  local function bank(y, r, strength, seed)
    local roll = dice(seed)
    return faint(strength, rect(0, y, 1600, 860 - y, 0, c), times(20, function(i) return circle(i * 84 - 40,
      y + roll() * r * .5, r * (.7 + roll() * .7), c) end))
  end
  return rect(0, -120, 1600, 960, 0, down(top, mix(top, foot, .5), foot)) .. shine(1180, 190, 420, "#FFF8D8", .85)
    .. clouds({ { 250, 250, .9, .75 }, { 1380, 330, 1.1, .75 }, { 470, 170, .45, .5 }, { 1130, 220, .4, .45 }, { 330, 470, .6,
      .5 }, { 1290, 520, .5, .45 } }, light(top, .7))
    .. bank(700, 50, .3, 3) .. bank(748, 46, .45, 8)
end

-- lawn(c, seed): grass as seen from above, with bushes and flowers at its sides
function lawn(c, seed)
  local roll = dice(seed or 9)
  local function aside() local x = roll() * 330; return roll() < .5 and 150 + x or 1450 - x end
  local function shrub(x, y, r, tone) return oval(x + r * .2, y + r * .5, r * 1.25, r, "#1F6A4A", 'opacity=".18"')
    .. place({ { -.5, .1, .7 }, { .5, .1, .7 }, { 0, -.4, .8 }, { 0, .3, .75 } }, function(p)
    return circle(x + p[1] * r, y + p[2] * r, p[3] * r, ball(light(tone, .35), tone, deep(tone, .14))) end) end
  return rect(0, -120, 1600, 960, 0, down(light(c, .25), c)) .. times(9, function(i) return rect(i * 200 - 200, -120, 100, 960,
    0, "#FFFFFF", 'opacity=".07"') end)
    .. times(14, function() return oval(roll() * 1600, roll() * 720, 60 + roll() * 90, 24 + roll() * 30, deep(c, .12),
      'opacity=".13"') end)
    .. times(26, function() return grass(roll() * 1600, 20 + roll() * 690, 18 + roll() * 10, deep(c, .16)) end)
    .. shrub(176, 150, 46, "#5DB955") .. shrub(246, 214, 30, "#7CCB62") .. shrub(1430, 470, 50, "#5DB955")
      .. shrub(1370, 540, 32, "#7CCB62") .. shrub(190, 640, 44, "#5DB955") .. shrub(1420, 150, 38, "#7CCB62")
    .. times(10, function(i) local x, y = aside(), 60 + roll() * 620; return times(5, function(k)
      return circle(x + 6 * math.cos(k * 1.257), y + 6 * math.sin(k * 1.257), 4.6, ({ "#FFFFFF", "#FFE27A",
      "#FFB3D0" })[i % 3 + 1]) end) .. circle(x, y, 4, "#FFB52E") end)
end
