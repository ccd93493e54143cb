return include "units19-24/runner" { title = "小兔快跑", art = "rabbit", jump = 1.5,
  pill { "gameTime", text = "25 s", art = "alarm-clock", w = 190, h = 56, at = "top right", x = -121, y = -136 } }
