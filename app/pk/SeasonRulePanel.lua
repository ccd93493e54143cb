return include "rules" ("SeasonRulePanel", "赛季说明", "backBtn", "对战赢得越多，排名就越高！")
