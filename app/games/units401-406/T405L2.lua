return include "units31-36/dance" { title = "跳舞大王", art = "mirror-ball",
  pill { "CountDownTime", text = "03:00", art = "alarm-clock", w = 190, h = 56, font = 32, at = "top right", x = -121, y = -136, off = true },
  ribbon { "TimeOver", text = "时间到！", w = 300, scale = 0 } }
