-- Lies over the lesson map while a new child is shown around.
local guide = include "guideParts"

-- It is moved onto a button of the map, which is copied into it.
local function spot(name, text, friend, w, h, x, y)  -- its ring stays on the screen, at whose edge the button lies
  local ring = picture(w, h, rect(0, 0, w, h, 38, "none", edge("white", 12)) .. rect(0, 0, w, h, 38, "none", edge("sun", 7)), { pad = 12 })
  return node { name, off = true, node { pic = ring, anim = "breathe" }, node { "copy" }, guide.says { text = text, friend = friend, w = 580, x = x, y = y } }
end

return guide.layer { run = { MapPrimaryGuide = {} },
  node { "DayTaskGuide", at = "bottom right", x = -150, y = 86, off = true,
    node { "dayTaskBtn", w = 250, h = 150, button = true, include "home/dayTaskWords",
      skin_friend { arms = "wave", own = true, x = -92, y = 50 },
      node { "tips", x = 84, y = 72, angle = 160, finger {} } },
    guide.says { text = "完成今天的任务，会有奖励哦！", w = 600, friend = "strawberry", x = -230, y = 220 } },
  node { "MapIntroduceGuide", fill = true, off = true, run = { Touch = {} },
    spot("pkSpine", "这里可以和小朋友比一比！", "orange", 134, 68, 230, 170),
    spot("taskSpine", "这里能看到有什么任务！", "strawberry", 134, 68, 330, 170),
    spot("homeSpine", "从这里可以回到主页。", "blueberry", 106, 114, 230, -190),
    button { "nextBtn", text = "知道啦", color = "leaf", w = 260, at = "bottom right", x = -170, y = 190, off = true, anim = "pop" } } }
