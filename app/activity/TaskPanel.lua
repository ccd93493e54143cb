
local width = 556  -- of a row
local deeds = { { "DailyTask001", "open-book" }, { "DailyTask002", "joystick" }, { "DailyTask003", "video-game" },
  { "DailyTask009", "castle" }, { "MainTask001", "books" }, { "MainTask002", "lion" }, { "MainTask003", "trophy" },
  { "MainTask004", "spiral-calendar" } }

-- The looks of a row's button, by the task's status: not begun, under way, done, paid
local function look(status, t)
  t[1], t.w, t.h, t.font, t.off = "status" .. status, 140, 76, 30, true
  if t.color then t.button = false return button(t) end
  t.color, t.ink = "paper", "soft"
  return pill(t)
end
local item = panel { "taskItem", w = width, h = 112, r = 30, color = light("sky", .85), off = true, run = { QBTaskItem = {} },
  panel { "mainBg", w = width, h = 112, r = 30, color = light("sun", .75), off = true },
  node { "deed", x = -226, y = 2, each(deeds, function(deed) return node { deed[1], pic = deed[2], size = 78, off = true } end) },
  label { "taskname", text = "完成今天的课程", style = "head", font = 28, align = "left", w = 210, h = 40, x = -72, y = 24 },
  progress { "progressImg", w = 96, h = 22, x = -129, y = -22, color = "leaf" },
  label { "progressText", text = "0/1", font = 26, align = "left", w = 56, h = 34, x = -46, y = -21 },
  node { "reward", w = 130, h = 96, x = 56, y = 2, run = { Row = { gap = 4, along = 1 } },
    node { "Coin", w = 58, h = 92, coin { size = 52, y = 16 }, label { "num", text = "10", style = "head", font = 26, y = -27 } } },
  node { "image", size = 62, off = true, run = { Picture = { keepShape = true } } },
  node { "TaskBtn", w = 140, h = 88, x = 194, y = 2, button = true, focus(140, 76, 32),
    node { "looks", look(0, { text = "未开始" }), look(1, { icon = "play", color = "sky" }),
      look(2, { text = "领奖励", color = "orange", anim = "pulse" }), look(3, { text = "已领取" }) } } }

local function list(name, title, c, x)
  local window = scroll { "scroll", w = width + 24, h = 492, y = -20 }
  window[1].run = { Column = { gap = 8, fit = true, along = 0, top = 8, bottom = 8 } }
  return panel { name, w = 604, h = 568, r = 44, x = x, y = -62, window,
    ribbon { text = title, color = c, w = 280, h = 68, font = 36, y = 272 },
    label { "empty", text = "这里还没有任务", color = "soft", off = true } }
end
local function waiting(name, mood, text, more)
  return panel { name, w = 640, h = 460, r = 48, y = -50, off = true, more,
    node { pic = friend("orange", 200, { mood = mood }), y = 90, anim = "breathe" }, label { text = text, y = -50, run = more and { WhyEmpty = {} } } }
end

return backdrop("meadow", { run = { TaskPanel = {} },
  node { "state", waiting("mask", "happy", "正在找今天的任务…"),
    waiting("failed", "happy", "任务暂时看不到", button { "retryBtn", text = "再试一次", icon = "again", w = 300, color = "leaf", y = -144,
      says "还没有准备好，再试一次吧！" }),
    node { "lists", off = true, says("做完任务，就能领金币哦！"),
      list("DailyTaskPanel", "每日任务", "sky", -314), list("MainTaskPanel", "成长任务", "orange", 314) } },
  item,
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 },
  node { "coinImg", at = "top", y = -56, panel { w = 190, h = 60, r = 30 }, coin { size = 66, x = -74 },
    label { "coinText", text = "0", style = "head", font = 32, x = 24 } },
  button { "signBtn", text = "签到", icon = "check", w = 190, h = 76, touch = 88, font = 34, color = "coral", at = "top right", x = -132, y = -61 } })
