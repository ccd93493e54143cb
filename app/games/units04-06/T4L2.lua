-- The shop's counter: goods with their prices, a tray for the money, the till; in front of it the child's purse.
local props, money, curtain, dots = include "props", include "money", include "curtain", include "dots"
local box, soft, lit, shape = props.box, props.soft, props.lit, props.shape

local stock = { "canned-food", "beverage-box", "jar", "honey-pot", "glass-of-milk" }
-- Behind the counter stand full shelves; its top is of wood, with a cloth where the goods are shown.
local function filled(x, y, w, first)
  local count = w // 76
  return props.shelf(x, y, w) .. times(count, function(i) return art(stock[(i + first) % 5 + 1], x + (i - (count + 1) / 2) * 76, y - 42, 66) end)
end
local shop = props.place("counter", props.room("#FFE3C2", "#E0A56C", 190),
  group('opacity=".6"', filled(-40, -112, 380, 2), filled(690, -112, 260, 4)))
local counter = shape(1600, 300, box(0, 110, 1600, 90, 0, down("#F58A9B", "#E86F86")),
  times(14, function(i) return box(i * 120 - 900, 110, 60, 90, 0, "white", 'opacity=".22"') end),
  soft(box(0, -30, 1640, 220, 0, down("#FBDDB0", "#EDBE86"))),
  stroke("M-800 -84 H-620 M-560 -84 H20 M70 -84 H800 M-800 -24 H-300 M-250 -24 H560 M600 -24 H800 M-800 34 H-90 M-30 34 H800", "#C98F52", 4, 'opacity=".3"'),
  group(drop(4, 4, .2), path("M-606 -124 H-276 L-262 62 H-626z", "#FFFDF8")),
  times(5, function(i) return path(("M%g -124 h32 l%g 186 h-36z"):format(i * 66 - 652, i * 7 - 22), "coral", 'opacity=".2"') end))
local till = shape(270, 230, soft(box(0, -10, 40, 60, 6, "stone")),
  soft(path("M-108 14 H108 L130 86 H-130z", lit("teal"), edge("teal", 10))), soft(box(0, 98, 270, 34, 10, deep("teal", .2))),
  times(10, function(i) return box((i - 1) % 5 * 42 - 84, 36 + (i - 1) // 5 * 28, 32, 18, 6, "white") end),
  circle(0, 98, 7, "sun"), soft(box(0, -66, 250, 96, 22, lit("teal"))), box(0, -68, 222, 68, 14, "#2E2A66"))
local purse = shape(700, 156, soft(box(0, 0, 700, 156, 34, lit("#B9764A"))),
  box(0, -2, 676, 130, 26, "none", 'stroke="#FFE3C2" stroke-width="3" stroke-dasharray="10 8"'))

local function goods(name, x, tag)
  return node { x = x, node { "daoju", pic = name, size = 186, y = 84, anim = "enter" }, money.tag { tag, y = -46, anim = "enter" },
    node { tag .. "Dots", y = -116, anim = "enter", dots(14, 150) } }
end

local voices = { "两样一共几块钱？付好了，按绿色的对勾！", "付多啦，按清零！" }
for price = 3, 14 do voices[#voices + 1] = "请付" .. price .. "块钱，再按对勾！" end

return curtain(lesson {
  theme = shop, intro = "看看价钱，把钱付得{de5}刚刚好！", friend = "blueberry", voices = voices,
  sounds = { T4L2ComeOutGoods = "EffectPop", T4L2ShowPeople = "EffectJump", T4L2FlyMoney = "EffectCardFly",
    T4L2ButtonClick = "EffectTick" },
  mascot { "guozai_spine", friend = "blueberry", x = 524, y = 118, size = 220 },
  node { pic = counter, y = -100 },
  node { "goods",
    node { "ti1", off = true, goods("lollipop", -420, "jiagepai") },
    node { "ti2", off = true, goods("teddy-bear", -420, "jiagepai") },
    node { "ti3", off = true, goods("doughnut", -520, "jiagepai1"), goods("beverage-box", -340, "jiagepai2") } },
  node { "shouyintai", pic = till, x = 310, y = 44,
    label { "sum", text = "0.00", style = "number", font = 52, color = "#B6FFD9", y = 70 } },
  node { pic = purse, x = -240, y = -264 },
  node { "keys", y = -262,
    money.piece { "Button_1", yuan = 10, x = -460 }, money.piece { "Button_2", yuan = 5, x = -240 },
    money.piece { "Button_3", yuan = 1, x = -20 },
    button { "Button_5", icon = "undo", text = "清零", w = 200, h = 104, color = "sky", x = 250 },
    button { "Button_4", icon = "check", text = "付钱", w = 210, h = 104, color = "leaf", x = 490 } },
  money.tray { "till", x = -40, y = -68, w = 410, h = 184, display = ref "sum" },
})
