return include "shelf" ("GridV", "纵向网格 QBScrollViewGridV", { lines = 5, w = 1144 })
