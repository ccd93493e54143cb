return node { fill = true, run = { LetterPanel = {} }, shade {},
  panel { "sheet", w = 920, h = 600, r = 48, y = -26, anim = "pop",
    node { "bg", w = 800, h = 320, y = 76, run = { Picture = { keepShape = true } } },
    label { "words", text = "正在打开…", wrap = 790, y = -166 },
    label { "number", text = " ", style = "note", y = -258 },
    plate { text = "给家长的信", color = "sky", w = 420, y = 300 },
    round_button { "backBtn", icon = "back", x = -530, off = true },
    round_button { "nextBtn", icon = "next", x = 530, off = true },
    round_button { "closeBtn", icon = "close", size = 88, x = 448, y = 288 } } }
