-- A unit is finished: members get its report and the lessons after it.
local parts = include "orderParts"

local function gain(word, text, x)
  return panel { w = 232, h = 210, r = 34, color = "cloud", x = x, y = -44, node { pic = word, size = 112, y = 30 },
    label { text = text, style = "head", font = 30, y = -62 } }
end

return backdrop("party", { run = { GuideOrderPanel = {} },
  voices = { GuideOrderInvite = "这个单元学完啦！请爸爸妈妈来看看！" },
  node { "effect", confetti { clear = 460 } },
  panel { "content", w = 840, h = 400, r = 48, y = 30,
    ribbon { text = "单元完成啦", w = 440, y = 200 },
    label { text = "开通会员，还可以得到", style = "head", font = 34, y = 106 },
    gain("clipboard", "完整学习报告", -256), gain("world-map", "每天一个新单元", 0), gain("trophy", "更多闯关挑战", 256) },
  node { "winSpine", pic = friend("orange", 240, { mood = "happy", arms = "up" }), x = -510, y = -190 },
  button { "previewBtn", text = "先看看报告", icon = "chart", w = 340, color = "white", x = -186, y = -256 },
  button { "orderBtn", text = "开通会员", icon = "star", w = 320, x = 174, y = -256 },
  parts.back() })
