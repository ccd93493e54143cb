-- shelf("PageH", title, {across =, lines =}): one of the ten scroll views, with the pattern of its books.
local demo = include "demoPage"

local function book(item, cell, image, name)
  return demo.cell(cell, { "book", run = { [item] = {}, QBButton = {} },
    piece(image, { name = "image", pic = "closed-book" }),
    piece(name, { name = "name", label { "text", text = "0 -- 0\n 0.png", font = 24 } }) })
end

return function(kind, title, o)
  local isCard = o.across or o.lines
  local height = not isCard and 438 or o.lines and 440 or 220
  local view = scroll { "qbScrollView", w = isCard and 1160 or 600, h = height, across = o.across,
    isCard and book("TestBookItem", { 232, 220, 188, 176 }, { size = 92, y = 34 }, { y = -48 })
    or book("TestBookItemV", { 600, 146, 500, 108 }, { size = 84, x = -150, y = 2 }, { x = 70, y = 2 }) }
  view.run["QBScrollView" .. kind] = { lines = o.lines }
  return demo.page { title = title, run = { ["QBScrollViewDemo" .. kind] = {} }, view }
end
