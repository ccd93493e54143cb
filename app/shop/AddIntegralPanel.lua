-- Vouchers for points.
return dialog { says(), "AddIntegralPanel", title = "兑换聪明果", w = 760, h = 560, close = true, run = { AddIntegralPanel = {} },
  label { "txt_dianquan", text = "点券数量：0", style = "note", font = 28, y = 196 },
  node { pic = "gem-stone", size = 96, x = -150, y = 122 },
  label { "txt_integral", text = " ", style = "head", align = "left", wrap = 340, x = 84, y = 122 },
  round_button { "btn_less", icon = "minus", color = "sky", x = -170, y = 18 },
  panel { w = 190, h = 88, r = 28, color = "cloud", y = 18, label { "txt_virtualCoin", text = "1", style = "head" } },
  round_button { "btn_more", icon = "plus", color = "sky", x = 170, y = 18 },
  label { "txt_virtualCoin_all", text = "合计：1点券", y = -62 },
  button { "btn_buy", text = "兑换", color = "leaf", h = 88, y = -158 },
  label { "txt_info", text = " ", style = "note", font = 24, y = -246 } }
