local tools = include "tools"

local function offer(name, art, text)
  return node { name, off = true, node { pic = art, size = 104, x = -84, y = 14 },
    label { text = text, style = "button", x = 34, y = 4, edge = { 4, deep("grape", .5) } } }
end
local function cheering(kind, size, x, o)
  return node { pic = friend(kind, size, o), x = x, y = -60, anim = o.anim }
end

return backdrop("party", { run = { PKOverPanel = {} },
  node { "root",
    panel { w = 620, h = 400, r = 48, y = 24,
      avatar { "myPho", size = 150, own = true, y = 96 },
      label { "phoName", text = "小朋友", style = "head", font = 36, y = -12 },
      panel { w = 286, h = 104, r = 30, color = "cloud", x = -140, y = -114,
        label { "addSubScoreText", text = "启明值", style = "head", font = 38, y = 2 } },
      panel { w = 260, h = 104, r = 30, color = light("sun", .72), x = 153, y = -114,
        node { pic = "brain", size = 64, x = -84, y = 2 },
        label { "brainScore", text = "0", style = "number", font = 46, x = 34, y = 2 } } },
    node { "WinUI", off = true, confetti { count = 110 },
      ribbon { text = "你赢啦！", w = 420, h = 104, font = 60, y = 280 },
      node { pic = "crown", size = 84, x = 62, y = 188, angle = -28 },
      cheering("orange", 250, -470, { mood = "cheer", arms = "up", anim = "hop" }),
      cheering("strawberry", 230, 470, { mood = "happy", arms = "up", anim = { 0.3, "hop" } }) },
    node { "LoseUI", off = true,
      ribbon { text = "下次加油！", w = 440, h = 104, font = 60, y = 280, color = "sky" },
      cheering("blueberry", 240, -470, { mood = "smile", arms = "wave", anim = "breathe" }),
      cheering("pear", 230, 470, { mood = "happy", arms = "hold", anim = "sway" }) },
    row { "buttons", y = -270, w = 1000, h = 104, run = { Row = { gap = 36 } },
      button { "btn_prop", w = 280, h = 104, color = "grape",
        offer("strengthen", tools.double, "加倍"), offer("protect", tools.shield, "免扣"),
        panel { w = 72, h = 52, r = 26, x = 116, y = 48, label { "propNumText", text = "？", style = "head", font = 30, y = 2 } } },
      button { "btn_again", text = "再来一局", icon = "again", w = 300, h = 104, color = "leaf" },
      button { "btn_rank", text = "排行榜", icon = "chart", w = 280, h = 104 } } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 } })
