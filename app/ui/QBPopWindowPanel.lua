-- A message with a heading; a tap beside it closes it.
return node { fill = true, run = { QBPopWindowPanel = {} },
  shade { "mask", run = { Touch = {} } },
  panel { "content", w = 680, h = 400, r = 48, anim = "pop",
    plate { "title", id = "text", text = "提示", w = 360, y = 200 },
    node { "friend", pic = friend("blueberry", 170, { mood = "smile", arms = "wave", ground = false }), x = 320, y = -140 },
    label { "msg", text = "你好！", font = 34, wrap = 560, y = 34 },
    button { "confirmBtn", text = "确定", w = 260, y = -118, color = "leaf" } } }
