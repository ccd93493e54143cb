-- One good: its pictures at the left, one below the other; its words and the way to buy it at the right.
local shop = include "shopParts"

local pictures = scroll { "pictures", w = 560, h = 524, x = -286, y = -50, shop.holder { "giftImg", size = 340 } }
pictures[1].run = { Column = { fit = true, gap = 20, top = 12, bottom = 8 } }

return shop.page { says(), title = "商品详情", run = { GiftDetailsPanel = { srollViewContent = ref "pictures/content" } },
  node { "details", off = true, pictures,
    shop.line { "giftName", text = "商品", style = "head", font = 48, left = 40, wrap = 510, y = 172 },
    shop.line { "description", text = "说明", font = 30, left = 40, wrap = 510, y = 100 },
    shop.line { "price", text = "0元", style = "head", font = 60, color = deep("coral", .25), left = 40, wrap = 510, y = 22 },
    shop.points { size = 44, x = 62, y = -48 },
    shop.line { "integral", text = "积分", font = 30, left = 94, wrap = 456, y = -48 },
    panel { "rehearsal", w = 530, h = 88, r = 30, color = light("sun", .6), x = 300, y = -124, off = true,
      says "这里只是试一试，东西不会寄来，积分也不会少！", label { text = "这里只是试一试：\n东西不会寄来，积分也不会少", style = "head", font = 27 } },
    button { "buyBtn", text = "去购买", w = 360, h = 104, x = 220, y = -232 } },
  shop.holder { "good_img_item", w = 520, h = 260, off = true }, shop.to_top(520),
  shop.notice { text = "这件商品暂时不能购买", y = -50 } }
