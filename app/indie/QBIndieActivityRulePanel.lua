return include "notice" ("QBIndieActivityRulePanel", "活动规则", {
  node { "RuleImage", size = 220, x = -330, y = -20, run = { Picture = { keepShape = true } } },
  label { "rule", text = " ", font = 30, align = "left", w = 610, h = 400, wrap = 610, x = 116, y = -20 } })
