-- Opens a unit: its name over the place where it happens.
return node { fill = true, run = { UnitTitlePanel = {} }, include "places",
  title_card { text = "欢乐动物园", place = "第1单元", art = "rocket" } }
