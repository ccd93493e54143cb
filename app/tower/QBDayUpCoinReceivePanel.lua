return include "sheet" { says "金币来啦，快收好！", w = 680, h = 480, title = "天天向上", anim = "pop", coin { size = 150, y = 90 },
  label { "CoinValue", text = " ", style = "head", font = 38, y = -40 },
  button { "ReceiveBtn", text = "领取", w = 280, y = -152 } }
