local spoken = {}  -- what the games are called, what a free play costs, and how each goes in a sentence
for line in io.lines("assets/columns/QB_indie_column.json") do
  for _, member in ipairs { "name", "description" } do
    local text = line:match('"' .. member .. '": "(.-)"')
    if text then spoken[text] = text .. "！" end
    if text and member == "name" then spoken[text .. "免费玩"] = text .. "！今天还能免费玩，开始就用掉一次！" end
  end
end
spoken["即将开放"] = "这里还没开门，先去别处玩吧！"
local backing = picture(60, 52, rect(0, 0, 60, 52, 26, "cloud"), { slice = { 26, 25, 26, 25 } })
return backdrop("fair", { voices = spoken,
  run = { QBIndiePanel = { mainObj = ref "main", ruleObj = ref "QBIndiePanel/rule", startBtn = ref "btns/start",
    rankBtn = ref "btns/rank", ruleBtn = ref "btns/rule" } },
  panel { w = 1140, h = 450, r = 48, y = 4 },
  node { "banner", w = 520, h = 390, x = -280, y = 7, run = { Picture = {} } },
  node { "main", fill = true,
    node { "info", x = 274, y = 10, node { "title", size = 130, y = 118, run = { Picture = { keepShape = true } } },
      label { "name", text = " ", style = "head", font = 60, y = 2 },
      node { "desBg", pic = backing, w = 80, h = 52, y = -82 }, label { "desc", text = " ", font = 25, y = -82 },
      node { "free", y = -156, off = true, label { "Text", text = " ", style = "note" } } },
    node { "btns", w = 1000, h = 110, y = -286, run = { Row = { gap = 36 } },
      button { "rule", text = "玩法", icon = "info", color = "sky", x = -346 },
      button { "start", text = "开始游戏", icon = "play", color = "leaf", w = 380, h = 108, font = 44 },
      button { "rank", text = "排行榜", icon = "chart", w = 270, x = 361, off = true } } },
  node { "rule", fill = true, off = true,
    label { text = "怎么玩", style = "head", x = 274, y = 172 },
    label { "text", text = " ", font = 28, align = "left", w = 510, h = 320, wrap = 510, x = 276, y = -36 },
    button { "okBtn", text = "知道了", color = "leaf", w = 300, y = -286 } },
  round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64 } })
