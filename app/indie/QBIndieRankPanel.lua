local w = 860
local columns = { order = -366, head = -262, name = -96, extra1 = 120, extra2 = 324 }

local function order()
  local marks = kids_of(kids_of(rank_row {})[1])  -- its medals
  return node { "order", x = columns.order, marks[1], marks[2], marks[3],
    node { "badge", off = true, pic = picture(60, 60, circle(30, 30, 30, deep("grape", .15))),
      label { "text", text = "4", style = "button", font = 28, edge = false } },
    label { "plain", text = "未上榜", style = "head", font = 28, color = "#7D2D1D", off = true } }
end

local function child_row(t)
  local sheet = picture(72, 72, rect(0, 0, 72, 72, 28, "white"), { slice = { 30, 30, 30, 30 } })
  return piece(t, { w = w, h = 88, pic = sheet, order(), avatar { "head", size = 72, x = columns.head },
    label { "name", text = " ", style = "head", font = 30, align = "left", w = 220, h = 40, x = columns.name },
    label { "extra1", text = " ", style = "head", font = 28, x = columns.extra1 },
    label { "extra2", text = " ", style = "head", font = 28, x = columns.extra2 } })
end

local function list(h, y, tones)
  local window = scroll { "items", w = w + 80, h = h, y = y,
    node { "QBIndieRankItem", w = w + 80, h = 88, run = { QBIndieRankItem = tones },
      child_row { "bgBtn", button = true, focus(w - 16, 72, 22) } } }
  window.run.QBScrollViewV = { space = { 0, 8 }, before = 10, after = 10 }
  return window
end

local function header(name, y)
  local function title(id, text, x) return label { id, text = text, style = "note", x = x } end
  return node { name, y = y, off = true, title("title1", "名次", columns.order), title("title3", "小朋友", -166),
    title("title4", " ", columns.extra1), title("title5", " ", columns.extra2) }
end

local function tab(name, text, width)
  local function face(id, tone, ink, hidden)
    return panel { id, w = width, h = 88, r = 30, color = tone, off = hidden,
      label { "name", text = text, style = "head", font = 32, color = ink, y = 2 } }
  end
  return node { name, w = width, h = 88, button = true, off = true, face("normal", "cloud", "soft"),
    face("selected", "sun", "ink", true), focus(width, 88, 30) }
end

local function empty(name, text)
  return node { name, off = true, node { pic = friend("pear", 200, { mood = "wow" }), y = 40 }, label { "word", text = text, y = -110 } }
end

return backdrop("party", { says(), run = { QBIndieRankPanel = { m_selfItem = ref "bottom/item", RuleBtn = ref "RuleBtn" } },
  panel { w = 950, h = 620, r = 44, x = 140, y = -28 },
  node { "Title", x = 0, y = 0,
    node { "GameName", size = 100, x = -490, y = 190, run = { Picture = { keepShape = true } } },
    label { "name", text = " ", style = "button", font = 36, edge = { 5, "ink" }, x = -490, y = 114 },
    ribbon { "SeasonName", text = "排行榜", w = 360, h = 80, font = 42, x = 140, y = 296 } },
  node { "ColumnBtn", x = -490,
    node { "Layout", w = 220, h = 300, y = -84, run = { Column = { gap = 12, along = 0 } },
      tab("SeasonBtn", "赛季榜", 220), tab("MonthBtn", "月榜", 220), tab("TotalBtn", "总榜", 220), tab("AwardListBtn", "获奖名单", 220) },
    button { "RuleBtn", text = "活动规则", icon = "info", color = "sky", w = 236, h = 88, font = 32, y = -288, off = true } },
  node { "NormalRankPage", x = 140, y = -28,
    node { "center", x = 0, header("header", 238), list(396, 16, {}) }, empty("EmptyImage", " "),
    node { "bottom", y = -242, off = true, child_row { "item", tint = "#FFE9B8", run = { QBIndieSelfRankItem = {} } } } },
  node { "RewardPage", x = 140, y = -28, off = true, run = { QBIndieRewardPage = { seasonBtnList = ref "Seasons" } },
    header("Title", 238), list(396, 16, { color1 = "#FEE6CB", color2 = "#FEF5D2" }), empty("Empty", "这里还没有获奖名单。"),
    row { "Seasons", x = -208, y = -244, gap = 10, each(3, function(i) return tab("season" .. i, "第1期", 148) end) },
    node { "ColumnBtn", x = 240, y = -244, w = 430, h = 88, off = true, run = { Row = { gap = 12 } },
      button { "AwardInfoBtn", text = "我的奖品", icon = "star", w = 208, h = 88, font = 28 },
      button { "Address", text = "收件地址", icon = "home", color = "sky", w = 208, h = 88, font = 28 } } },
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 } })
