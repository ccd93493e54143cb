-- Done for today: two friends are proud.
return node { fill = true, run = { HWDayTaskFinishPanel = {} }, shade {},
  node { anim = "pop", panel { "sheet", w = 720, h = 400, r = 48, y = -20 },
    ribbon { text = "今天学完啦", w = 440, y = 196 },
    skin_friend { own = true, size = 190, mood = "happy", arms = "up", ground = false, x = -322, y = 34, anim = "hop" },
    node { pic = friend("plum", 190, { mood = "cheer", arms = "up", ground = false }), x = 322, y = 34, anim = { 0.3, "hop" } },
    stars { count = 3, size = 84, arch = 12, y = 98 },
    label { "tipText", text = "今日课程已学完，\n订购后开放全部课程。", style = "head", font = 34, y = -10 },
    button { "btn_again", text = "再玩一次", icon = "again", w = 290, color = "leaf", x = -160, y = -132 },
    button { "btn_order", text = "开放课程", icon = "heart", w = 290, color = "orange", x = 160, y = -132 },
    button { "btn_report", off = true, text = "学习报告", icon = "chart", w = 290, color = "sky", x = 160, y = -132 },
    round_button { "closeBtn", icon = "close", size = 88, x = 352, y = 190 } } }
