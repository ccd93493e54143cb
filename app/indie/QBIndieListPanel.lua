local w, h = 340, 250
return backdrop("fair", { says "选一个游戏吧！", run = { QBIndieListPanel = { prefabItem = ref "item", content = ref "Scroll View/content" } },
  (function()
    local list = scroll { "Scroll View", w = 1200, h = 590, y = -65 }
    list[1].run = { Grid = { columns = 3, gap = 36, gapY = 24, top = 22, bottom = 30, left = 54, right = 54, fit = true } }
    list.run.UsesRoom = { down = true }
    return list
  end)(),
  card { "item", w = w, h = h, lip = "grape", off = true, run = { QBIndieHallItem = {} },
    node { "bg", w = 312, h = 164, y = 29, run = { Picture = {} } },
    label { "name", text = "游戏", style = "head", font = 34, y = -80 },
    pill { "activity", text = "有奖", w = 104, h = 46, font = 26, color = "sun", x = 104, y = 88 } },
  ribbon { text = "游戏乐园", w = 420, y = 296 },
  pill { "waiting", text = "游戏马上就来…", w = 380, h = 84, font = 34, off = true },
  panel { "empty", w = 640, h = 300, off = true, node { pic = friend("blueberry", 170, { mood = "sad" }), y = 46 },
    label { text = "游戏还在路上，过一会儿再来吧！", y = -90 } },
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 },
  button { "tips", text = "说明", icon = "info", color = "sky", w = 200, h = 88, at = "top right", x = -124, y = -64 } })
