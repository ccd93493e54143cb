-- The host of a lesson's game: while it loads, the friends wait by the bar.
local function waiting(kind, size, x, o)
  return node { pic = friend(kind, size, o), x = x, y = -30, anim = { o.after, "hop" } }
end

return node { fill = true, run = { LoadingGamePanel = { progressImg = ref "bar/filled" } },
  node { "gameView", fill = true },
  backdrop("meadow", { "bg", off = true,  -- a game that is there already need not wait for these pictures
    waiting("strawberry", 190, -230, { mood = "happy", arms = "wave", after = 0 }),
    waiting("orange", 230, 0, { mood = "cheer", arms = "up", after = 0.25 }),
    waiting("blueberry", 190, 230, { mood = "happy", arms = "wave", after = 0.5 }),
    panel { "sheet", w = 660, h = 150, y = -230, r = 44,
      label { "progressInfoTxt", text = "正在加载课程资源…", style = "body", y = 28 },
      progress { "bar", w = 470, h = 30, x = -44, y = -28 },
      label { "progressTxt", text = "0%", style = "head", font = 32, x = 254, y = -28 },
      button { "retryBtn", text = "再试一次", icon = "again", w = 280, y = -58, color = "leaf", off = true } } }),
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  button { "passGameBtn", text = "通过", w = 150, h = 88, font = 32, color = "white", at = "bottom right", x = -100,
    y = 64, off = true } }
