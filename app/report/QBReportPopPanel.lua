-- Where the reports are to be found.
return dialog { "QBReportPopPanel", w = 820, h = 480, run = { QBReportPopPanel = {} },
  ribbon { text = "学习报告", w = 380, color = "sky", y = 240 },
  label { wrap = 700, y = 40, font = 30, align = "left",
    text = "孩子每学完一个单元，都会得到一份学习报告。\n全部成绩在个人中心的成绩页里。\n在那里点“发送报告”并关注公众号，就能在微信里收到报告。" },
  button { "confirmBtn", text = "知道了", color = "leaf", y = -156 } }
