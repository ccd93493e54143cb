-- Opens a unit: its name over the place where it happens.
local figures = each(dofile("assets/tables/units.lua"), function(unit) return unit[3] end)
return node { fill = true, run = { UnitTitlePanel = { figures = pictures(figures, 310) } }, include "places",
  title_card { text = "欢乐动物园", place = "第1单元", art = "lion" } }
