-- Greets a new child.
return node { fill = true, run = { NewUserGuidePanel = {} }, voices = { NewUserWelcome = "小朋友，一起去探险吧！" },
  shade {},
  panel { "sheet", w = 760, h = 480, r = 48, y = -24, anim = "pop",
    ribbon { text = "一起去探险吧！", w = 520, y = 240 },
    row { y = 76, gap = 16, each({ "strawberry", "orange", "blueberry" }, function(kind, i)
      return node { pic = friend(kind, i == 2 and 200 or 160, { mood = "happy", arms = i == 2 and "up" or "wave" }),
        y = i == 2 and 0 or -16, anim = i == 2 and "hop" or nil }
    end) },
    label { text = "每天玩几个小游戏，天天都有新本领！", y = -60 },
    button { "tourBtn", text = "先逛一逛", icon = "next", color = "white", w = 310, x = -180, y = -156 },
    button { "StartBtn", text = "今日任务", icon = "play", color = "leaf", w = 320, x = 165, y = -156 } } }
