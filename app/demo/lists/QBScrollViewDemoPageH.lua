return include "shelf" ("PageH", "横向翻页 QBScrollViewPageH", { across = true })
