return include "units25-30/shooter" { title = "飞碟大作战", art = "flying-saucer",
  pill { "Tips", id = "gameTime", text = "30 s", art = "alarm-clock", w = 170, h = 56, font = 32, at = "top right", x = -111, y = -136 } }
