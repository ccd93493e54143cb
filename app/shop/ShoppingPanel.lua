-- The shop: purses and counters above, the tabs at the left, their goods on one sheet.
local shop = include "shopParts"

local function caption(tint, edge)
  return label { "Text", text = "专区", style = "head", font = 30, y = -36, color = tint, edge = edge }
end
local tab = panel { "tabItemPrefab", w = 196, h = 130, r = 34, button = true, off = true, focus(196, 126, 34),
  caption("ink", false),
  panel { "selected", w = 196, h = 130, r = 34, color = "orange", off = true, caption("white", { 4, deep("orange", .5) }) },
  each({ "books", "magic-wand", "crown", "teddy-bear" }, function(word, zone)
    return node { "sign" .. zone, pic = word, size = 68, y = 22, off = true }
  end) }

return backdrop("candy", { says "看看想要什么？点一点！", solid = true,
  run = { ShoppingPanel = { closeBtn = ref "btnBack", jifenText = ref "jifen/text", jinbi = ref "jinbi/text",
    coursePanel = ref "CoursePanel", propPanel = ref "PropPanel", vipPanel = ref "VipPanel", toyPanel = ref "ToyPanel" } },
  node { "TopPanel", fill = true,
    node { "left", at = "top left", x = 72, y = -62, round_button { "btnBack", icon = "back" },
      shop.purse { "jifen", w = 170, x = 152, sign = shop.points { size = 50 } },
      shop.purse { "jinbi", w = 204, x = 355, sign = coin { size = 52 } } },
    node { "head", at = "top", y = -62, pill { id = "unLockMsg", text = "欢迎光临", w = 370, h = 84, font = 24, x = 106 },
      shop.tool { "btnShuoMing", art = "light-bulb", text = "说明", x = 368 },
      shop.tool { "btnDingDan", art = "package", text = "订单", x = 468 },
      shop.tool { "btnMail", art = "envelope", text = "明细", x = 568, shop.dot "dot" } } },
  node { "left_b", at = "top left", x = 72, y = -62 },
  node { "Content", y = -56,
    node { "tabBg", x = -518,
      node { "btnPanel", w = 196, h = 576, run = { TabPanel = {}, Column = { gap = 18, along = 0 } }, tab } },
    panel { w = 1016, h = 580, r = 44, x = 108, node { y = 2, include "shopTabs" }, node { "noMenu", shop.notice {} } } },
  shop.welcome() })
