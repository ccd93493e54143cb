return include "rules" ("SeasonRulePanel", "赛季说明", "backBtn")
