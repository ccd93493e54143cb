return include "notice" ("QBIndieListRulePanel", "乐园说明", {
  run = { WebPageColumnMap = { columnCode = "QB_Indie_Rank_Column", filterKey = "text", filterValue = "QBIndieListRulePanel" } },
  node { pic = friend("orange", 220, { mood = "happy", arms = "point" }), x = -340, y = -40 },
  node { "texts", x = 110, y = -20, label { "rule", text = " ", font = 30, align = "left", w = 630, h = 400, wrap = 630 } },
  node { "images", x = 0 }, node { "switches", x = 0 } })
