-- The child's own book: who it is and what it has earned. The tabs are scenes of their own, of 880 x 520.
local page = include "parentPage"

-- A colour and a large picture each; the words are for who can read.
local function tab(name, text, art, c)
  local function face(tint, edge)
    return { node { pic = art, size = 80, x = -56, y = 3 },
      label { text = text, style = "head", font = 26, x = 42, y = 3, color = tint, edge = edge } }
  end
  return panel { name, w = 204, h = 88, r = 30, color = light(c, .7), button = true, focus(204, 88, 30), face("ink", false),
    panel { "selected", w = 204, h = 88, r = 30, color = c, off = true, face("white", { 4, deep(c, .6) }) } }
end

return page.frame { says "这是你的小天地！", theme = "meadow", title = "我的小天地", color = "coral", w = 1000, x = -116,
  run = { PersonalCenterPanel = {} },
  node { "Content", x = -116, y = -50, w = 880, h = 520 },
  column { "btnPanel", x = 514, gap = 8, run = { Column = { gap = 8, along = 0 } },
    tab("btnBasicInfo", "资料", "identification-card", "sky"), tab("btnMyScore", "成绩", "chart-increasing", "leaf"),
    tab("btnMadalHall", "勋章", "sports-medal", "coral"), tab("btnAchievement", "成就", "glowing-star", "orange"),
    tab("btnReward", "礼物", "wrapped-gift", "pink"), tab("btnProfilePhoto", "头像", "lion", "wood"), tab("btnSkin", "皮肤", "t-shirt", "teal") } }
