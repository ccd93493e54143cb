-- Points have bought something; it closes by itself.
return dialog { says "换好啦！", w = 700, h = 400, title = "兑换成功", run = { PopUnlockedSuccessPanel = {} },
  node { pic = friend("orange", 160, { mood = "cheer", arms = "up" }), y = 36, anim = "hop" },
  label { "txt_title", text = "恭喜您！", style = "head", font = 38, wrap = 620, y = -76 },
  label { "txt_num", text = "积分：-0", font = 30, y = -138 } }
