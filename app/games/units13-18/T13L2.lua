-- An ice-cream parlour: the customer's wish in a bubble, the cone to fill on the right, four tables under the counter.
local guided, customers = include "guided", include "customers"

local function scoop(c, pattern)
  return guided.solid(150, 130, path("M10 92 A66 72 0 1 1 140 92 q12 26 -18 26 q-14 16 -32 4 q-16 12 -32 0 q-18 12 -32 -4 q-28 0 -16 -26z", c), pattern)
end
local function dots(c) return times(7, function(i) return circle(24 + i * 13, 46 + i * 23 % 50, 5, c) end) end
local function waves(c) return stroke("M30 56 q15 -14 30 0 t30 0 t30 0 M24 86 q17 -14 34 0 t34 0 t34 0", c, 7) end
local kinds = {  -- in the order in which they are drawn on the cone
  { word = "zhuangshi", name = "装饰", tab = 4, x = 4, y = 132, size = 92, "butterfly", "star", "ribbon", "cherry-blossom", "crown" },
  { word = "xuegao", group = "xuegaoqiu", name = "冰淇淋", tab = 1, y = 40, scoop("#FF9CC4", dots("white")), scoop("#9A6242", waves("#D9A57C")),
    scoop("#FFF3CF", dots("#7A4A30")), scoop("#8FDB7E", waves("white")), scoop("#A98BF5", "") },
  { word = "shuiguo", name = "水果", tab = 2, x = -76, y = 62, size = 78, "strawberry", "cherries", "kiwi-fruit", "banana", "watermelon" },
  { word = "tangguo", name = "甜点", tab = 3, x = 78, y = 62, size = 78, "candy", "lollipop", "cookie", "doughnut", "dango" },
}

local wafer = guided.solid(130, 160, path("M8 10 H122 L72 152 Q65 162 58 152z", "#F2B866"),
  stroke("M30 22 L86 106 M64 22 L98 72 M100 22 L44 106 M66 22 L32 72", "#D48F3C", 4), rect(0, 0, 130, 22, 11, "#F7CB85"))
local function cone(t, prefix)
  return piece(t, { node { pic = wafer, y = -76 }, each(kinds, function(kind)
    return node { prefix .. (kind.group or kind.word), x = kind.x, y = kind.y, each(5, function(n)
      return node { tostring(n), pic = kind[n], size = kind.size, off = true, anim = "pop" }
    end) }
  end) })
end

local dish = guided.solid(132, 34, oval(66, 17, 66, 17, "#FFFFFF"))
local function place(n)
  return node { "area" .. n .. "button", x = n * 146 - 690, y = -176, size = 120, button = true, node { pic = dish, y = -44 },
    node { "picture", each(kinds, function(kind)
      return node { kind.word, pic = kind[n], size = kind.size and 96, scale = not kind.size and .74 or nil, off = true, anim = "pop" }
    end) }, focus(120, 112, 28) }
end
local function tab(kind)
  local function look(name, c, off)
    return panel { name, w = 164, h = 90, r = 26, color = c, off = off,
      node { pic = kind[1], w = 52, h = kind.size and 52 or 45, x = -48, y = 3 }, label { text = kind.name, style = "head", font = #kind.name > 6 and 26 or 30, x = 30, y = 3 } }
  end
  return node { kind.word .. "Button", x = kind.tab * 182 - 706, y = -295, w = 164, h = 90, button = true,
    look(kind.word .. "_tubiao", "paper"), look(kind.word .. "2_tubiao", "#FFE14A", true), focus(164, 90, 26) }
end
local function customer(name, head, fur, shirt)
  return customers.customer { name, head = head, fur = fur, shirt = shirt, x = -310, y = 70, from = -220 }
end

local doorway = rect(170, 140, 200, 340, 22, "#FFFFFF") .. rect(184, 154, 172, 330, 14, down("#9FDEFF", "#E6F8FF"))
return guided.lesson {
  theme = "candy", friend = "strawberry", intro = "客人来啦，看看它想吃什么！",
  voices = { PrimaryIntroduceT13L2_2 = "照着上面的样子，一样一样点，再按对勾！", T13L2Xuegaoxianxuan = "要先选一个冰淇淋球哦！",
    PrimaryIntroduceT13L2_HaimeiWancheng = "还没做完，四样都要放哦！", PrimaryIntroduceT13L2_Xuegao = "冰淇淋！",
    PrimaryIntroduceT13L2_Shuiguo = "水果！", PrimaryIntroduceT13L2_Tangguo = "甜点！", PrimaryIntroduceT13L2_Peiliao = "装饰！" },
  sounds = { T13L2KaiGuanMen = "EffectClink", T13L2RenwuZoulu = "EffectSteps", T13L2XuegaoQipao = "EffectPop",
    T13L2ShiwuFei = "EffectCardFly", T13L2XuegaoFei = "EffectDiu" },
  guided.room("#FFDCEB", "#FFDCEB", -100, guided.awning("#FF9CC4") .. doorway),
  node { "men_spine", x = -616, y = 40, run = guided.clips { kai = { scaleX = { 0, 1, .5, .12 } }, guan = { scaleX = { 0, .12, .7, .12, 1.2, 1 } } },
    node { x = 86, pic = guided.solid(172, 330, rect(0, 0, 172, 330, 14, "teal"), rect(24, 24, 124, 150, 40, "#DFF7FF"), circle(148, 210, 10, "sun")) } },
  customer("daxiang", "elephant", "#B4C4E8", "coral"), customer("zhu", "pig-face", "#FFB3B8", "sky"), customer("xiong", "bear", "#B98560", "sun"),
  guided.counter(-92, "#8FDCD0"),
  node { "paopao", x = -10, y = 84, off = true, run = guided.clips { chuxian = { scale = { 0, 0, .5, 1 }, ease = "over" } },
    pic = customers.bubble(250, 310, -1), cone({ "paopao_xuegaotong", scale = .86, y = -8 }, "paopao_") },
  cone({ "xuegaotong", x = 360, y = 46, off = true }, ""),
  node { x = 360, y = -92, pic = guided.solid(150, 80, path("M40 0 H110 L96 56 H54z", "#FFFFFF"), rect(0, 54, 150, 26, 13, "#E3D8FA")) },
  each(5, place), each(kinds, tab), node { "gap", x = -179, y = -142, size = 8 },
  button { "quedingButton", text = "做好了", icon = "check", color = "leaf", w = 270, h = 104, x = 360, y = -240 },
  node { "copies", run = { FlyingCopy = {} } }, node { "drags", run = { DraggedCopy = { backTime = .5 } } },
  guided.speaker { "xiaoxing_spine", friend = "strawberry", x = 348 },
}
