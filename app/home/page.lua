-- page(number): a page of the map: its land, the road, and six islands, each a unit.
local lands, units = include "lands", dofile("assets/tables/units.lua")
local places = { { -500, -144 }, { -325, 92 }, { -150, -144 }, { 25, 92 }, { 200, -144 }, { 385, 92 } }
local shore = curve { 116, 52, 176, 58, 218, 92, 214, 132, 160, 158, 100, 162, 40, 148, 14, 112, 26, 74, 66, 54 }

local function island(unit, c)
  local figure, plant, green = table.unpack(unit, 3, 5)
  local foam = group('opacity=".5"', move(-6, 26, group('transform="scale(1.055 1.0)"', path(shore, c[1], blur(4)))))
  local cliff = group(drop(8, 7, .22, "#0E5FA8"), move(0, 20, path(shore, c[2])), move(0, 8, path(shore, c[3])))
  local sand = group(clay { rim = 5, dark = .2 }, path(shore, down(c[4], c[5])))
  local grass = group(clay { rim = 6, dark = .25, bright = .7 },
    group('transform="translate(17 9) scale(.855 .86)"', path(shore, down(light(green, .25), green))))
  return picture(232, 190, foam .. cliff .. sand .. grass
    .. oval(118, 126, 52, 12, deep(green, .5), 'opacity=".22" ' .. blur(3))
    .. art(plant, 186, 62, 66) .. art(figure, 108, 68, 124), { pad = 22 })
end
local ring = picture(232, 190, path(shore, "none", 'stroke="#FFE14A" stroke-width="66" opacity=".6" ' .. blur(8))
  .. move(0, 12, path(shore, "#FFD91F", 'stroke="#3D2C6B" stroke-width="56"')
    .. path(shore, "#FFD91F", 'stroke="#FFD91F" stroke-width="46"')), { pad = 50 })
local shine = picture(330, 190, oval(165, 95, 165, 95, glow({ "#FFF6B0", 0, .9 }, { "#FFF6B0", .6, .5 }, { "#FFF6B0", 1, 0 })))
local tag = picture(84, 40, rect(0, 0, 84, 40, 20, down("#E8456B", "#C91F4A"), drop(4, 4, .3)))

-- What lives on a page moves for a moment and rests: the child can think, and the tablet too.
local function now_and_then(clips)
  for _, clip in pairs(clips) do clip.loop = true end
  return { Anim = { clips = clips } }
end

local function unit_button(unit, land)
  local place = places[(unit - 1) % 6 + 1]
  return node { "BtnLevel" .. unit, x = place[1], y = place[2], w = 232, h = 190, button = true,
    node { "focus", off = true, y = 4, pic = ring },
    node { "btn_s", pic = shine, y = 6 },
    node { "btnImage", pic = island(units[unit], land[2]),
      node { "Stars", y = 99, stars { "Stars", size = 46, arch = 9 } },
      node { "flag", pic = "triangular-flag", size = 84, x = -78, y = 66, anim = "sway", run = now_and_then {
        sway = { turn = { 0, 0, .7, 5, 2.1, -5, 2.8, 0, 19, 0 } } } },
      node { "freeTag", pic = tag, x = 84, y = 56, label { text = "免费", style = "button", font = 24, edge = false } } },
    panel { "soon", w = 132, h = 42, r = 21, y = 110, color = "cloud", label { text = "敬请期待", font = 25, y = 2 } },
    panel { "plate", w = 206, h = 52, r = 26, y = -90,
      node { "here", off = true, panel { w = 206, h = 52, r = 26, color = "sun" } },
      node { x = -80, pic = dot_picture(46, "#2463B8"), label { text = tostring(unit), style = "button", font = 30, edge = false } },
      label { "name", text = units[unit][1], style = "head", font = 27, x = 20 } } }
end

local function road()  -- the way from island to island
  local stones = {}
  for i = 1, 5 do
    local a, b = places[i], places[i + 1]
    for k = 1, 7 do
      local x, y = a[1] + (b[1] - a[1]) * k / 8, a[2] + (b[2] - a[2]) * k / 8 - 20
      stones[#stones + 1] = node { x = x, y = y, pic = dot_picture(14, "#FFFFFF"), alpha = .85 }
    end
  end
  return stones
end
return function(number)
  local land = lands[number]
  return node { pic = land[1], node { "islands", w = 1280, h = 720, road(),
    node { "neighbour", pic = land[3], size = 92, x = -330, y = -222, anim = "float", run = now_and_then {
      float = { y = { 0, 0, 6, 0, 6.9, 12, 7.8, 0, 8.7, 12, 9.6, 0, 26, 0 } } } },
    each(6, function(i) return unit_button(number * 6 - 6 + i, land) end) } }
end
