-- Memberships side by side; below them what a parent may want to read first.
local parts = include "orderParts"
local cards = parts.cards

-- As in the shop, what one presses to buy is a coloured pill.
local tag = picture(196, 54, rect(0, 4, 196, 50, 25, deep("orange", .25)) .. rect(0, 0, 196, 49, 24, "orange"))
local white = { color = "white", edge = { 4, deep("orange", .55) } }
local function place(i)
  return panel { "place" .. i, w = 256, h = 240, r = 34, color = "cloud", y = -3, button = true, off = true, focus(256, 240, 34),
    node { "Image", pic = cards.month, y = 64, scale = .72 },
    label { "name", text = "月卡", style = "head", font = 32, y = 2 },
    label { "span", text = "30天", style = "note", font = 24, y = -30 },
    node { pic = tag, y = -81 },
    piece(white, label { "price", text = "29.9", style = "number", font = 40, x = -14, y = -79 }),
    piece(white, label { "yuan", text = "元", font = 26, w = 36, x = 80, y = -82 }),
    pill { "order", text = "已购买", w = 120, h = 44, font = 24, color = deep("leaf", .3), ink = "white", x = 66, y = 104, off = true },
    pill { "ImageAuto", text = "自动续费", w = 128, h = 44, font = 24, color = "sun", x = -62, y = 104, off = true } }
end

local function more(name, text, icon)
  return button { name, text = text, icon = icon, w = 290, h = 88, font = 30, color = "white", run = { ButtonMonoBehavior = {} },
    star { "selectedimg", size = 36, x = 126, y = 36, scale = 0 } }
end

local function link(name, text)
  return node { name, w = 190, h = 56, touch = 88, button = true, focus(190, 56, 20),
    label { text = text, style = "note", color = deep("sky", .5) } }
end

return backdrop("classroom", { "bg",
  run = { OrderPanel = { bg = ref "bg", lockUI = ref "lock", btnLocations = each(4, function(i) return ref("place" .. i) end),
    orderTypeImgs = { cards.year, cards.quarter, cards.month, cards.month_auto } } },
  panel { "sheet", w = 1184, h = 560, y = -52, r = 44 },
  node { "offer", label { "status", text = " ", font = 28, y = 191 },
    label { "conditions", text = " ", style = "note", font = 24, y = 145 },
    each(4, place), parts.notice { "notice", text = "正在加载…", retry = true, y = 22 },
    row { y = -192, gap = 32, more("btn_describe", "课程介绍", "info"), more("btn_myOrder", "我的订单", "menu"),
      more("btn_letter", "给家长的信", "heart") },
    row { y = -288, gap = 40, link("orderTipBtn", "会员须知"), link("serviceTipBtn", "服务协议"), link("privateTipBtn", "隐私协议") } },
  ribbon { "title", text = "开通会员", w = 380, color = "sky", y = 298 },
  parts.cover "popUpObj", parts.back(), include "ui/lock" })
