return include "shelf" ("CycleV", "纵向循环 QBScrollViewCycleV", {})
