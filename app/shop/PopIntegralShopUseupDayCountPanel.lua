-- Today's unlocks are used up.
return dialog { says "今天换完啦，明天再来吧！", w = 720, h = 440, title = "明天再来吧", close = true, run = { PopIntegralShopUseupDayCountPanel = {} },
  node { pic = friend("orange", 190, { mood = "smile", arms = "wave" }), x = -220, y = 36 },
  label { text = "今天的解锁次数用完啦", style = "head", font = 36, x = 96, y = 76 },
  label { text = "解锁过的课程还可以玩。\n会员可以随时玩小游戏。", font = 30, x = 96, y = -6 },
  button { "btn_order", text = "开通会员", w = 300, y = -140 } }
