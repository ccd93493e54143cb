return dialog { says(), "PopShareSuccessPanel", title = "分享成功", text = "好友打开链接助力以后，\n积分就会送到啦！", yes = "好的",
  run = { PopShareSuccessPanel = {} } }
