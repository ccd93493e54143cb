-- A tab of what the child can wear: include "wardrobeTab" { class =, scroll =, words =, default = }.
local shop = include "shopParts"
local w, h = 204, 216

local function item(t)
  return piece(t, panel { w = w, h = h, r = 34, color = "cloud", button = true, focus(w, h, 34),
    node { "picture", size = 140, y = 26, pic = t.look, run = { Picture = { keepShape = true } } },
    label { "name", text = t.text, style = "head", font = 26, y = -72 },
    node { "useImg", x = 74, y = 80, off = true,
      pic = picture(56, 56, circle(28, 28, 28, "white") .. circle(28, 28, 24, "leaf") .. icon("check", 28, 28, 34, "white")) } },
    "look text")
end

return function(t)
  return node { w = 880, h = 520, run = { [t.class] = { itemParent = ref(t.scroll .. "/content") } },
    label { text = t.words, style = "head", font = 30, y = 240 },
    shop.shelves { t.scroll, w = 960, h = 480, y = -30, columns = 4, gap = 20,
      { t.default and item { "skinItem", look = t.default, text = "小橙子" } or nil,
        item { "shopItem", x = w + 20, look = stored("shopping-bags", 140), text = "去商店看看" } } },
    item { "itemPrefab", text = "名字", off = true } }
end
