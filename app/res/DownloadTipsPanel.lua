-- Asks a parent once whether lessons may be fetched.
return node { fill = true, says(), run = { DownloadTipsPanel = {} }, shade {},
  panel { "sheet", w = 680, h = 400, r = 48, anim = "pop",
    node { "friend", pic = friend("pear", 190, { mood = "happy", arms = "up", ground = false }), y = 232 },
    label { "msg", text = "开始学习前需要下载课程内容，\n可以下载吗？", font = 36, y = 46 },
    button { "no_btn", text = "不下载", icon = "close", w = 260, x = -152, y = -122, color = "white", touch = 96 },
    button { "yes_btn", text = "下载", icon = "check", w = 260, x = 152, y = -122, color = "leaf", touch = 96 } } }
