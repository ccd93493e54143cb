-- After a failed try: the score so far, and the choice between another try and the end.
return node { fill = true, run = { QBPassGamePopPanel = {} }, says "再试一次吗？", shade {},
  panel { "Pop", w = 680, h = 440, r = 48,
    plate { "title", text = "再试一次吗？", w = 440, y = 220 },
    node { "friend", pic = friend("blueberry", 220, { mood = "smile", arms = "wave", ground = false }), x = -190, y = 44 },
    label { text = "现在的得分", style = "note", font = 30, x = 110, y = 110 },
    label { "Score", text = "80", style = "number", font = 96, x = 110, y = 26 },
    button { "PassBtn", text = "交成绩", icon = "flag", w = 260, x = -152, y = -138, color = "white" },
    button { "ContinueBtn", text = "继续玩", icon = "again", w = 270, x = 152, y = -138, color = "leaf" } } }
