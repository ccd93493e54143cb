-- The course page: a place for the menu and one for its pages. All else comes from columns and flow/FlowTemplates.lua.
local sky = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#A9DDFF", "#E3F4FF", "#F1ECFF")))

return node { fill = true, says "选一个，玩一玩！", pic = sky, run = { QBFlowCoursePanel = {} },
  node { "FlowLayoutGroupRoot", fill = true },
  panel { "none", w = 820, h = 160, r = 44, off = true, label { text = "这里还在准备中，请稍后再来吧！", font = 34, x = 70 },
    node { pic = friend("strawberry", 190, { mood = "sad", arms = "hold" }), x = -320, y = 20 } },
  node { fill = true, at = "top", y = -360, node { "MenuPanel", fill = true, y = 250,
    node { "tabs", node { "menu", w = 1280, h = 124, y = 48, run = { FlowLayoutGroup = { contentHeight = 10 } },
      node { "content", w = 1280, h = 10, y = 57 } } },
    node { "topContent", fill = true, round_button { "back", icon = "back", at = "left", x = 72, y = 48 } } } } }
