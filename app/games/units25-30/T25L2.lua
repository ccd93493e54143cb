return include "oddrobots" { group = "Ti", pill { "infoText", text = "0/3", w = 130, h = 56, at = "top right", x = -91, y = -136 } }
