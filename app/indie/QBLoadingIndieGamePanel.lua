return node { fill = true, run = { QBLoadingIndieGamePanel = {} }, game_host { "host" },
  round_button { "CloseBtn", icon = "back", at = "top left", x = 72, y = -64 } }
