-- A unit of the challenge is done.
return node { fill = true, says "挑战成功，真棒！", run = { DayTaskFinishPanel = {} }, shade {},
  node { anim = "pop", panel { "sheet", w = 720, h = 400, r = 48, y = -20 },
    ribbon { text = "挑战成功", w = 440, y = 196 },
    skin_friend { own = true, size = 190, mood = "happy", arms = "up", ground = false, x = -322, y = 34, anim = "hop" },
    node { pic = friend("blueberry", 190, { mood = "cheer", arms = "up", ground = false }), x = 322, y = 34, anim = { 0.3, "hop" } },
    node { pic = "trophy", size = 110, y = 88, anim = "float" },
    label { "text_1", text = "这个单元完成啦，\n后面还有更多挑战！", style = "head", font = 34, y = -10 },
    label { "text_2", off = true, text = "所有单元都完成啦，\n去和小伙伴比一比吧！", style = "head", font = 34, y = -10 },
    button { "btn_again", text = "接着挑战", icon = "play", w = 290, color = "leaf", x = -160, y = -132 },
    button { "btn_pk", off = true, text = "去对战", icon = "star", w = 290, color = "leaf", x = -160, y = -132 },
    button { "btn_score", text = "我的成绩", icon = "chart", w = 290, color = "sky", x = 160, y = -132 },
    round_button { "closeBtn", icon = "close", size = 88, x = 352, y = 190 } } }
