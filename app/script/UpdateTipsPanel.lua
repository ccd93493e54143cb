-- What is new, and one button, on which the hand rests.
return node { fill = true, says(), run = { UpdateTipsPanel = {} }, shade {},
  panel { "sheet", w = 720, h = 440, r = 48, y = -20, anim = "pop",
    plate { "title", text = "有新内容啦", w = 400, y = 220 },
    label { "msg", text = "好多精彩任务等着你！", wrap = 600, w = 600, h = 220, y = 36 },
    button { "btn", text = "知道了", w = 280, y = -140, color = "leaf" },
    finger { "finger", x = 160, y = -196 } } }
