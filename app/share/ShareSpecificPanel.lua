-- One unit's learning card, to be shared for the day's check-in.
local card = include "cardParts"
return dialog { says(), "ShareSpecificPanel", w = 1040, h = 600, close = true, run = { ShareSpecificPanel = {}, LearningCard = {} },
  card.head("headImage", 96, { x = -410, y = 210 }),
  label { "nameLabel", text = " ", style = "head", font = 40, align = "left", wrap = 320, x = -176, y = 210 },
  card.title("unitLabel", 34, { x = -220, y = 110 }), stars { "stars", size = 68, x = -220, y = 38 },
  row { x = -220, y = -80, gap = 16, card.figure("dayLabel", "学习天数", 156), card.figure("currentUnitLabel", "学习单元", 156),
    card.figure("brainLabel", "综合学习力", 156) },
  radar { "Radar", size = 116, x = 270, y = 84 }, card.invitation { x = 270, y = -104 },
  card.buttons("shareFriend", "shareGroup", { y = -216 }) }
