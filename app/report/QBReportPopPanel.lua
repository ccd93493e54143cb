-- There is no report yet.
return dialog { "QBReportPopPanel", w = 820, h = 480, run = { QBReportPopPanel = {} },
  plate { text = "学习报告", w = 380, color = "sky", y = 240 },
  node { pic = friend("pear", 170, { mood = "smile", arms = "wave" }), x = -270, y = 30 },
  label { wrap = 470, x = 90, y = 40, font = 30, align = "left", text = "孩子还没有玩过课程。\n玩过第一个单元，这里就有学习报告。" },
  button { "confirmBtn", text = "知道了", color = "leaf", y = -156 } }
