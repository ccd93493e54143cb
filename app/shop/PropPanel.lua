-- A tab of 960 x 540 for the shop's sheet.
local list = scroll { "PropScroll", w = 960, h = 540 }
list[1].run = { Grid = { columns = 4, gap = 24, fit = true, left = 12, right = 12, top = 12, bottom = 24 } }

return node { w = 960, h = 540, run = { PropPanel = { propParent = ref "content" } }, list,
  panel { "propItemPrefab", w = 216, h = 300, r = 34, color = "cloud", off = true, run = { PropItem = {} },
    node { "goods", size = 140, y = 64, run = { Picture = { keepShape = true } } },
    label { "Text", text = "道具", style = "head", font = 28, y = -28 },
    pill { "mynum", text = "已有：0", w = 140, h = 40, font = 24, x = 34, y = 126, off = true },
    button { "price", w = 180, h = 72, touch = 88, color = "leaf", y = -94, coin { "coin", size = 44, x = -52, y = 3 },
      label { "num", text = "0", style = "button", font = 32, x = 8, y = 3, edge = { 4, deep("leaf", .5) } } } } }
