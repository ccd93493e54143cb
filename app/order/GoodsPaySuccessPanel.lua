-- Goods were paid for.
local function result(name, text_name, word, remark, off, spoken)
  return node { name, off = off, spoken, node { pic = word, size = 150, y = 100, anim = "pop" },
    label { text_name, text = "恭喜获得", style = "head", font = 38, y = -12 },
    label { text = remark, style = "note", font = 28, y = -66 } }
end

return backdrop("party", { run = { GoodsPaySuccessPanel = {} }, confetti { clear = 420 },
  panel { "sheet", w = 720, h = 480, r = 48, y = -40,
    ribbon { text = "支付成功", w = 400, y = 240 },
    result("realGoods", "realnameText", "package", "包裹很快就会寄出"),
    result("virtGoods", "virtnameText", "wrapped-gift", "兑换码在商城的订单里", true),
    result("triedGoods", "triedNameText", "package", "只是试一试，东西不会寄来，积分也没有少", true,
      says "试买成功！东西不会寄来，积分也没有少！"),
    button { "closeBtn", text = "完成", w = 260, color = "leaf", x = 152, y = -158 },
    button { "seeOrderBtn", text = "查看订单", w = 260, color = "white", x = -152, y = -158 } },
  node { pic = friend("orange", 240, { mood = "happy", arms = "up" }), x = -500, y = -186, anim = "hop" } })
