return include "shelf" ("PageCycleV", "纵向循环翻页 QBScrollViewPageCycleV", {})
