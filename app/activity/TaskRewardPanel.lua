local light_spot = picture(520, 520, circle(260, 260, 260, glow({ "#FFE766", 0, .95 }, { "#FFE766", 1, 0 })), { detail = .3 })

return node { fill = true, run = { TaskRewardPanel = {} }, shade { alpha = .78 },
  node { run = { PageLine = { clip = "SoundAwardCoin" } } }, confetti { count = 70 },
  node { pic = light_spot, y = 10, anim = "pulse", run = { Anim = { clips = {  -- three times, then it rests
    pulse = { scale = { 0, 1, .6, 1.1, 1.2, 1, 1.8, 1.1, 2.4, 1, 3, 1.1, 3.6, 1 } } } } } },
  node { anim = "pop", y = 20, node { "rewardImg", pic = coin { size = 210 }.pic, anim = { .4, "hop" } } },
  ribbon { "titleText", text = "任务完成！", w = 420, y = 240, anim = "drop" },
  label { "propNameText", text = " ", style = "button", font = 40, y = -136, edge = { 5, "ink" } },
  node { "coins", y = -226, off = true, anim = "pop", panel { w = 260, h = 92, r = 46 }, coin { size = 76, x = -80 },
    label { "coinText", text = "+ 10", style = "number", font = 48, x = 36 } },
  node { "anywhere", fill = true, solid = true } }
