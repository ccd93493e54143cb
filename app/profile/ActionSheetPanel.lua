-- An empty sheet at the foot of the screen, which scripts fill.
return node { fill = true, says(), run = { ActionSheetPanel = {} }, shade {},
  panel { "sheet", at = "bottom", w = 900, h = 420, y = 170, r = 48,
    round_button { "closeBtn", icon = "close", size = 88, x = 430, y = 196 } } }
