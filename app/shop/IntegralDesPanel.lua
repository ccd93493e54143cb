-- How points are earned and spent. The headings take the focus, so that a remote can scroll.
local shop = include "shopParts"

local rules = scroll { "rules", w = 1140, h = 520, y = -52 }
rules[1].run = { Column = { fit = true, gap = 8, top = 16, bottom = 16 } }

return shop.page { says(), title = "积分说明", run = { IntegralDesPanel = { contentView = ref "rules/content" } }, rules,
  node { "integralDes_tag", w = 1020, h = 72, touch = 88, button = true, off = true, focus(1020, 60, 30),
    shop.points { size = 44, x = -484 },
    shop.line { "txt_tag", text = "标题", style = "head", font = 34, left = -450, wrap = 900 } },
  label { "integralDes_des", text = "说明", font = 30, align = "left", w = 1020, wrap = 1020, off = true },
  shop.notice { text = "说明没有加载出来", y = -50 } }
