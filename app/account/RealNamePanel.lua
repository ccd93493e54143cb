-- A parent tells a real name, where the store asks for that before a child may play.
return backdrop("meadow", { run = { RealNamePanel = {} }, node { run = { PageLine = { clip = "请爸爸妈妈来帮忙！" } } },
  node { pic = friend("orange", 230, { mood = "happy", arms = "wave" }), x = 510, y = -150, anim = "breathe" },
  panel { "sheet", w = 700, h = 540, y = -34, r = 48,
    label { text = "应用商店要求家长先实名认证。\n姓名和证件号只用于这次认证，不会保存。", style = "note", y = 186 },
    input { "nameInput", hint = "家长姓名", most = 20, w = 580, y = 76 },
    input { "numberInput", hint = "身份证号", most = 18, w = 580, y = -30 },
    label { "message", text = " ", font = 28, color = deep("coral", 0.4), y = -98 },
    button { "quitBtn", text = "退出", x = -150, y = -180, color = "white" },
    button { "confirmBtn", text = "认证", x = 150, y = -180, color = "leaf" } },
  ribbon { "heading", text = "实名认证", w = 420, y = 250, color = "sky" },
  node { "loading", fill = true, solid = true, off = true,
    node { pic = friend("blueberry", 170, { mood = "happy", arms = "up" }), anim = "float" } } })
