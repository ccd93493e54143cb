return include "units25-30/oddrobots" { title = "机器人检查员", art = "robot", group = "tiGroup", countdown { "CountDownTime", scale = .85, x = -107, y = -132 },
  ribbon { "TimeOver", text = "时间到！", color = "orange", w = 360, off = true } }
