-- Goods that were bought, a row each.
local parts = include "orderParts"
local line, parcel = parts.line, stored("package", 140)

return parts.page { title = "商品订单", run = { GiftOrderPanel = { noPicture = parcel } },
  parts.list { "rows", w = 1160, h = 510, y = -54, off = true,
    panel { "orderItem", w = 1060, h = 180, r = 34, color = "cloud", button = true, focus(1060, 180, 34),
      node { "giftImg", pic = parcel, x = -436, y = 2 },
      line { "name", text = "商品", style = "head", font = 32, left = -340, wrap = 420, y = 50 },
      line { "des", text = "说明", style = "note", left = -340, wrap = 420, y = 4 },
      line { text = "订单号", style = "note", font = 24, left = -340, wrap = 90, y = -46 },
      line { "orderId", text = "0", style = "note", font = 24, left = -254, wrap = 330, y = -46 },
      line { "actualyPayText", text = "实付金额:0元", style = "head", font = 32, color = deep("coral", .3), left = 110, wrap = 400, y = 50 },
      line { "price", text = "原价：￥0元", style = "note", left = 110, wrap = 190, y = 4 },
      line { "payCoin", text = "(-0积分)", style = "note", left = 310, wrap = 220, y = 4 },
      line { "code", text = "兑换码:0", font = 26, left = 110, wrap = 400, y = -46 } } },
  parts.notice { "nobuyText", text = "还没有买过商品", retry = true, y = -40, off = true } }
