-- A membership was paid for.
local parts = include "orderParts"

return backdrop("party", { run = { OrderFinishPanel = {} }, confetti { clear = 420 },
  panel { "sheet", w = 680, h = 440, r = 48, y = -40,
    ribbon { text = "开通成功", w = 400, y = 220 },
    node { pic = parts.cards.year, y = 84, anim = "pop" },
    label { text = "课程已经打开，快去学习吧！", style = "head", font = 36, y = -26 },
    button { "btn_back", text = "去学习", icon = "play", w = 290, color = "leaf", y = -134 } },
  node { pic = friend("strawberry", 240, { mood = "cheer", arms = "up" }), x = -490, y = -186, anim = "hop" } })
