-- The page of a unit's report, one sheet below the other. What is only for members lies under a lock until then.
local wide, left = 1000, -456

local function text(name, t)  -- a paragraph whose left edge stands at x
  t.wrap = t.wrap or 912
  t.x = (t.x or left) + t.wrap / 2
  return piece(t, label { name, text = " ", font = 30, align = "left" })
end
local function heading(name, words, art, y)
  return { node { pic = art, size = 56, x = left + 28, y = y },
    text(name, { text = words, style = "head", font = 36, x = left + 72, wrap = 800, y = y }) }
end
local function sheet(name, h, t)  -- the remote rests on each, so that it can read on
  return piece(t, panel { name, w = wide, h = h, r = 40, button = true, focus(wide, h, 40) })
end
local function abilities(name, size, t)
  return piece(t, radar { name, size = size, node { "questionImg", off = true,
    pic = picture(96, 96, circle(48, 48, 46, "white")), label { text = "?", style = "number", color = "grape" } } })
end

local function lock(w, h, t)
  return piece(t, panel { "Lock", w = w, h = h, r = 28, color = "#E4DBFB", button = true, focus(w, h, 28),
    node { pic = "locked", size = 60, x = -96 }, label { text = "订购后可以看", font = 28, x = 30 } })
end

-- The unit at a glance ----------------------------------------------------------------------------

local function figure(name, caption, unit, art)
  return panel { w = 252, h = 100, r = 26, color = "cloud", node { pic = art, size = 52, x = -86, y = 2 },
    label { text = caption, style = "note", font = 24, x = 28, y = 24 },
    label { name, text = "0", style = "head", font = 36, align = "right", wrap = 110, x = -8, y = -16 },
    label { text = unit, style = "note", font = 24, align = "left", wrap = 60, x = 82, y = -19 } }
end
local summary = panel { "Review", w = wide, h = 520, r = 44,
  node { x = -346, label { "unitTxt", text = "第1单元", style = "head", y = 212 },
    stars { "starObjs", size = 80, arch = 12, y = 124 },
    label { "scoreUnitTxt", text = "0", style = "number", font = 76, y = 26 },
    label { text = "总分（满分500）", style = "note", font = 24, y = -34 },
    pill { "coins", id = "unitCoinTxt", text = "+200", art = coin { size = 66 }.pic, w = 190, color = "#FFF0C2", y = -98 },
    row { "prizeTrans", y = -196, gap = 8, run = { Row = { gap = 8 } }, each(3, function() return node { size = 88 } end) } },
  abilities("Radar", 122, { x = -2, y = 50 }),
  button { "SoundBtn", text = "听报告", icon = "sound", color = "sky", y = -196,
    node { "Red", x = 106, y = 38, pic = picture(28, 28, circle(14, 14, 12, "coral", edge("white", 4))) } },
  node { "mascotObj", x = 346, y = -20, node { pic = friend("orange", 260, { mood = "happy", arms = "up" }), anim = "breathe" } },
  column { "fenxiPnl", x = 346, gap = 20, off = true,
    figure("learnTimeTxt", "学习时长", "分钟", "alarm-clock"), figure("currectCountTxt", "答对题数", "题", "check-mark-button"),
    figure("currectRateTxt", "正确率", "%", "bullseye"), figure("perLearnTimeTxt", "每题用时", "秒", "stopwatch") },
  node { "particle", x = -346, y = 130, size = 280, off = true, run = { Particles = { count = 20 } } } }

-- The best and the weakest ability ------------------------------------------------------------------

local function ring(c) return picture(270, 270, circle(135, 135, 123, "none", edge(c, 22))) end
local function ability(name, tag, c, more)
  return sheet(name, 380, { pill { text = tag, color = light(c, .6), w = 170, h = 56, font = 28, x = left + 85, y = 128 },
    text("TypeText", { style = "head", font = 44, x = left + 194, wrap = 300, y = 130 }),
    text("BodyText", { wrap = 580, font = 28, y = 30 }),
    node { "Percent", x = 322, y = 22, pic = ring("cloud"),
      node { "bg", pic = ring(c), run = { Picture = { fill = 5, filled = 0 } } } },
    label { "ReviewText", text = " ", style = "head", font = 48, x = 322, y = 22 },
    label { text = "满分100分", style = "note", font = 24, x = 322, y = -144 },
    panel { w = 590, h = 112, r = 28, color = light(c, .86), x = left + 295, y = -102 }, more })
