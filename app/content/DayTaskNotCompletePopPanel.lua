-- Today's task comes before later lessons.
return node { fill = true, says "先完成今天的任务，再来玩这一关吧！", run = { DayTaskNotCompletePopPanel = {} }, shade {},
  panel { "bg", w = 660, h = 390, r = 48, anim = "pop",
    node { pic = friend("blueberry", 200, { mood = "happy", arms = "up", ground = false }), y = 230 },
    label { text = "先完成今天的任务，\n再来玩这一关吧！", style = "head", font = 38, y = 42 },
    button { "startBtn", text = "去做任务", w = 320, h = 104, font = 42, color = "leaf", y = -112, anim = "pulse" },
    round_button { "backBtn", icon = "close", size = 88, x = 322, y = 186 } } }
