-- A fast-food counter: the customer's order in a bubble with its time bar, a plate of three, six dishes and two machines.
local guided, customers = include "guided", include "customers"
local solid = guided.solid

local tart = solid(100, 100, path("M6 46 L18 82 Q50 94 82 82 L94 46z", "#D9954A"), stroke("M26 60 l4 22 M50 64 v22 M74 60 l-4 22", "#B8742F", 4),
  oval(50, 46, 46, 22, "#F2BE6E"), oval(50, 45, 36, 15, "#FFDD55"), oval(42, 43, 9, 4, "#C9772B"), oval(62, 49, 6, 3, "#C9772B"))
local foods = { { "bingqilin", "soft-ice-cream" }, { "danta", tart }, { "hanbao", "hamburger" }, { "jiroujuan", "burrito" },
  { "kele", "cup-with-straw" }, { "pisha", "pizza" }, { "regou", "hot-dog" }, { "shutiao", "french-fries" } }
local look = {}
for _, food in ipairs(foods) do look[food[1]] = food[2] end

local function any_food(size)
  return node { "food", each(foods, function(food) return node { food[1], pic = food[2], size = size, off = true, anim = "enter" } end) }
end
local function bubble(number, x)
  local name = "duihuakuang" .. number
  local function bar(c) return picture(250, 20, rect(0, 0, 250, 20, 10, c)) end
  return node { name, x = x, y = 138, off = true, anim = "pop", pic = customers.bubble(330, 190, 1),
    each(3, function(n)
      return node { name .. "shiwu" .. n, x = n * 102 - 204, y = 26, pic = picture(96, 104, rect(0, 0, 96, 104, 22, "cloud")), any_food(90),
        mark { "tick", good = true, scale = .19, x = 26, y = -40 }, mark { "cross", scale = .19, x = 26, y = -40 } }
    end),
    node { name .. "shijiantiao1", pic = bar("leaf"), x = 20, y = -62 }, node { name .. "shijiantiao2", pic = bar("#D9CFF5"), x = 20, y = -62, angle = 180 },
    node { pic = "alarm-clock", size = 44, x = -132, y = -60 } }
end
local function dish(name, food, x)
  return card { name, art = look[food], w = 128, h = 114, size = 90, lip = "orange", x = x, y = -277 }
end
local function machine(name, food, x, c, inside)
  return node { name .. "Button", x = x, y = -108, w = 170, h = 200, button = true, focus(170, 200, 26),
    node { name .. "ji_spine", run = guided.clips { [food] = { x = { 0, 0, .2, 4, .5, -4, .8, 4, 1.1, -4, 1.4, 4, 1.7, 0 },
        parts = { made = { scale = { 0, 1, .1, .3, 1.5, 1.1, 1.7, 1 } } } } },
      pic = solid(170, 200, rect(0, 0, 170, 200, 26, c), rect(16, 62, 138, 120, 16, "#FFF6E5"), inside),
      node { "made", pic = look[food], size = 96, y = -28 } } }
end
local function customer(name, head, fur, shirt)
  return customers.customer { name, head = head, fur = fur, shirt = shirt, beside = { -138, 92 } }
end
local function serve(name, x, off)
  return node { name, x = x, y = 110, w = 220, h = 216, button = true, off = off, focus(220, 216, 50), halo { "ready", size = 270, y = -14, off = true } }
end

local window = rect(930, 130, 440, 230, 26, "#FFFFFF") .. rect(944, 144, 412, 202, 16, down("#9FDEFF", "#E6F8FF"))
  .. art("deciduous-tree", 1020, 284, 124) .. art("house-with-garden", 1250, 280, 130) .. art("cloud", 1130, 200, 80)
return guided.lesson {
  theme = "kitchen", friend = "blueberry", intro = "记住客人要哪三样，选好再点客人！",
  voices = { T13L4Yunyun = "先看我怎么招待客人吧！", PrimaryIntroduceT13L4Prologue = "照着点三样，再点一点客人。",
    PrimaryIntroduceT13L4ShijianDao = "时间到啦！", PrimaryIntroduceT13L4Zhuangman = "哎呀，盘子已经装满了！",
    PrimaryIntroduceT13L4ShiwuBugou = "还不够，要装三样哦！" },
  sounds = { T13L4Dui = "EffectWinStar1", T13L4Cuo = "EffectError1", T13L4Keleji = "EffectSplash", T13L4YouzhaShutiao = "EffectSpray",
    T13L4NanNu = "EffectSob", T13L4NvNu = "EffectSob", T13L4NanXiao = "EffectGiggle", T13L4NvXiao = "EffectGiggle",
    T13L4PanziFei = "EffectCardFly", T13L4RenwuJinchang = "EffectSteps", T13L4ShiwuChuxian = "EffectPop" },
  guided.room("#FFE8B8", "#FFE8B8", -60, guided.awning("coral") .. window),
  serve("gukeButton", -138), serve("gukeButton2", 362, true),
  node { "kerens", customer("xiongmao_spine", "panda", "#4A4458", "leaf"), customer("lu_spine", "deer", "#E8A560", "pink"),
    customer("kaola_spine", "koala", "#B5B2C4", "sky"), customer("houzi_spine", "monkey-face", "#B98560", "sun") },
  guided.counter(-66, "#FF9E8A"), bubble(1, -452), bubble(2, 100),
  machine("kele", "kele", -520, "#4C8DF0", rect(68, 56, 34, 18, 6, "stone") .. times(3, function(i) return circle(i * 42, 30, 12, "white") end)),
  machine("shutiao", "shutiao", 300, "#F2A93A", rect(24, 20, 80, 20, 10, "#FFF6E5") .. circle(134, 30, 13, "coral")),
  dish("hanbaoButton", "hanbao", -295), dish("regouButton", "regou", -147), dish("bingqilinButton", "bingqilin", 1),
  dish("jiroujuanButton", "jiroujuan", 149), dish("pisaButton", "pisha", 297), dish("dantaButton", "danta", 445),
  node { "panzi", x = -188.5, y = -138.4, node { y = -26, pic = solid(390, 84, oval(195, 42, 195, 42, "#FFFFFF"), oval(195, 40, 166, 28, "#E9F3FF")) },
    each(3, function(n) return node { "panzishiwu" .. n, x = n * 110 - 220, y = 8, size = 100, any_food(100), focus(96, 100, 24) } end) },
  node { "drags", run = { DraggedCopy = {} } },
  guided.speaker { "yunyun_spine", friend = "blueberry", x = 335 },
}
