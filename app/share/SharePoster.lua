-- The poster that invites another family. The page that asks for it may bring a background of its own.
local card = include "cardParts"
return node { w = 720, h = 1280, node { pic = card.sky(720, 1280) },
  label { text = "一起来脑力小世界", style = "title", font = 68, edge = { 8, "#1B5FA8" }, y = 500 },
  row { y = 190, gap = -30, each({ "strawberry", "orange", "blueberry" }, function(kind)
    return node { pic = friend(kind, 240, { mood = "happy", arms = "up" }) }
  end) },
  node { "bg", w = 720, h = 1280, run = { Picture = {} } },
  panel { w = 420, h = 480, r = 44, y = -290, node { "qrImage", size = 300, y = 64, run = { Picture = {} } },
    label { text = "我的邀请码", style = "note", y = -120 }, label { "code", text = " ", style = "head", y = -174 } } }
