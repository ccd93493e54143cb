-- The result of the one game that the app was opened for.
local done = panel { "done", w = 250, h = 104, r = 30, color = "#FFF3CC", node { pic = "trophy", size = 76, x = -60 },
  label { text = "完成", style = "number", font = 44, x = 40, color = "#8A5200" } }

return backdrop("party", { run = { WinSingleGamePanel = {} }, confetti { "confetti", count = 110 },
  include "result" { ability = "GameType", score = "Score", second = done },
  button { "btn_confirm", text = "完成", w = 300, h = 104, font = 46, color = "leaf", y = -216, anim = "pulse" },
  ribbon { "win_board", text = "你真棒！", w = 420, h = 104, font = 60, y = 290 },
})
