-- One of the friends waits with today's task.
return node { fill = true, run = { DayTaskPopPanel = {} }, voices = { DayTaskPopText = "今天的任务在等你，先玩它吧！" },
  shade { "maskBtn", run = { Touch = {} } },
  panel { "sheet", w = 640, h = 380, r = 48, anim = "pop",
    node { pic = friend("strawberry", 200, { mood = "cheer", arms = "up", ground = false }), y = 226 },
    label { "text", text = "今天的任务在等你，先玩它吧！", style = "head", font = 38, y = 40 },
    button { "btnStart", text = "去做任务", w = 320, h = 104, font = 42, color = "leaf", y = -110, anim = "pulse" } } }
