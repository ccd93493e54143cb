local popUp = include "popUp"

local function fact(name, art, y)
  return panel { name, w = 340, h = 96, r = 32, color = "cloud", x = 190, y = y, node { pic = art, size = 64, x = -116, y = 2 },
    label { "text", text = " ", style = "head", x = 36, y = 2 } }
end

return popUp.sheet { says "太棒了，你得奖啦！", w = 860, h = 540, popUp.prize(-200, 50),
  node { "title", y = 270, each({ "你是冠军！", "你是亚军！", "你是季军！", "你进前十啦！" }, function(text, number)
    return ribbon { tostring(number), text = text, off = true }
  end) },
  label { text = "上个赛季的成绩", style = "note", font = 28, x = 190, y = 176 },
  fact("rank", "crown", 92), fact("brain", "brain", -22),
  label { "cheer", text = "了不起！新的赛季已经开始啦", y = -176, off = true },
  button { "friendBtn", text = "分享给好友", w = 320, color = "leaf", x = -180, y = -184 },
  button { "groupBtn", text = "分享到朋友圈", w = 320, color = "sky", x = 180, y = -184 } }
