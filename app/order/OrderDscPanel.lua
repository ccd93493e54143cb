-- What a membership opens.
local parts = include "orderParts"

local function ability(one)
  return panel { w = 200, h = 200, r = 34, color = "cloud", node { pic = one[2], size = 110, y = 28 },
    label { text = one[1], style = "head", font = 32, y = -60 } }
end
local function point(text, i)
  return node { y = -74 - i * 64, node { pic = icon_picture("check", 40, "leaf"), x = -400 },
    parts.line { text = text, font = 30, left = -364, wrap = 860 } }
end

return parts.page { title = "课程介绍", run = { OrderDscPanel = {} },
  label { text = "在游戏里练习五种能力，适合3到8岁的孩子", style = "head", font = 34, y = 172 },
  row { y = 22, gap = 24, each({ { "观察", "magnifying-glass-tilted-left" }, { "判断", "balance-scale" }, { "数学", "abacus" },
    { "逻辑", "puzzle-piece" }, { "记忆", "brain" } }, ability) },
  each({ "从第1单元开始，每天一个新单元，家长可以多加几个", "年卡会员每天学几个新单元不限，还能看完全部动画片",
    "学完一个单元，家长就能看到一份学习报告" }, point) }
