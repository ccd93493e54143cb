-- shelf("PageH", title, {across =, lines =}): one of the ten scroll views, with the pattern of its books.
local demo = include "demoPage"

local function book(item, w, h, image, name)
  return panel { "book", w = w, h = h, r = 24, button = true, run = { [item] = {}, QBButton = {} }, focus(w - 16, h - 16, 20),
    piece(image, { name = "image", pic = "closed-book" }),
    piece(name, { name = "name", label { "text", text = "0 -- 0\n 0.png", font = 26 } }) }
end

return function(kind, title, o)
  local view = scroll { "qbScrollView", w = o.w or 1160, h = o.h or 440, across = o.across,
    (o.across or o.lines) and book("TestBookItem", 216, 212, { size = 116, y = 38 }, { y = -60 })
    or book("TestBookItemV", o.w, 136, { size = 104, x = -150 }, { x = 70 }) }
  view.run["QBScrollView" .. kind] = { lines = o.lines, space = { 16, 16 } }
  return demo.page { title = title, run = { ["QBScrollViewDemo" .. kind] = {} }, view }
end
