-- Result of a game: stars, grade, coins, one way on.
local score = panel { "score", w = 250, h = 104, r = 30, color = "cloud",
  label { text = "得分", style = "note", x = -70 },
  label { "coinLvPrize", text = "96", style = "number", font = 60, x = 36 } }
local coins = panel { "coins", w = 250, h = 104, r = 30, color = "#FFF3CC", coin { size = 76, x = -66 },
  label { "coinPrize", text = "+90", style = "number", font = 52, x = 40, color = "#8A5200" } }

return backdrop("party", { confetti { count = 110 },
  node { "board", y = -56, panel { w = 620, h = 470, r = 48 },
    stars { "stars", count = 3, size = 142, arch = 26, y = 188 },
    label { "lvlScType", text = "观察力 · 数一数打靶", style = "note", font = 30, y = 92 },
    row { y = 8, gap = 26, score, coins },
    button { "btn_confirm", text = "继续", w = 300, h = 104, font = 46, color = "leaf", y = -136, anim = "pulse" } },
  ribbon { "win_board", text = "你真棒！", w = 420, h = 104, font = 60, y = 290 },
  node { pic = friend("orange", 250, { mood = "happy", arms = "up" }), x = -478, y = -186, anim = "hop" },
  node { pic = friend("blueberry", 230, { mood = "cheer", arms = "up" }), x = 478, y = -196, anim = { 0.3, "hop" } },
})
