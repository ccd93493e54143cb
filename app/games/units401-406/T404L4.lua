return include "units31-36/starcannon" { title = "星星大炮", art = "glowing-star", countdown { "TimeCountDown", minutes = false },
  ribbon { "TimeCountDownImg", text = "时间到！", w = 300, x = 86, scale = 0 } }
