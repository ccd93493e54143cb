-- Every point that came and went, newest first.
local shop = include "shopParts"

return shop.page { says(), title = "积分明细", run = { GetIntegralLogPanel = {} },
  shop.points { size = 52, x = -504, y = 176 },
  shop.line { "txt_integral", text = " ", style = "head", font = 36, left = -468, wrap = 600, y = 176 },
  shop.list { "contentView", w = 1160, h = 450, y = -90, gap = 14, off = true,
    panel { "row", w = 1060, h = 88, r = 30, color = "cloud", button = true, focus(1060, 88, 30),
      shop.line { "txt_description", text = "说明", font = 30, left = -500, wrap = 540, y = 2 },
      label { "txt_add_date", text = "日期", style = "note", x = 220, y = 2 },
      label { "txt_add_integral", text = "0", style = "head", font = 36, x = 450, y = 2 } } },
  node { "noRows", y = -50, off = true, node { pic = friend("blueberry", 170, { mood = "smile", arms = "wave" }), y = 40 },
    label { text = "还没有积分记录", y = -80 } },
  shop.notice { text = "明细没有加载出来", y = -60 } }
