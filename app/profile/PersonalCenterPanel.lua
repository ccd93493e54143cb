-- The child's own book: who it is and what it has earned. The tabs are scenes of their own, of 880 x 520.
local page = include "parentPage"

local function tab(name, text, art)
  local function face(tint, edge)
    return { node { pic = art, size = 52, x = -68, y = 3 },
      label { text = text, style = "head", font = 30, x = 28, y = 3, color = tint, edge = edge } }
  end
  return panel { name, w = 204, h = 88, r = 30, button = true, focus(204, 88, 30), face("ink", false),
    panel { "selected", w = 204, h = 88, r = 30, color = "orange", off = true, face("white", { 4, deep("orange", .5) }) } }
end

return page.frame { theme = "meadow", title = "我的小天地", color = "coral", w = 1000, x = -116,
  run = { PersonalCenterPanel = {} },
  node { "Content", x = -116, y = -50, w = 880, h = 520 },
  column { "btnPanel", x = 514, gap = 8, run = { Column = { gap = 8, along = 0 } },
    tab("btnBasicInfo", "基本资料", "identification-card"), tab("btnMyScore", "我的成绩", "chart-increasing"),
    tab("btnMadalHall", "勋章馆", "sports-medal"), tab("btnAchievement", "成就", "glowing-star"),
    tab("btnReward", "礼物", "wrapped-gift"), tab("btnProfilePhoto", "头像", "lion"), tab("btnSkin", "皮肤", "t-shirt") } }
