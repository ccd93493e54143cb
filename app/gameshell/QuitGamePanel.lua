-- Leaving a game: the friend would like to go on.
return quit_panel("QuitGamePanel", { friend = "strawberry", title = "要离开游戏吗？", text = "现在离开，这一关就没有星星啦！" })
