-- A tour of the map: today's task, the pages, the menu.
local guide = include "guideParts"
local texts = { "每天从这里开始今天的任务！", "左右滑一滑，还有更多小岛！", "这里还有好多好玩的！" }

local function step(n, x, y)
  return node { "step" .. n, x = x, y = y, off = n > 1 or nil, guide.says { text = texts[n], w = 580, y = 130 },
    button { "skipBtn" .. n, text = "跳过", icon = "close", color = "white", w = 210, x = -120 },
    button { "nextBtn" .. n, text = "下一步", icon = "play", color = "leaf", w = 260, x = 134 } }
end

return node { fill = true, solid = true,
  run = { DayTaskGuidePanel = { roundHole = picture(368, 368, circle(74, 208, 72, "white") .. rect(36, 246, 264, 98, 44, "white")),  -- the task alone, not the tower above it
    pagesHole = picture(340, 340, rect(20, 182, 300, 72, 36, "white")),  -- the dots, and no part of an island
    squareHole = picture(404, 116, rect(0, 0, 404, 116, 17, "white")) } },
  voices = { PrimaryMapNewUserGuide1 = texts[1], PrimaryMapNewUserGuide2 = texts[2], PrimaryMapNewUserGuide3 = texts[3] },
  node { "hole", size = 368, run = { Mask = { inverted = true } }, shade { "dark", fill = false, w = 1280, h = 720, alpha = .63 } },
  node { "guideGoList", fill = true, step(1, 20, -110), step(2, 0, 20),
    node { "step3", at = "top", x = 200, y = -350, off = true, guide.says { text = texts[3], w = 480, y = 130 },
      button { "dayTaskBtn", text = "开始今日任务", w = 340, color = "leaf", anim = "pulse" } } } }
