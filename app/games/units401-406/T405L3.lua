return include "units19-24/lights" { title = "点灯挑战", art = "light-bulb", countdown { "CountDownTime", off = true },
  node { "TimeOver", x = 120, y = -50, scale = 0, ribbon { text = "时间到！", w = 300 } } }
