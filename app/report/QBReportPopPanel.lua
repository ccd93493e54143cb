-- Tells where the reports are; the settings open it, and who has none yet.
return dialog { "QBReportPopPanel", w = 820, h = 480, run = { QBReportPopPanel = {} },
  plate { text = "学习报告", w = 380, color = "sky", y = 240 },
  node { pic = friend("pear", 170, { mood = "smile", arms = "wave" }), x = -270, y = 30 },
  label { wrap = 470, x = 90, y = 40, font = 30, align = "left", text = "每学完一个单元，就有一份学习报告。\n会员点地图上的头像，再点“成绩”，随时都能看。" },
  button { "confirmBtn", text = "知道了", color = "leaf", y = -156 } }
