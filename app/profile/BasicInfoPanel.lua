-- The personal centre's first tab: the child's card, and a shelf for its cups.
local page = include "parentPage"

local function fact(name, id, x, sign)
  sign.x = -74
  return panel { name, w = 210, h = 64, r = 32, x = x, y = 76, color = "cloud", sign,
    label { id, text = "0", style = "head", font = 26, x = 26, y = 2 } }
end
local shelf = scroll { "TrophyScroll", w = 860, h = 176, y = 10, across = true,
  node { "trophy", w = 160, h = 170, off = true, button = true, focus(150, 160, 30),
    node { "root", off = true, node { "trophyImg", size = 116, y = 26, run = { Picture = { keepShape = true } } },
      node { "nameImg", y = -54, label { "nameText", text = "奖杯", font = 24 } } } } }
shelf[1].run = { Row = { fit = true, gap = 12 } }

return node { w = 880, h = 520, run = { BasicInfoPanel = { nameText = ref "InfoPanel/nameText" } },
  node { "InfoPanel",
    avatar { "photo", own = true, size = 190, x = -330, y = 140 },
    page.text { "nameText", text = "小朋友", style = "head", left = -196, y = 212,
      node { "sex", x = 160, node { "male", pic = "boy", size = 52, off = true }, node { "female", pic = "girl", size = 52, off = true } } },
    page.text { "infoText", text = "5岁", style = "note", font = 30, left = -196, y = 150 },
    fact("coin", "coinText", -92, coin { size = 56 }), fact("brainValue", "brainValueText", 136, node { pic = "brain", size = 52 }),
    node { "id", x = -376, y = 6, label { "idText", text = "g1", style = "note", font = 24, align = "left", x = 14 },
      label { text = "学习号", style = "note", font = 24, align = "right" } },
    button { "btnEditInfo", text = "修改资料", icon = "pen", w = 212, h = 80, touch = 88, font = 28, x = 368, y = 196 },
    button { "btnChangePotoFrames", text = "换相框", icon = "user", w = 212, h = 80, touch = 88, font = 30, x = 368, y = 88, color = "white" } },
  panel { "TrophyPanel", w = 920, h = 220, r = 34, y = -146, color = "#FFF3CC",
    node { y = -88, pic = picture(880, 18, rect(0, 0, 880, 18, 9, down("#E8B57A", "wood"), drop(4, 3, .25)), { pad = 10 }) },
    node { "noTrophy", y = 14, node { pic = "trophy", size = 120, x = -170, alpha = .35 },
      label { text = "得到的奖杯会摆在这里", font = 30, x = 70 } },
    shelf } }
