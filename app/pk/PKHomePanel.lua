return include "lobby" { run = { PKHomePanel = {} },
  pill { "price", text = "每局30积分", w = 280, h = 52, y = -176, off = true } }
