-- The code to scan, and beside it what happens next.
return node { fill = true, run = { QRPayPanel = {} }, shade {},
  panel { "sheet", w = 940, h = 500, r = 48, y = -24,
    plate { text = "微信扫码付款", w = 440, color = "sky", y = 248 },
    round_button { "closeBtn", icon = "close", size = 88, x = 458, y = 238 },
    panel { w = 380, h = 384, r = 34, color = "white", x = -234, y = -18,
      node { "qrImage", size = 340, y = 2, run = { QRPicture = {} } } },
    label { "goodsName", text = "商品", style = "head", font = 38, wrap = 420, x = 214, y = 116 },
    label { "state", text = "请用手机微信扫一扫\n付款后这里会自动继续", font = 30, wrap = 420, x = 214, y = 20 },
    button { "scanBtn", text = "本机模拟扫码", w = 340, h = 92, font = 32, color = "leaf", x = 214, y = -108 },
    label { text = "模拟付款，不会真的扣款", style = "note", font = 24, x = 214, y = -186 } } }
