return include "shelf" ("GridV", "纵向网格 QBScrollViewGridV", { lines = 5 })
