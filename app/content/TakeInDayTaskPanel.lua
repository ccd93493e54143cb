-- The levels before this one come first.
return node { fill = true, says "先玩前面的关卡吧！", run = { TakeInDayTaskPanel = {} }, shade {},
  panel { "sheet", w = 700, h = 380, r = 48, anim = "pop",
    skin_friend { own = true, size = 200, mood = "happy", arms = "wave", ground = false, y = 226 },
    label { "info_txt", text = "必须先完成前面的关卡，\n现在就去挑战吗？", style = "head", font = 38, y = 40 },
    button { "btn", text = "去挑战", w = 320, h = 104, font = 42, color = "leaf", y = -110, anim = "pulse" } } }
