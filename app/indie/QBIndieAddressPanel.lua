return include "notice" ("QBIndieAddressPanel", "赛季奖品", { w = 720, h = 440,
  node { "qr", y = 60, node { "img", pic = "package", size = 170 } },
  node { "desc", y = -100, label { "place", text = " ", style = "head", font = 32, y = 24 },
    label { "request", text = "得奖以后，奖品在排行榜的“我的奖品”里。", font = 24, y = -26 } } })
