-- The four tabs of the shop's sheet, each of 984 x 560 and hidden at first.
local shop = include "shopParts"
local W, H = 984, 560

local function tab(name, fields, ...)
  return node { name, w = W, h = H, off = true, run = { [name] = fields }, { ... }, shop.notice {} }
end

local banner = node { "bannerItemPrefab", w = 464, h = 259, at = "top left", off = true, run = { BannerItem = {} },
  node { "bg", w = 464, h = 259, button = true, run = { Picture = {} }, focus(464, 259, 34),
    label { "name", text = "对战", style = "button", font = 40, x = -106, y = -94, edge = { 5, "ink" } },
    panel { "price", w = 130, h = 60, r = 30, x = 150, y = -88, shop.points { size = 42, x = -28, y = 2 },
      label { "num", text = "0", style = "head", font = 32, x = 22, y = 2 } } } }

local course = panel { "courseItemPrefab", w = 222, h = 259, r = 34, color = "cloud", at = "top left", off = true,
  run = { CourseItem = {} }, focus(222, 259, 34),
  shop.holder { "gameImage", w = 198, h = 120, y = 58, shop.badge { "icon", text = "免费", color = "sun", x = 62, y = 44 },
    shop.badge { "until", text = "玩到周日", w = 116, color = "sun", x = 42, y = 44 } },
  shop.badge { "wholeUnit", text = "单元", x = -62, y = 102 },
  label { "name", text = "课程", style = "head", font = 28, y = -24 },
  shop.price { "price", y = -82, shop.points { "cost", size = 42, x = -34, y = 3 }, shop.amount { "num", text = "0", x = 18 },
    node { "locked", off = true, node { pic = icon_picture("play", 36, "white"), x = -50, y = 3 },
      shop.amount { text = "去玩", x = 14 } } } }

local prop = panel { "propItemPrefab", w = 216, h = 280, r = 34, color = "cloud", off = true, run = { PropItem = {} },
  focus(216, 280, 34),
  shop.holder { "goods", size = 116, y = 42 },
  label { "Text", text = "道具", style = "head", font = 28, y = -30 },
  pill { "mynum", text = "已有：0", w = 140, h = 40, font = 24, x = 34, y = 122, off = true },
  shop.price { "price", y = -90, sign = "coin", coin { "coin", size = 44, x = -52, y = 3 }, shop.amount { "num", text = "0", x = 8 } } }

local function goods(name, list, w, columns, words)
  local h = w + 130
  return tab(name, { itemParent = ref(list .. "/content") },
    label { text = words, style = "head", font = 32, y = 232 },
    shop.shelves { list, w = W, h = 470, y = -40, columns = columns, top = (440 - h) / 2 },
    panel { "itemPrefab", w = w, h = h, r = 34, color = "cloud", off = true, focus(w, h, 34),
      shop.holder { "bg", size = w - 28, y = 64 },
      label { "Text", text = "商品", style = "head", font = 30, y = -h / 2 + 116 },
      shop.price { "price", y = -h / 2 + 54, shop.points { "cost", size = 42, x = -40, y = 3 },
        -- what costs money is blue, for the parents
        node { "yuan", button { w = 180, h = 68, color = "sky", button = false }, shop.amount { text = "￥", x = -46 } }, shop.amount { "num", text = "0", x = 16 } } })
end

return {
  tab("CoursePanel", { courseParent = ref "CourseScroll/content" },
    -- A little smaller, so that the next column looks in at the edge.
    scroll { "CourseScroll", w = 1080, h = 612, scale = .92, across = true }, banner, course),
  tab("PropPanel", { propParent = ref "PropScroll/content" }, shop.shelves { "PropScroll", w = W, h = H, columns = 4 }, prop),
  goods("VipPanel", "VipScroll", 272, 3, "用积分换会员，小游戏随时玩"),
  goods("ToyPanel", "ToyScroll", 216, 4, "和爸爸妈妈一起挑玩具，积分可以抵钱") }
