-- Lamps on a slab in the mine. A figure is its points, and one of the strokes that draw it.
local puppet, treasure = include "puppets", include "treasure"

local function ring(corners, r)
  return each(corners, function(i)
    local angle = (i - 1) * 2 * math.pi / corners
    return { math.sin(angle) * r * 1.15, math.cos(angle) * r - corners % 2 * 18 }
  end)
end
local guide = { { { -220, 140 }, { 220, 140 }, { 0, 0 }, { -220, -140 }, { 220, -140 } }, { 3, 2, 5, 3, 1, 4, 3 } }
local figures = {
  { { { { -140, -180 }, { 140, -180 }, { 140, 40 }, { -140, 40 }, { 0, 186 } }, { 3, 4, 1, 2, 3, 5, 4 } },
    { { { -180, -150 }, { 180, -150 }, { 180, 150 }, { -180, 150 } }, { 1, 2, 3, 4, 1, 3 } },
    { ring(5, 204), { 1, 3, 5, 2, 4, 1 } } },
  { { { { -150, -180 }, { 150, -180 }, { 150, 50 }, { -150, 50 }, { 0, 190 } }, { 1, 2, 3, 4, 1, 3, 5, 4, 2 } },
    { { { -276, 0 }, { -90, 160 }, { -90, -160 }, { 110, 0 }, { 270, 130 }, { 270, -130 } }, { 2, 1, 3, 2, 4, 5, 6, 4, 3 } },
    { { { 0, 184 }, { -240, -176 }, { 240, -176 }, { -120, 4 }, { 120, 4 }, { 0, -176 } }, { 1, 4, 2, 6, 4, 5, 6, 3, 5, 1 } } },
  { { ring(5, 204), { 1, 2, 3, 4, 5, 1, 3, 5, 2, 4, 1 } },
    { { { -260, -176 }, { 0, -176 }, { 260, -176 }, { -260, 36 }, { 0, 36 }, { 260, 36 }, { -130, 184 }, { 130, 184 } },
      { 5, 4, 1, 2, 4, 7, 5, 2, 3, 6, 5, 8, 6 } },
    { ring(6, 194), { 1, 2, 3, 4, 5, 6, 1, 3, 5, 1, 4 } } },
}

local slab = picture(700, 530, rect(0, 8, 700, 522, 56, "#4A3A8C", drop(10, 10, .3)) .. rect(0, 0, 700, 520, 56, down("#8C7CCB", "#6E5CB4"))
  .. rect(16, 16, 668, 488, 42, glow("#41307F", "#2E2266")), { pad = 26 })
local function figure(given, name)
  local points, route = given[1], given[2]
  return node { name or "figure", pic = slab, node { "line" },
    run = { T31L1Level = { lineList = each(#route - 1, function(i) return { route[i], route[i + 1] } end),
      unlightLineTemplate = ref "unlit", lightLineTemplate = ref "lit" } },
    each(points, function(at, i) return node { "pointPos" .. i, x = at[1], y = at[2] } end) }
end

local function lamp(c)
  return node { "point", size = 96, button = true, pic = picture(96, 96, circle(48, 48, 27, ball(light(c, .5), c, deep(c, .2)), edge("white", 4))),
    node { "throughImg", off = true, pic = picture(110, 110, circle(55, 55, 55, glow({ "#FFE766", .4, .9 }, { "#FFE766", 1, 0 }))
      .. circle(55, 55, 27, ball("white", "#FFE14A"), edge("white", 4))) },
    node { "select", off = true, anim = "pulse", pic = picture(72, 72, path(star_path(36, 38, 31), "orange", edge("white", 5))) },
    focus(70, 70, 35) }
end
local function line(name, c, width) return node { name, run = { Shape = { color = c, width = width, closed = false } } } end

return lesson {
  theme = "night", intro = "手指不离开，把线都走一遍！", friend = "pear",
  remote = { ["手指不离开，把线都走一遍！"] = "选一盏盏灯，把线都走一遍！" },
  voices = { T31L1Guide = "看，每条线只{zhi3}走一次！", T31L1OtherStart = "走不通啦，换个起点吧！" },
  sounds = { T31L1PressPoint = "EffectPop", T31L1Line = "EffectDiu" },
  treasure.cave(),
  node { "templates", off = true, line("unlit", "#9486D6", 14), line("lit", "#FFE14A", 18), figure(guide, "guideLevelTemplate"),
    node { "pointTemplate", each({ "sky", "teal", "pink" }, lamp) },
    each(figures, function(level, i) return node { "level" .. i .. "Template", each(level, function(one) return figure(one) end) } end) },
  puppet { "kuanggong", kind = "miner", size = 250, x = -490, y = -190 },
  node { "levelParent", y = -46 },
  node { "starLine", y = -46, off = true, run = { Shape = { color = "#FFF6B8", width = 12, closed = false } },
    node { "star", pic = "glowing-star", size = 64 } },
  node { "lizi", y = -46, off = true, run = { Particles = { kind = 0, count = 40 } } },
  button { "BtnPre", icon = "undo", text = "退一步", color = "sky", w = 230, x = 496, y = 10, off = true },
  button { "BtnReset", icon = "again", text = "重来", w = 230, x = 496, y = -120, off = true },
}
