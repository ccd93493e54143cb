local function fact(name, title, color)
  return panel { w = 250, h = 170, r = 36, color = color, label { text = title, style = "note", font = 28, y = 52 },
    star { size = 58, x = -84, y = -20 }, label { name, text = "数量0颗", style = "head", font = 30, x = 30, y = -20 } }
end
return node { fill = true, says "星星还不够，再去玩一玩！", run = { StarsTipsPanel = {} }, shade {},
  panel { "sheet", w = 680, h = 440, r = 48, anim = "pop",
    ribbon { "title", text = "再收集一些星星吧！", w = 500, y = 214 },
    row { gap = 28, y = 48, fact("currentStars", "你有的星星", "cloud"), fact("needStars", "需要的星星", "#FFF3CC") },
    button { "confirmBtn", text = "去收集", w = 260, color = "leaf", y = -130 },
    round_button { "closeBtn", icon = "close", x = 344, y = 196, size = 88 } } }