end
local function aside(name, words) return text(name, { text = words, x = left + 24, wrap = 546, font = 28, y = -100 }) end
local function three(y)
  return row { "Icons", y = y, gap = 18, each(3, function()
    return panel { w = 292, h = 232, r = 28, color = "cloud", node { "picture", pic = "seedling", size = 92, y = 58 },
      label { "name", text = " ", font = 25, wrap = 280, y = -46 } }
  end) }
end

-- The outlook -------------------------------------------------------------------------------------

local function outlook(name, words, art)
  return sheet(name, 230, { heading(nil, words, art, 62), text("OrderText", { y = -36 }), lock(912, 116, { y = -36 }) })
end
local function target(name, words, art, x)  -- the preview only names these
  return node { name, x = x, w = 292, h = 200, node { pic = art, size = 50, x = -118, y = 70 },
    text(nil, { text = words, style = "head", font = 28, x = -84, wrap = 230, y = 70 }), lock(292, 116, { y = -36 }) }
end
local targets = node { "Target", w = wide, h = 270, panel { w = wide, h = 270, r = 40 },
  target("Growth", "成长方向", "seedling", -310), target("Character", "性格特点", "smiling-face-with-smiling-eyes", 0),
  target("Profession", "喜欢的职业", "astronaut", 310) }
local expect = sheet("Expect", 470, { heading(nil, "坚持学习，五种能力一起进步", "rocket", 180),
  abilities("UserBefore", 100, { x = -256, y = -30 }), label { text = "现在", style = "head", font = 32, x = -256, y = -194 },
  node { pic = icon_picture("next", 80, "orange", 8), y = -20 },
  abilities("UserAfter", 100, { x = 256, y = -30 }), label { text = "目标", style = "head", font = 32, x = 256, y = -194 } })

local function closing(view)  -- the page is as long as the sheets that show
  view[1].run = { Column = { fit = true } }
  return view
end

return function(page)
  return backdrop("classroom", { solid = true, run = { [page.class] = {} }, voices = include "reportVoices",
    closing(scroll { "scrollView", w = 1280, h = 720, fill = true, column { "Items", gap = 28,
      run = { Column = { gap = 28, fit = true } },
      node { w = wide, h = 104, ribbon { text = "学习报告", w = 380, color = "sky", y = -14 } }, summary,
      ability("Good", "最强项", "orange", aside("AdviceText", " ")),
      ability("Poor", "可提升", "sky", aside(nil, "每个孩子都有自己的节奏。每天陪着玩几分钟，就会慢慢进步。")),
      sheet("Expression", 360, { heading("TitleText", " ", "magnifying-glass-tilted-left", 126), three(-36), lock(912, 232, { y = -36 }) }),
      sheet("Advice", 290, { heading(nil, "给家长的建议", "light-bulb", 92), text("OrderText", { y = -52 }), lock(912, 160, { y = -46 }) }),
      sheet("Recommended", 360, { heading(nil, "在家可以这样玩", "teddy-bear", 126), three(-36) }),
      page.isPreview and targets or { outlook("Growth", "成长方向", "seedling"),
        outlook("Character", "这样的孩子常常", "smiling-face-with-smiling-eyes"),
        outlook("Profession", "也许会喜欢的职业", "astronaut"), expect },
      node { "Bottom", w = wide, h = 170, button { "OrderBtn", w = 440, y = 16,
        label { "Title", text = "订购课程，解锁报告", style = "button", y = 4, edge = { 4, deep("orange", .5) } } } } } }),
    round_button { "CloseBtn", icon = "back", at = "top left", x = 72, y = -64 } })
end
