-- All photo frames; those that the child owns come first.
local shop = include "shopParts"

local function state(name, text, tint, ink)
  return panel { name, w = 200, h = 80, r = 34, color = tint, off = true,
    label { text = text, style = "head", font = 32, color = ink, y = 2 } }
end

return shop.page { says "挑一个漂亮的相框吧！", title = "我的相框", run = { PotoFramesPanel = { parent = ref "Scroll/content", toast = ref "mask" } },
  over = { include "ui/toast" },
  shop.shelves { "Scroll", w = 1100, h = 520, y = -52, columns = 3, gap = 40, top = 50 },
  panel { "itemPrefab", w = 300, h = 420, r = 34, color = "cloud", off = true, focus(300, 420, 34),
    node { pic = icon_picture("user", 110, "line"), y = 76 }, shop.holder { "pic", size = 230, y = 76 },
    label { "name", text = "相框", style = "head", font = 34, y = -72 },
    node { "btn", w = 200, h = 88, y = -148, button = true,
      state("use", "戴上", deep("leaf", .25), "white"), state("apply", "使用中", "sun", "ink"),
      state("loss", "未获得", "paper", "soft") } },
  shop.notice { text = "相框没有加载出来", y = -50 } }
