return include "shelf" ("GridH", "横向网格 QBScrollViewGridH", { across = true, lines = 2 })
