-- A restorer's bench: a painted plate with gaps, and a board with three of its fragments. Each fragment is cut from the
-- plate's own picture, and lies turned back by its angle.
local guided = include "guided"
local solid = guided.solid

local outlines = {  -- about the middle of a gap; no two can be turned into each other
  "M0 -62 L60 46 L-60 46z", "M-48 -48 H48 V48 H-48z", "M-64 30 A64 64 0 0 1 64 30z", star_path(0, 4, 66, .5),
  "M-50 -52 H-6 V6 H52 V52 H-50z", "M0 54 C-92 -10 -40 -80 0 -30 C40 -80 92 -10 0 54z", "M-62 -20 H2 V-52 L64 0 L2 52 V20 H-62z",
}
local function ring(n, radius, draw)
  return times(n, function(i) return turn(i * 360 / n, 280, 280, draw(280, 280 - radius)) end)
end
local function painted(ground, ink, second, figure)
  return circle(280, 280, 278, ink) .. circle(280, 280, 264, ground) .. ring(36, 250, function(x, y) return circle(x, y, 6, ink) end)
    .. ring(12, 180, function(x, y) return oval(x, y, 26, 50, second) .. oval(x, y, 10, 28, ink) end)
    .. circle(280, 280, 108, ink) .. circle(280, 280, 98, ground) .. art(figure, 280, 280, 150)
end
local plates = {
  { painted("#FFFFFF", "#2F5FD0", "#A9CCFF", "fish"), angles = { 27, -76, 131, 60.364, -93 }, shapes = { 1, 2, 3, 4, 5 } },
  { painted("#FFF3D0", "#D9503A", "#FFC566", "peach"), angles = { -60, 65, -98, 50, -50, 60 }, shapes = { 6, 3, 5, 1, 7, 2 } },
  { painted("#E9FBEF", "#1F8F72", "#9FE0B4", "dragon"), angles = { -50, 20, -73, -50, -67, 72, -104 }, shapes = { 4, 7, 2, 6, 3, 5, 1 } },
}

local function gap_place(plate, k)
  local angle = 2 * math.pi * (k - 1) / #plate.angles
  return 186 * math.sin(angle), 186 * math.cos(angle)
end
local function fragment(plate, k)
  local x, y = gap_place(plate, k)
  local outline = outlines[plate.shapes[k]]
  return picture(140, 140, move(70, 70, '<clipPath id="cut"><path d="' .. outline .. '"/></clipPath>',
    group('clip-path="url(#cut)"', move(-280 - x, -280 + y, plate[1])), path(outline, "none", edge("#6B5A9E", 3))))
end
local function item(plate, number)
  return node { "pan_" .. number, x = -1200, off = true, node { pic = picture(560, 560, circle(280, 288, 280, "#5A2E3A", 'opacity=".3"') .. plate[1], { pad = 12 }) },
    node { "gaps", each(#plate.angles, function(k)
      local x, y = gap_place(plate, k)
      local outline = outlines[plate.shapes[k]]
      return node { tostring(k), x = x, y = y, size = 120, node { "a", pic = fragment(plate, k), off = true },
        node { "b", pic = picture(140, 140, move(70, 70, path(outline, "#6E4630"))),
          node { "light", off = true, run = guided.clips { shanshuo = { scale = { 0, 1, .5, 1.08, 1, 1 }, alpha = { 0, 1, .5, .82, 1, 1 } } },
            pic = picture(140, 140, move(70, 70, path(outline, "#FFE14A", edge("orange", 9))), { pad = 8 }) } } }
    end) } }
end
local function fragments(plate, number)
  return node { "suipians" .. number, each(plate.angles, function(angle, k)
    return node { tostring(k), size = 140, node { "turned", pic = fragment(plate, k), angle = -angle } }
  end) }
end

local bench = guided.backdrop(rect(0, -120, 1600, 960, 0, down("#EDC08A", "#DDA468")) .. times(7, function(i) return rect(0, i * 130 - 140, 1600, 4, 0, "#B5763C", 'opacity=".3"') end)
  .. group(drop(6, 6, .25), rect(344, 88, 650, 650, 60, "#F6E9D2")) .. rect(358, 102, 622, 622, 48, "none", 'stroke="#D98FA6" stroke-width="7" stroke-dasharray="22 14"')
  .. table.concat(each({ { 236, 200, "coral" }, { 290, 300, "sky" }, { 232, 394, "sun" } }, function(pot)  -- pots of paint, from above
    return group(clay { rim = 4, drop = 4 }, circle(pot[1], pot[2], 44, "#FFFFFF")) .. circle(pot[1], pot[2], 33, deep(pot[3], .15)) .. oval(pot[1] - 3, pot[2] + 3, 29, 28, pot[3]) end))
  .. art("paintbrush", 320, 190, 120) .. art("magnifying-glass-tilted-left", 1050, 640, 130) .. art("artist-palette", 1050, 190, 130))
local hollow = picture(190, 170, rect(0, 0, 190, 170, 30, "#5E4CB0"))
return guided.lesson {
  theme = "museum", friend = "pear", intro = "哪一块能补上发亮的缺口？拖过去！",
  remote = { ["哪一块能补上发亮的缺口？拖过去！"] = "哪一块能补上发亮的缺口？放过去！" },
  sounds = { T15L5WupingChuxian = "EffectWhoosh", T15L5SuipianChuxian = "EffectPop", T15L5WupingFei = "EffectCardFly",
    T15L5SuipianXiaoshi = "EffectDrop", T15L5WupingTuichu = "EffectWhoosh" },
  bench, mascot { friend = "pear", size = 170, x = -540, y = -260 },
  node { x = -130, y = -56, each(plates, item) },
  node { "datiban", x = 950, y = -56, pic = solid(230, 580, rect(0, 0, 230, 580, 40, "#A08CF0")), each(3, function(i)
    return node { "datiban" .. i, y = (2 - i) * 186, pic = hollow, button = true, focus(190, 170, 30), node { "picture" } }
  end) },
  node { off = true, each(plates, fragments) },
  node { "copies", run = { FlyingCopy = {} } }, node { "drags", run = { DraggedCopy = { lifts = true } } },
}
