-- Leaving the app: the friend waves good-bye.
return node { fill = true, run = { QuitAppPanel = {} }, shade {},
  panel { "sheet", w = 680, h = 400, r = 48,
    node { "friend", pic = friend("orange", 200, { mood = "smile", arms = "wave", ground = false }), y = 226 },
    label { "title", text = "今天玩到这里吗？", style = "head", font = 46, y = 68 },
    label { "msg", text = "星星和金币都帮你收好啦！", font = 32, y = 0 },
    button { "btn_confirm", text = "再见", w = 260, x = -152, y = -116, color = "white" },
    button { "btn_cancel", text = "继续玩", w = 260, x = 152, y = -116, color = "leaf" } } }
