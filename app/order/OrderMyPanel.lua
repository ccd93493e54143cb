-- What the family holds, a tile each.
local parts = include "orderParts"
local card, cards = parts.card, parts.cards
local imgs = { card("leaf", "seedling"), card("orange", "deciduous-tree"), card("sky", "rocket"), card("grape", "books"),
  card("pink", "open-book"), cards.month, cards.quarter, cards.year, cards.month_auto, card("sun", "wrapped-gift") }

return parts.page { title = "我的订单", run = { OrderMyPanel = { imgs = imgs } },
  parts.line { text = "生效中的订单", style = "head", font = 32, left = -530, wrap = 220, y = 178 },
  parts.line { "num", text = "0", style = "head", font = 32, color = deep("sky", .4), left = -322, wrap = 100, y = 178 },
  parts.list { "tiles", w = 1140, h = 460, y = -82, lines = 4, off = true,
    panel { "orderItem", w = 248, h = 248, r = 34, color = "cloud", button = true, focus(248, 248, 34),
      node { "Image", pic = imgs[10], y = 54, scale = .9 },
      label { "name", text = "会员", style = "head", font = 30, y = -24 },
      label { "bought", text = " ", style = "note", font = 24, wrap = 236, y = -60 },
      label { "until", text = "2030-12-31 到期", style = "note", font = 24, y = -96 } } },
  parts.notice { "orderNoTxt", text = "正在加载…", y = -50 } }
