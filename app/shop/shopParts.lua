-- What the shops' pages are made of: local shop = include "shopParts". ShopViews.h fills them.
local order = include "order/orderParts"
local shop = { page = order.page, line = order.line, list = order.list, back = order.back }

function shop.points(t) return piece(t, { pic = "gem-stone" }) end
function shop.holder(t) return piece(t, { run = { Picture = { keepShape = true } } }) end  -- for a picture of the server's

-- notice{text =}: nothing came; hidden at first
function shop.notice(t)
  return piece(t, { name = "notice", off = true,
    node { pic = friend("blueberry", 170, { mood = "smile", arms = "wave" }), y = 90 },
    label { text = t.text or "货架还没有摆好", y = -26, run = { WhyEmpty = {} } },
    button { "retryBtn", text = "再试一次", icon = "again", w = 280, h = 88, y = -110, color = "leaf",
      says "还没有准备好，再试一次吧！" } }, "text")
end

-- amount{"num", text =}: white figures on a green button
function shop.amount(t)
  return piece(t, label { style = "button", font = 32, y = 3, edge = { 4, deep("leaf", .5) } })
end

-- price{"price", y =, sign = "cost" or "coin", ...}: the button that buys
function shop.price(t)
  local price = button(piece(t, { w = 180, h = 68, touch = 88, color = "leaf", run = { PriceTag = { sign = t.sign } } }, "sign"))
  table.remove(price, 1)  -- its ring: the tile has one
  return price
end

-- tool{"btnMail", art =, text =}: a button of the top bar
function shop.tool(t)
  return piece(t, { w = 90, h = 100, button = true, focus(90, 88, 24), node { pic = t.art, size = 62, y = 16 },
    label { text = t.text, style = "button", font = 24, y = -32, edge = { 4, "ink" } } }, "art text")
end
function shop.dot(name)
  return node { name, x = 30, y = 40, off = true, pic = picture(28, 28, circle(14, 14, 14, "white") .. circle(14, 14, 11, "coral")) }
end

-- purse{"jifen", w =, sign =, id =}: a balance that leads on
function shop.purse(t)
  t.sign.x, t.sign.y = -t.w / 2 + 34, 2
  return piece(t, panel { w = t.w, h = 68, r = 34, button = true, touch = 88, focus(t.w, 68, 34), t.sign,
    label { t.id or "text", text = " ", style = "head", font = 30, x = 12, y = 2 },
    node { pic = icon_picture("next", 24, "soft"), x = t.w / 2 - 22, y = 2 } }, "w sign id")
end

function shop.welcome() return toast { "welcome", text = "新版福利送10积分", off = true, y = 70 } end
function shop.to_top(w)
  return node { "board_totop", w = w, h = 120, off = true, round_button { "icon", icon = "up", size = 88, color = "sky" } }
end
function shop.badge(t) return pill(piece(t, { w = 76, h = 36, font = 24, off = true })) end

-- shelves{"name", w =, h =, columns =}: a window on a grid that code fills
function shop.shelves(t)
  local view = scroll { t[1], w = t.w, h = t.h, y = t.y, kids_of(t) }
  view[1].run = { Grid = { columns = t.columns, gap = t.gap or 24, fit = true, left = t.side or 12, right = t.side or 12,
    top = t.top or 20, bottom = 24 } }
  return view
end

return shop
