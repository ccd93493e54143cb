-- Friends who have helped since the last time.
local card = include "cardParts"
return dialog { says(), "ShareHelpListPanel", w = 820, h = 560, close = true, run = { ShareHelpListPanel = { contentView = ref "content" } },
  plate { text = "好友来助力啦", w = 440, y = 280 },
  panel { "helper", w = 680, h = 96, r = 28, color = "cloud", off = true, button = true, focus(680, 96, 28),
    card.head("pic", 60, { x = -286, y = 2 }),
    label { "txt_description", text = " ", font = 28, align = "left", wrap = 490, x = 13 },
    label { "txt_add_integral", text = "+1", style = "head", font = 36, color = "#B34A00", x = 294 } },
  node { w = 780, h = 380, y = 14, solid = true, run = { ScrollView = {} },
    node { "content", w = 780, h = 380, run = { Column = { gap = 12, top = 14, bottom = 14, fit = true } } } },
  label { "txt_integral", text = " ", style = "head", font = 34, y = -222 } }
