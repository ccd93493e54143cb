-- Start-up cannot go on: the parents have not yet let the app onto the network.
return backdrop("night", { run = { NoNetworkPanel = {} },
  panel { "content", w = 680, h = 400, r = 48, y = -30,
    node { "friend", pic = friend("blueberry", 190, { mood = "sad", arms = "point", ground = false }), y = 232 },
    label { "msg", text = "还不能上网呢。请爸爸妈妈在设置里\n允许脑力小世界使用网络。", font = 34, y = 46 },
    node { "btns", y = -122,
      button { "confirmBtn", text = "退出", icon = "door", w = 260, x = -152, color = "white", touch = 96 },
      button { "settingBtn", text = "去设置", icon = "next", w = 260, x = 152, color = "leaf", touch = 96 } } } })
