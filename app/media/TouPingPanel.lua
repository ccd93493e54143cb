-- Three friends for the three age groups; below them casting, and the way to the map.
local function age(name, kind, size, years, color)
  return panel { name, w = 280, h = 300, r = 44, button = "ConfirmAgeGroup", run = { ButtonMonoBehavior = {} }, focus(280, 300, 44),
    panel { w = 248, h = 196, r = 32, y = 36, color = light(color, .68) },
    node { pic = friend(kind, size, { mood = "happy", arms = "wave" }), y = size / 2 - 54 },
    label { text = years, style = "number", font = 48, y = -102 },
    node { "selected", x = 106, y = 116, scale = 0, pic = picture(64, 64, circle(32, 32, 30, "leaf", edge("white", 4)) .. icon("check", 32, 32, 40, "white")) } }
end

return backdrop("meadow", { solid = true, run = { TouPingPanel = {} },
  ribbon { text = "在大屏幕上学", color = "sky", w = 480, y = 290 },
  row { gap = 72, y = 30, age("primary", "strawberry", 130, "3-4岁", "pink"), age("middle", "orange", 156, "5-6岁", "orange"),
    age("senior", "blueberry", 180, "7-8岁", "sky") },
  row { gap = 40, y = -256, button { "startCastBtn", text = "开始投屏", color = "sky", button = "OnStartMiracastClick" },
    button { "stopCastBtn", text = "停止投屏", color = "white", button = "OnStopMiracastClick" },
    button { "startBtn", text = "开始学习", color = "leaf", w = 320, h = 108, font = 42 } } })
