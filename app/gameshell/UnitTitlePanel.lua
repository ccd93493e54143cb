-- Opens a unit: its name over the place where it happens.
local places = include "places"
return node { fill = true, run = { UnitTitlePanel = { places = each(42, places.of) } }, places.pictures(),
  title_card { text = "欢乐动物园", place = "第1单元", art = "rocket" } }
