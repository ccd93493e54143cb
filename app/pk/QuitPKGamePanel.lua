-- Leaving a battle: the friend would like to go on.
return quit_panel("QuitPKGamePanel", { friend = "blueberry", title = "要离开比赛吗？",
  text = "现在离开，这一局就算输哦！", stay = "继续比" })
