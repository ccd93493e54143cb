return dialog { says(), "PopShareSuccessPanel", title = "分享成功", text = "好友打开链接助力以后，\n积分就会送到啦！", yes = "好的",
  run = { PopShareSuccessPanel = {} },
  node { pic = friend("strawberry", 160, { mood = "cheer", arms = "up", ground = false }), x = 300, y = -130 } }
