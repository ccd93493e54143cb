return include "shelf" ("CycleH", "横向循环 QBScrollViewCycleH", { across = true })
