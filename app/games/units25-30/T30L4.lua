local fleet, vista = include "fleet", include "vista"

-- All point up, in a box of 60. The one that is sought has a broad white band from wing to wing, or a big star in place of its window.
local kinds = {
  { "coral", "M30 2 L37 20 L59 42 V50 L36 44 L42 58 H18 L24 44 L1 50 V42 L23 20z" },
  { "sky", "M30 2 Q38 8 37 22 H56 Q61 32 56 42 H36 L35 48 L44 52 V58 H16 V52 L25 48 L24 42 H4 Q-1 32 4 22 H23 Q22 8 30 2z" },
  { "leaf", "M30 2 L39 26 L48 24 L54 10 L59 44 L38 50 L30 58 L22 50 L1 44 L6 10 L12 24 L21 26z" },
  { "#B48CF5", "M30 2 Q52 20 59 56 L40 48 L30 56 L20 48 L1 56 Q8 20 30 2z" },
}
local window = oval(30, 26, 5, 9, "ink")
local marks = { decoy = window, striped = rect(0, 29, 60, 14, 0, "white") .. window, starred = path(star_path(30, 32, 17), "#FFE14A", edge("ink", 2)) }

local function planes(name, mark)
  return node { name, off = true, each(kinds, function(kind)
    -- Drawn large, for the panel that shows it.
    local hull = '<clipPath id="hull"><path d="' .. kind[2] .. '"/></clipPath>'
    local painted = mark == "striped" and hull .. group('clip-path="url(#hull)"', marks[mark]) or marks[mark]
    return node { "craft", size = 80, run = fleet.moves { baozha = { scale = { 0, 1, .12, 1.5, .35, 0 } } },
      pic = picture(186, 186, zoom(3.1, group(clay { rim = 3, dark = .35 }, path(kind[2], down(light(kind[1], .4), kind[1]), edge(light(kind[1], .45), 1.5))), painted), { pad = 6 }),
      node { "spark", pic = fleet.burst, size = 60, off = true } }
  end) }
end
-- The search goes on a radar's screen, with the ship in its middle.
local radar_screen = vista("night", heavens "far" .. place({ { 120, .55 }, { 215, .45 }, { 308, .35 } }, function(ring)
  return circle(800, 396, ring[1], "#5FD0FF", ('fill-opacity=".05" stroke="#7DF5E8" stroke-width="3" stroke-opacity="%g"'):format(ring[2]))
end) .. stroke("M190 396 H1410 M800 88 V704", "#7DF5E8", 2, 'opacity=".25"'), include "planets".ground)
local crosshair = picture(100, 100, times(2, function(i)
  return stroke("M50 6 A44 44 0 1 0 50.1 6 M50 0 V18 M50 82 V100 M0 50 H18 M82 50 H100", i == 1 and "ink" or "#FFD91F", i == 1 and 11 or 6)
end), { pad = 8 })

return lesson {
  theme = "space", friend = "blueberry", intro = "记住这架飞机，把它找出来！", voices = { T30L4PassLevel = "找到啦！" },
  sounds = fleet.sounds("T30L4", { ShowAnswer = "Pop", Correct = "Bell", Laser = "Spray", EnemyBlast = "Burst" }),
  radar_screen, planes("enemy", "decoy"), planes("target1", "striped"), planes("target2", "starred"), steering {},
  node { "sky", scale = .8, y = -36,
    node { "lightRoad", off = true, w = 70, h = 1900, pic = picture(70, 40, rect(0, 0, 70, 40, 0, across({ "#7DF5E8", 0, 0 }, { "#FFFFFF", .5, .9 }, { "#7DF5E8", 1, 0 }))) },
    node { "plane", pic = fleet.ship(150), anim = "float" }, node { "enemyParent", x = -640, y = -360 }, node { "cursor", pic = crosshair, size = 88, off = true },
    node { "attackEffect", off = true, run = fleet.moves { chongjibo = { scale = { 0, .2, 1, 4 }, alpha = { 0, 1, .7, 1, 1, 0 }, ease = "even" } },
      pic = picture(400, 400, circle(200, 200, 186, "none", edge("#7DF5E8", 22)) .. circle(200, 200, 186, "none", edge("#FFFFFF", 8))) },
    node { "touchPanel", w = 1560, h = 760, run = { TestClick = {} } } },
  panel { "hintPanel", w = 340, h = 340, y = -50, r = 48, color = "#4A3A9C", off = true, anim = "pop", node { "place", scale = 3.2 } },
}
