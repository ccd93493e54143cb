return node { fill = true, says(), run = { ActivityPanel = {} }, shade {},
  panel { "sheet", w = 880, h = 580, r = 48, y = -10, anim = "pop",
    node { "backgroundImage", w = 800, h = 320, y = 94, run = { Picture = { keepShape = true } } },
    label { "words", text = " ", wrap = 780, y = -112 },
    button { "confirmBtn", w = 340, h = 100, y = -208,
      label { "btnTxt", text = "去参加", style = "button", y = 4, edge = { 4, deep("orange", .5) } } },
    round_button { "closeBtn", icon = "close", size = 88, x = 428, y = 278 } } }
