-- The clock hangs under the way back: the games have their question and their stars along the top, and their answers at
-- the foot. What is trained shows there before, under the title.
-- Time stands still while "Result" shows, so nothing in it moves.
return node { fill = true, run = { QBLoadingDayUpGamePanel = {} },
  voices = { TowerTimeIsUp = "时间到啦！用金币再试一次吗？" }, sounds = { IndieGameResultBad = "EffectPKLose" },
  game_host { "host" },
  node { "trainingObjective", at = "bottom", y = 54, run = { GameTrainingObjective = {} },
    pill { "objective", id = "targetText", text = " ", w = 400, h = 44, font = 24, alpha = 0,
      node { "xg", pic = friend("orange", 48, { mood = "happy", arms = "wave" }), x = -176, y = 2, anim = "hop", off = true } } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  node { "DayUpInfoView", fill = true, run = { QBDayUpInfoView = {} },
    pill { "GameTime", id = "Time", text = "180", art = "alarm-clock", w = 128, h = 52, at = "top left", x = 80, y = -150, off = true },
    node { "Result", fill = true, off = true, shade {},
      panel { w = 720, h = 480, r = 48, y = -20, ribbon { text = "时间到", color = "grape", w = 340, y = 240 },
        node { pic = friend("blueberry", 190, { mood = "happy" }), x = -130, y = 76 },
        panel { w = 130, h = 130, r = 65, color = "cloud", x = 130, y = 76, label { "CountDownTime", text = "7", style = "number", y = 3 } },
        label { "Des", text = "再试一次，就不用退回一层啦！", y = -54 },
        node { "choices", y = -152, button { "GiveUpBtn", text = "回去", icon = "home", color = "white", w = 210, h = 100, x = -236 },
          button { "RestartBtn", w = 430, h = 100, color = "leaf", x = 106, node { pic = icon_picture("again", 50, "white"), x = -164, y = 4 },
            label { text = "再试一次", style = "button", font = 36, x = -56, y = 4, edge = { 4, deep("leaf", .5) } }, coin { size = 52, x = 66, y = 4 },
            label { "CoinValue", text = "5", style = "button", x = 126, y = 4, edge = { 4, deep("leaf", .5) } } } } } } } }
