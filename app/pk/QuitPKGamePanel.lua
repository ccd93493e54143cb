-- Leaving a battle: the friend would like to go on.
return node { fill = true, run = { QuitPKGamePanel = {} }, shade {},
  panel { "sheet", w = 680, h = 400, r = 48,
    node { pic = friend("blueberry", 200, { mood = "sad", arms = "hold", ground = false }), y = 226 },
    label { text = "要离开比赛吗？", style = "head", font = 46, y = 68 },
    label { text = "现在离开算输，会扣启明值哦！", y = 0 },
    button { "btn_confirm", text = "离开", w = 260, x = -152, y = -116, color = "white" },
    button { "btn_cancel", text = "继续比", w = 260, x = 152, y = -116, color = "leaf" } } }
