return include "lobby" { run = { PKHomeMonthPanel = {} },
  panel { "btn_pho", w = 300, h = 96, r = 48, at = "top right", x = -180, y = -66, button = true, focus(300, 96, 48),
    node { "pho", x = -102, y = 2, avatar { "phoImg", size = 80, own = true } },
    label { "phoName", text = "小朋友", style = "head", font = 28, x = 40, y = 2 }, node { "Finger", x = 100, y = -60 } },
  finger { "finger", off = true } }
