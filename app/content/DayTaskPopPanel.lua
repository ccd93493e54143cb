-- One of the friends waits with today's task.
return node { fill = true, run = { DayTaskPopPanel = {} }, voices = { DayTaskPopText = "今天的任务在等你，先玩它吧！别的游戏，在训练里。" },
  shade { "maskBtn", run = { Touch = {} } },
  panel { "sheet", w = 640, h = 380, r = 48, anim = "pop",
    node { pic = friend("strawberry", 200, { mood = "cheer", arms = "up", ground = false }), y = 226 },
    label { "text", text = "今天的任务在等你，先玩它吧！", style = "head", font = 38, y = 50 },
    label { text = "别的小游戏，在“训练”里随时可以玩", style = "note", font = 26, y = -4 },
    button { "btnStart", text = "去做任务", w = 320, h = 104, font = 42, color = "leaf", y = -110, anim = "pulse" } } }
