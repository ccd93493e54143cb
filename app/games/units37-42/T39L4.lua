-- A lawn in the valley with a broken path. The duck rolls a stone along it, to break the wall at its end.
local puppet, burst = include "puppets", include "burst"
local cell, columns, rows = 104, 9, 4

-- The row in which it starts, then its steps. A small letter steps onto a gap.
local paths = {
  { 1, "RrRRdRRRR" }, { 2, "RRrRUuRRRR" }, { 0, "RrRDDdRRRUrR" }, { 3, "RRUuURRrDDrRR" }, { 0, "RrDDdRRUuURRrDR" },
  { 2, "RuURrRDdDRRrUUR" }, { 3, "RUuURrDdDRRUUuRrR" }, { 0, "RrDDdRrUuURrDDdRR" }, { 1, "RDdRrUuURrDdDRrUuR" },
  { 3, "RuUuRrDDdRrUuURrDdR" },
}

local ways = { R = { 1, 0, "L" }, L = { -1, 0, "R" }, U = { 0, -1, "D" }, D = { 0, 1, "U" } }
local shapes = { "LR", "DU", "DL", "DR", "LU", "RU" }  -- the sides that a piece joins
local ends = { L = "0 52", R = "104 52", U = "52 0", D = "52 104" }

local function tile(sides, more)
  local d = ("M%s Q52 52 %s"):format(ends[sides:sub(1, 1)], ends[sides:sub(2, 2)] or "52 52")
  local function band(c, width) return path(d, "none", ('stroke="%s" stroke-width="%g"'):format(c, width)) end
  return picture(cell, cell, rect(1, 1, cell - 2, cell - 2, 12, "#7CCB62") .. band("#B07A42", 60) .. band("#F3CF92", 50) .. band("#FFE9BC", 34) .. (more or ""))
end
local pieces = each(shapes, function(sides) return tile(sides) end)
local blank = picture(cell, cell, rect(3, 3, cell - 6, cell - 6, 14, "#FFFDF8", edge("#FF8F3A", 5) .. ' stroke-dasharray="14 9"')
  .. icon("plus", 52, 52, 44, "#FFB877", 8))
local frame = picture(cell, cell, rect(0, 0, cell, cell, 14, "none", edge("#E8305A", 10)), { pad = 6 })
local start = circle(52, 52, 36, "#A9713C") .. circle(52, 52, 30, "#FFE6B0") .. icon("play", 52, 52, 40, "orange")

local function map(plan, layer)
  local column, row, steps, cells = 0, plan[1], plan[2], {}
  for i = 0, #steps do
    local came, goes = ways[steps:sub(i, i):upper()], steps:sub(i + 1, i + 1):upper()
    if i > 0 then column, row = column + came[1], row + came[2] end
    assert(column < columns and row >= 0 and row < rows, "path " .. layer .. " leaves the lawn")
    local here = { x = (column - (columns - 1) / 2) * cell, y = ((rows - 1) / 2 - row) * cell }
    if i == 0 then
      here.name, here.pic = "start", tile(goes, start)
    elseif goes == "" then
      here.name, here.pic = "end", tile(came[3], art("brick", 54, 52, 88))
    else
      local sides = came[3] < goes and came[3] .. goes or goes .. came[3]
      local shape
      for number, known_sides in ipairs(shapes) do shape = known_sides == sides and number or shape end
      if steps:sub(i, i):match("%l") then
        here.name, here.pic, here.button = "an" .. shape, blank, true
        here[1], here[2] = node { "select", pic = frame, off = true }, focus(cell - 10, cell - 10, 12)
      else
        here.name, here.pic = "lu" .. shape, pieces[shape]
      end
    end
    cells[i + 1] = here
  end
  return node { "map" .. layer, off = layer > 1 or nil, node { "lu", y = 0, cells } }
end

local lawn = picture(columns * cell + 32, rows * cell + 32, rect(0, 0, columns * cell + 32, rows * cell + 32, 34, "#A2DF80", clay { rim = 6, drop = 6 })
  .. times(columns * rows, function(i)  -- each cell with its tuft or flower
    local x, y = 16 + (i - 1) % columns * cell, 16 + (i - 1) // columns * cell
    local tx, ty = x + 26 + i * 37 % 52, y + 40 + i * 23 % 40
    return ((i + (i - 1) // columns) % 2 == 0 and rect(x, y, cell, cell, 0, "#93D670") or "")
      .. (i % 5 == 2 and art(i % 2 == 0 and "blossom" or "tulip", tx, ty, 34) or grass(tx, ty, 26, "#6FC05A"))
  end), { pad = 20 })

-- The duck stands on it, beside the start.
local ledge = picture(172, 64, path("M150 20 L172 20 V64z", deep("wood", .2)) .. rect(0, 4, 172, 22, 11, "wood", clay { rim = 5, drop = 4 }), { pad = 12 })

return include "layers" (lesson {
  theme = "forest", intro = "把小路补好！", ask = "点空格子，选一块能接上的路！",
  voices = { T39L4Guide1 = "选空格子，按确定键！", T39L4Guide3 = "点一下空格子！", T39L4Guide2 = "选中能接上的路，按确定键！",
    T39L4Guide4 = "点能接上的路！" },
  sounds = { T39L4roll = "EffectMove3", T39L4Explode = "EffectBurst", T39L4Lock = "EffectCrash" },
  fields = { answerImg = pieces, bgImg = blank },
  node { "levelParent", x = 70, y = 18, pic = lawn, node { "leves", y = 0, each(paths, map) },
    node { "hole", off = true, pic = picture(cell, cell, rect(1, 1, cell - 2, cell - 2, 12, "#7CCB62") .. circle(52, 52, 46, "#B07A42")
      .. circle(52, 54, 38, "#4A2A5E") .. art("gem-stone", 52, 54, 56)), anim = "pop" },
    node { "stone", off = true, pic = picture(64, 64, circle(32, 32, 30, ball("#E4E0F2", "#8C86AE"), edge("#6B6590", 3))
      .. circle(22, 24, 6, "#7E789F") .. circle(42, 38, 8, "#7E789F") .. circle(26, 46, 4, "#7E789F")) },
    node { "bomb_TX", off = true, pic = burst(90), anim = "pop" },
    node { "dadui_TX", off = true, run = { Particles = { kind = 1, count = 30 } } },
    node { "ledge", x = -566, pic = ledge },
    puppet { "yunyun_spine", kind = "duck", size = 200, x = -570,
      clips = { animation = { x = { 0, 0, .3, -14, .5, 50, .9, 0 }, armR = { 0, 0, .3, 40, .5, 120, .9, 0 } } } } },
  node { "panelBg", fill = true, solid = true, off = true },
  panel { "panel", w = 720, h = 140, r = 36, x = 70, y = -282, off = true, solid = true, anim = "fade",
    node { "item", pic = blank, off = true, button = true, focus(cell, cell, 12) }, node { "content", x = -276, y = 3 },
    round_button { "refresh", icon = "again", color = "sky", size = 100, x = 280, y = 2 } },
})
