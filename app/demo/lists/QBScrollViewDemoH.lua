return include "shelf" ("H", "横向列表 QBScrollViewH", { across = true })
