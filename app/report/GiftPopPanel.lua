-- One prize from close up.
local light_spot = picture(300, 300, circle(150, 150, 150, glow({ "#FFE98A", 0, 1 }, { "#FFF3C4", .7, .8 }, { "#FFF3C4", 1, 0 })))
return dialog { says "看，多漂亮的奖品！", "GiftPopPanel", w = 720, h = 500, close = true, run = { GiftPopPanel = {} },
  plate { id = "nameTxt", text = "奖品名称", w = 500, font = 42, y = 250 },
  node { pic = light_spot, y = 50 }, node { "prizeObj", size = 220, y = 50, anim = "breathe" },
  label { "detailTxt", text = "奖品详情", style = "head", font = 34, wrap = 620, y = -118 },
  label { "conditionTxt", text = "获得条件：", style = "note", font = 28, wrap = 620, y = -182 } }
