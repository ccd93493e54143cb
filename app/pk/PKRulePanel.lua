return include "rules" ("PKRulePanel", "对战规则", "btn_confirm", "答对一题就往上爬一级，先到山顶就赢啦！")
