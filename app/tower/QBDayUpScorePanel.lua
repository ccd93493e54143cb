local list = scroll { "list", w = 940, h = 508, y = -16 }
list[1].run = { Column = { gap = 10, fit = true, along = 0, top = 10, bottom = 10 } }

return backdrop("meadow", { run = { QBDayUpScorePanel = {} },
  panel { w = 980, h = 600, r = 48, y = -36, list, node { "ScoreLine", says "这是你的成绩，真不错！" }, ribbon { text = "我的成绩", color = "grape", w = 400, y = 304 },
    node { "EmptyText", off = true, says "登上一层，这里就有成绩啦！", node { pic = friend("orange", 240, { mood = "happy", arms = "wave" }), y = 50, anim = "breathe" },
      label { text = "登上更高的一层，这里就有成绩啦！", color = "soft", y = -120, run = { WhyEmpty = {} } } } },
  panel { "ScoreItem", w = 900, h = 108, r = 30, color = "cloud", off = true, run = { QBDayUpScoreItem = {} },
    label { "Floor", text = "第1层", style = "head", font = 36, x = -364, y = 2 },
    label { "GameName", text = " ", font = 30, align = "left", w = 250, h = 40, x = -150, y = 2 },
    stars { "Stars", size = 56, x = 76, y = 2 },
    button { "ReChallange", w = 240, h = 80, touch = 88, color = "sky", x = 314, y = 2,
      label { text = "重玩", style = "button", font = 32, x = -58, y = 4, edge = { 4, deep("sky", .5) } },
      node { "Coin", x = 16, y = 4, coin { size = 44 },
        label { "Value", text = "10", style = "button", font = 32, x = 52, edge = { 4, deep("sky", .5) } } } } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 } })
