return include "shelf" ("V", "纵向列表 QBScrollViewV", {})
