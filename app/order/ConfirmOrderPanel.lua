-- From top to bottom: the goods, where they go, the points, what is left to pay.
local parts = include "orderParts"
local line = parts.line

local function points(name, on)  -- two buttons that look like the two states of one switch
  local switch = toggle { name, on = on, x = 480, y = -148, off = not on or nil }
  switch.run = nil
  return switch
end

return parts.page { title = "确认订单", run = { ConfirmOrderPanel = {} }, over = { parts.cover "cover" },
  node { "form",
    node { "giftImg", pic = stored("package", 140), x = -476, y = 134 },
    line { "giftName", text = "商品", style = "head", font = 38, left = -380, wrap = 660, y = 162 },
    line { "description", text = " ", style = "note", font = 28, left = -380, wrap = 660, y = 108 },
    label { "price", text = " ", style = "head", font = 40, align = "right", w = 240, x = 426, y = 134 },
    panel { w = 1104, h = 132, r = 34, color = "cloud", y = -22,
      button { "addAdressBtn", text = "添加收货地址", icon = "plus", w = 380, h = 88, font = 32, color = "sky", y = 2, off = true },
      label { "rehearsal", text = "只是试一试，不用写地址。\n东西不会寄来，积分也不会少。", style = "head", font = 30, off = true },
      node { "addressTrans", off = true,
        line { "realNameText", text = "收件人:", font = 28, left = -520, wrap = 420, y = 36 },
        line { "phoneText", text = "手机号码:", font = 28, left = -80, wrap = 400, y = 36 },
        line { "addressText", text = "收件地址:", style = "note", font = 24, left = -520, wrap = 870, y = -18 },
        button { "reviseBtn", text = "修改", w = 160, h = 88, font = 30, color = "white", x = 452, y = 2 } } },
    line { "dikouText", text = "积分抵扣：", font = 28, left = -546, wrap = 600, y = -148 },
    label { "currentCoin", text = " ", style = "note", align = "right", w = 360, x = 220, y = -148 },
    points("openCoinBtn", true), points("closeCoinBtn", false),
    line { "actualyPayNumText", text = " ", style = "head", font = 42, color = deep("coral", .25), left = -546, wrap = 480, y = -258 },
    button { "channelBtn", text = "扫码或其他方式", w = 300, h = 92, font = 30, color = "white", x = 106, y = -258 },
    button { "orderBtn", text = "提交订单", w = 270, h = 92, x = 418, y = -258 } } }
