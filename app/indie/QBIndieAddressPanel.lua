return include "notice" ("QBIndieAddressPanel", "收件地址", { w = 720, h = 440,
  node { "qr", y = 60, node { "img", pic = "package", size = 170 } },
  node { "desc", y = -100, label { "place", text = " ", style = "head", font = 32, y = 24 },
    label { "request", text = "请及时填写收件地址，以便获奖时接收奖品！", font = 24, y = -26 } } })
