-- After a picnic, rubbish lies on the blanket. What can be recycled, named "..._ke", belongs in the left bin.
local size = 136
local function drawn(...) return picture(120, 120, group(clay { rim = 5, dark = .3, drop = 4 }, ...), { pad = 10 }) end
local yellow = down("#FFE36B", "#F7C02E")
local things = {
  paper_ke = "newspaper", box_ke = "package", can_ke = "canned-food", shampoo_ke = "lotion-bottle",
  news_ke = "rolled-up-newspaper", book_ke = "closed-book",
  bottle_ke = drawn(path("M50 18 H70 V28 Q84 36 84 52 V106 Q84 116 74 116 H46 Q36 116 36 106 V52 Q36 36 50 28z", "#9FDEFF"),
    rect(47, 4, 26, 16, 5, "sky"), rect(36, 62, 48, 28, 2, "leaf")),
  peel = drawn(path("M52 24 Q40 76 4 88 Q30 108 56 78z M68 24 Q80 76 116 88 Q90 108 64 78z", "#EFB222"),
    path("M52 18 H68 Q86 76 60 114 Q34 76 52 18z", yellow), rect(52, 6, 16, 16, 5, "#8A5A34")),
  core = drawn(path("M36 36 Q60 62 36 92 H84 Q60 62 84 36z", "#FFF0C4"), stroke("M60 22 q0 -12 8 -16", "#8A5A34", 6),
    path("M24 40 Q34 14 60 22 Q86 14 96 40z M24 88 Q34 118 60 110 Q86 118 96 88z", "coral"), oval(60, 64, 4, 7, "#6B3220")),
  fishbone = drawn(stroke("M36 60 H98 M52 38 q8 22 0 44 M68 40 q8 20 0 40 M83 46 q6 14 0 28", "#A9A3C4", 8),
    path("M2 60 Q14 30 40 32 V88 Q14 90 2 60z M94 60 L118 38 V82z", "#A9A3C4"), circle(24, 54, 5, "ink")),
  eggshell = drawn(path("M22 62 L36 50 L48 64 L62 48 L76 64 L88 50 L100 62 Q98 110 61 112 Q24 110 22 62z", "#FFF1D6"),
    path("M30 40 Q44 8 74 12 L84 26 L74 34 L64 26 L54 40 L42 32z", "#FFF1D6")),
  flower = "wilted-flower", leaf = "fallen-leaf",
}
local stages = {
  { "peel", "paper_ke", "core", "bottle_ke" },
  { "box_ke", "fishbone", "can_ke", "book_ke", "flower" },
  { "eggshell", "leaf", "shampoo_ke", "peel", "news_ke", "bottle_ke" },
}

local function stage(names, number)  -- the fewer, the larger
  local apart = math.min(1080 / #names, 226)  -- from bin to bin it is nearer than to any of them, for the arrow keys
  return node { "game" .. number .. "Root", off = true, each(names, function(name, i)
    return node { name, x = (i - (#names + 1) / 2) * apart, y = 144, size = size, scale = apart / 168, focus(size, size - 20, 30),
      node { pic = things[name], size = 124, anim = { 0.08 * i, "pop" } } }
  end) }
end

-- The lid turns about its outer end
local function bin(name, x, c, text, sign)
  local side = x < 0 and -1 or 1
  local body = picture(210, 240, group(clay { rim = 8, drop = 8 }, path("M8 8 H202 L184 218 Q182 234 166 234 H44 Q28 234 26 218z",
    down(light(c, .2), c))) .. oval(105, 10, 96, 11, deep(c, .6)), { pad = 24 })
  local lid = picture(232, 54, group(clay { rim = 5, drop = 3 }, rect(86, 2, 60, 26, 12, deep(c, .25)),
    rect(0, 20, 232, 32, 15, light(c, .15))), { pad = 10 })
  return node { name, x = x, y = -196, pic = body, piece({ y = 18 }, focus(236, 284, 34)),
    node { y = 22, pic = picture(112, 112, circle(56, 56, 56, "#FFFFFF") .. art(sign, 56, 56, 82)) },
    label { text = text, style = "button", font = 32, y = -68, edge = { 4, deep(c, .6) } },
    node { "lid", x = side * 110, y = 116, node { pic = lid, x = -side * 110, y = 12 } } }
end

local lawn = picture(1600, 960, move(0, 120, lawn("#8FD672", 5)) .. oval(800, 816, 650, 196, "#E9D49A") .. oval(800, 810, 640, 190, "#F6E7BE"))
local blanket = picture(1080, 190, group(drop(5, 5, .25), rect(0, 0, 1080, 190, 26, "paper"))
  .. times(11, function(i) return rect(i * 96 - 60, 0, 48, 190, 0, "wood", 'opacity=".16"') end)
  .. times(2, function(i) return rect(0, i * 84 - 55, 1080, 48, 0, "wood", 'opacity=".16"') end), { pad = 16 })

return lesson {
  theme = "meadow", intro = "能回收的拖进蓝桶，厨余垃圾拖进绿桶！",
  remote = { ["能回收的拖进蓝桶，厨余垃圾拖进绿桶！"] = "能回收的放进蓝桶，厨余垃圾放进绿桶！" }, friend = "pear",
  voices = { PrimaryIntroduceT5L5_2 = "能回收！", PrimaryIntroduceT5L5_3 = "是厨余垃圾！" },
  sounds = { T5L5Drop = "EffectDrop" },
  node { pic = lawn }, node { pic = blanket, y = 136 },
  mascot { size = 210, y = -200 },
  bin("leftBin", -353, "sky", "可回收", "recycling-symbol"),
  bin("rightBin", 350, "leaf", "厨余垃圾", "leafy-green"),
  node { "items", run = { PieceSlots = {} }, each(stages, stage) },
}
