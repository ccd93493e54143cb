return include "rules" ("PKRulePanel", "对战规则", "btn_confirm")
