-- A supermarket's till: its display on the left, the drawer of money below it, the customer on the right.
local guided, customers, money = include "guided", include "customers", include "money"

local wares = { "red-apple", "bread", "teddy-bear", "grapes", "kite", "cheese-wedge", "soccer-ball", "carrot", "automobile", "pear" }
local shelves = group('opacity=".55"', times(2, function(level)
  return rect(880, 110 + level * 110, 720, 12, 6, "wood") .. times(#wares, function(i)
    return art(wares[(i + level * 3) % #wares + 1], 850 + i * 76, 80 + level * 110, 62)
  end)
end)) .. bunting(800, 96, 330, 20, 6) .. bunting(1130, 96, 330, 20, 6)

-- What was bought and paid is a note above; what is due back, and what lies there of it, is what counts
local function amount(name, words, sign, x, c, isNote)
  if isNote then
    return panel { x = x, y = 79, w = 304, h = 66, r = 22, color = c, node { pic = sign, size = 46, x = -112 },
      label { text = words, style = "head", font = 26, x = -56 }, label { name, text = "0", style = "number", font = 40, x = 34 }, label { text = "元", style = "head", font = 26, x = 94 } }
  end
  return panel { x = x, y = -36, w = 304, h = 142, r = 22, color = c, node { pic = sign, size = 64, x = -100, y = 20 }, label { text = words, style = "head", font = 30, x = -100, y = -36 },
    label { name, text = "0", style = "number", font = 76, x = 24, y = 2 }, label { text = "元", style = "head", font = 34, x = 118, y = -10 } }
end
local register = node { x = -280, y = 96, pic = guided.solid(680, 284, rect(0, 0, 680, 284, 36, down("#7C8CF0", "#5F6CD8")),
    rect(16, 16, 648, 244, 26, "#3D3A86")),
  amount("yinshou", "应收", "shopping-cart", -160, "paper", true), amount("shishou", "实收", "yen-banknote", 160, "paper", true),
  amount("zhaoling", "应找", "purse", -160, "#FFE98A"), amount("shizhao", "已找", "coin", 160, "#CFF5C4") }

local drawer = node { "shouyinji_spine", x = -280, y = 96,
  run = guided.clips { dakai = { y = { 0, 0, .45, -284 } }, guanbi = { y = { 0, -284, .45, 0 } } },
  pic = guided.solid(660, 280, rect(0, 0, 660, 280, 26, "#C9CFF5"), rect(12, 0, 636, 264, 18, "#8F98D8")),
  money.piece { "yuan20", yuan = 20, x = -212, y = 66 }, money.piece { "yuan10", yuan = 10, y = 66 },
  money.piece { "yuan5", yuan = 5, x = 212, y = 66 }, money.piece { "yuan1", yuan = 1, coin = true, x = -212, y = -58 },
  money.piece { "yuan0d5", yuan = .5, x = -22, y = -58 }, label { text = "=0.5元", style = "button", font = 26, x = 82, y = -58 },
  button { "clearButton", icon = "undo", color = "sky", w = 130, h = 96, x = 212, y = -58 } }

local function ware(name, word, lift)  -- so far above its place that it stands on the counter, beside the other
  return node { name, off = true, node { pic = word, size = 116, y = lift },
    pill { "price", text = "0元", w = 116, h = 46, font = 28, color = "#FFE98A", y = lift and -44 or -80, off = true, anim = "pop" } }
end
local function customer(name, head, fur, shirt)
  return customers.customer { name, head = head, fur = fur, shirt = shirt, x = 500, y = 110, from = 440 }
end
local function paid(yuan) return node { "geiqian" .. yuan, off = true, scale = .9, money.piece { yuan = yuan }[1] } end

local voices = { T13L1Pay = "点好钱，再按对勾！" }
for half = 3, 28 do  -- the change, in halves of a yuan
  if half <= 17 or half >= 20 and half % 2 == 0 then voices["T13L1Change" .. half] = ("要找%d块%s！"):format(half // 2, half % 2 == 1 and "5" or "") end
end

return guided.lesson {
  theme = "city", intro = "看看该找几块钱，把零钱找给客人！", voices = voices,
  sounds = { T13L1RenwuZoulu = "EffectSteps", T13L1ShangpinSaoma = "EffectBeep", T13L1QianChuxian = "EffectCardTurn",
    T13L1ShouyinguiDakai = "EffectShopBuy", T13L1QianFei = "EffectCardFly", T13L1YingbiFei = "EffectClink",
    T13L1NanShibaiKu = "EffectSob", T13L1NvShibaiKu = "EffectSob", T13L1ZhengqueLizi = "EffectGift" },
  guided.room("#CDEFE2", "#CDEFE2", -40, shelves),
  customer("gou_spine", "dog-face", "#E3B98A", "sky"), customer("bao_spine", "tiger-face", "#FFB04A", "pink"),
  customer("xiong_spine", "bear", "#B98560", "leaf"),
  guided.counter(-44, "#FFC596"),
  node { y = -424, pic = picture(1600, 96, times(9, function(i) return rect(i * 184 - 150, 0, 164, 96, 20, "#E8965C", 'opacity=".28"') end)) },  -- its front, on a tablet
  node { x = 367, y = -186, pic = guided.solid(190, 56, rect(0, 0, 190, 56, 16, "#5A5590"), rect(10, 9, 170, 38, 10, "#BFEFFF"), rect(18, 25, 154, 6, 3, "coral")) },
  drawer, register, money.tray { "till", w = 400, h = 116, x = 424, y = -286, display = ref "shizhao" },
  button { "okbutton", icon = "check", color = "leaf", w = 130, h = 110, x = 140, y = -256, off = true, anim = "pop" },
  ware("baicai", "leafy-green"), ware("wanjuche", "racing-car", 36), ware("regou", "hot-dog"), ware("niunai", "glass-of-milk", 30),
  ware("qiu", "soccer-ball"), ware("chengzhi", "beverage-box", 30),
  each(3, function(i) return node { "ti" .. i .. "Daizi", pic = "shopping-bags", size = 140, x = 290, y = -10, off = true } end),
  node { "qian_spine", x = 500, y = -20, paid(10), paid(20) },
  node { "drags", run = { DraggedCopy = { backTime = .5 } } },
  guided.speaker { "mimile_spine", friend = "orange", x = 219 },
}
