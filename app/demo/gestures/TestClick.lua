return include "gesture" { title = "点击 testClick", how = "点在哪里，就记下哪里",
  thing = panel { "pad", w = 300, h = 160, x = 100, y = -30, scale = 2, color = "sun", run = { testClick = { canvas = ref "Canvas" } } } }
