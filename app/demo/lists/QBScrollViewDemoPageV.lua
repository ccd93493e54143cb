return include "shelf" ("PageV", "纵向翻页 QBScrollViewPageV", {})
