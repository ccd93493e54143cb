local function fact(name, title, color)
  return panel { w = 250, h = 170, r = 36, color = color, label { text = title, style = "note", font = 28, y = 52 },
    star { size = 58, x = -84, y = -20 }, label { name, text = "数量0颗", style = "head", font = 30, x = 30, y = -20 } }
end
return node { fill = true, says "星星还不够，再去玩一玩！", run = { StarsTipsPanel = {} }, shade {},
  panel { "sheet", w = 680, h = 540, r = 48, anim = "pop",
    plate { "title", text = "再收集一些星星吧！", w = 500, y = 264 },
    row { gap = 28, y = 106, fact("currentStars", "你有的星星", "cloud"), fact("needStars", "需要的星星", "#FFF3CC") },
    progress { "bar", w = 470, h = 40, x = -24, y = -44 }, star { size = 92, x = 232, y = -40 },
    button { "confirmBtn", text = "去收集", icon = "play", w = 300, h = 104, color = "leaf", y = -170 },
    round_button { "closeBtn", icon = "close", x = 328, y = 258, size = 88 } } }
