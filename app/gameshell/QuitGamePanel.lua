-- Leaving a game: the friend would like to go on.
return node { fill = true, run = { QuitGamePanel = {} }, shade {},
  panel { "sheet", w = 680, h = 400, r = 48,
    node { "friend", pic = friend("strawberry", 200, { mood = "sad", arms = "hold", ground = false }), y = 226 },
    label { "title", text = "要离开游戏吗？", style = "head", font = 46, y = 68 },
    label { "msg", text = "现在离开，就没有星星啦！", font = 32, y = 0 },
    button { "btn_confirm", text = "离开", w = 260, x = -152, y = -116, color = "white" },
    button { "btn_cancel", text = "继续玩", w = 260, x = 152, y = -116, color = "leaf" } } }
