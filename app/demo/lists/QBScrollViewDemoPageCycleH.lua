return include "shelf" ("PageCycleH", "横向循环翻页 QBScrollViewPageCycleH", { across = true })
