-- The points shop: a bar, and under it the zones in one list.
local shop = include "shopParts"
local W = 1200

local function cost(t)
  return piece(t, panel { "img_integral", w = 200, h = 56, r = 28, color = deep("leaf", .25),
    run = { PriceTag = { sign = "gem", num = "txt_integral" } },
    shop.points { "gem", size = 38, x = -73, y = 2, off = true },
    label { "txt_integral", text = " ", style = "head", font = 26, color = "white", y = 2 } })
end
local function tile(name, pictureHeight, ...)
  local w, h = 260, pictureHeight + 140
  return panel { name, w = w, h = h, r = 34, color = "cloud", button = true, off = true, focus(w, h, 34),
    shop.holder { "pic", w = w - 28, h = pictureHeight, y = 56 },
    node { "mask_title", y = -h / 2 + 100, label { "txt_title", text = "名字", style = "head", font = 28 } },
    cost { y = -h / 2 + 46 }, { ... } }
end
local function zone(name, columns)
  return node { name, w = W, h = 100, off = true, run = { Grid = { columns = columns, gap = 24, fit = true, top = 14, bottom = 10 } } }
end

local list = scroll { "list", w = W, h = 556, y = -54 }
list[1].run = { Column = { fit = true, across = 0, top = 8, bottom = 8 } }

return backdrop("fair", { says "看看想要什么？点一点！", solid = true,
  run = { IntegralShopPanel = { srollViewContent = ref "list/content" } },
  node { "board_menu", y = -56,
    panel { "img_board_bg", w = 1232, h = 580, r = 44 },
    panel { "img_board_bg_huawei", w = 1232, h = 580, r = 44, color = "#FFF6E6", off = true } },
  list, shop.notice { y = -40 },
  shop.back(),
  shop.purse { "btn_integral_add", id = "txt_integral_num", w = 180, at = "top left", x = 232, y = -62, sign = shop.points { size = 50 } },
  ribbon { "title", text = "积分商城", w = 200, h = 76, font = 36, x = -180, at = "top", y = -62 },
  panel { "unlock_message", w = 350, h = 88, r = 30, x = 134, at = "top", y = -62,
    label { "txt_unlock_message", text = " ", style = "head", font = 24, y = 19 },
    label { "txt_unlocktoday_message", text = " ", style = "head", font = 24, y = -13 } },
  shop.tool { "btn_integral_des", art = "light-bulb", text = "说明", x = 368, at = "top", y = -62 },
  shop.tool { "btn_myorder", art = "package", text = "订单", x = 468, at = "top", y = -62 },
  shop.tool { "btn_message", art = "envelope", text = "明细", x = 568, at = "top", y = -62, shop.dot "icon_message_bg" },

  node { "icon_group_title", w = W, h = 64, off = true, shop.holder { "icon", size = 56, x = -524 },
    shop.line { "name", text = "专区", style = "head", font = 36, left = -484, wrap = 400 } },
  zone("content_horizontal", 1), zone("content_lesson", 4), zone("content_vip", 4), zone("content_good", 4),
  panel { "item_horizontal", w = 1112, h = 108, r = 34, color = "cloud", button = true, off = true, focus(1112, 108, 34),
    shop.holder { "pic", w = 160, h = 90, x = -440, y = 2 },
    node { "mask_title", shop.line { "txt_title", text = "对战", style = "head", font = 40, left = -330, wrap = 500, y = 22 } },
    shop.line { text = "比一比，谁先爬到山顶", style = "note", font = 26, left = -330, wrap = 500, y = -24 },
    cost { x = 420 } },
  tile("item_lesson", 112, shop.badge { "wholeUnit", text = "单元", x = -78, y = 94 },
    shop.badge { "img_corner", text = "玩到周日", w = 116, color = "sun", x = 58, y = 94 },
    node { "play", y = -80, off = true, pic = icon_picture("play", 48, "leaf") }),
  tile("item_vip", 170), tile("item_good", 170), shop.to_top(W), shop.welcome() })
