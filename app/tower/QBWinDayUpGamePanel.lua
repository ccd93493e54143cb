return backdrop("party", { says "挑战成功！金币来啦！", run = { QBWinDayUpGamePanel = {} }, confetti { count = 110 },
  node { y = -56, anim = "pop", panel { w = 620, h = 470, r = 48 }, stars { "Stars", size = 142, arch = 26, y = 168 },
    panel { w = 440, h = 104, r = 30, color = "cloud", coin { size = 76, x = -156 },
      label { "coinText", text = "获得90金币", style = "head", x = 40 } },
    button { "confirmBtn", text = "继续", w = 300, h = 104, color = "leaf", y = -140 } },
  ribbon { text = "挑战成功！", w = 440, h = 104, font = 56, y = 280, anim = "drop" },
  skin_friend { own = true, size = 250, mood = "cheer", arms = "up", x = -478, y = -186, anim = "hop" } })
