-- The coin shop: the child, its tools and its coins above; a page of eight goods between two arrows.
local shop = include "shopParts"
local tools = dofile("assets/pictures/prop.lua")

local function bag(name, count, code, x)
  return panel { w = 140, h = 64, r = 32, x = x, at = "top", y = -62, node { name, pic = tools[code], size = 60, x = -36, y = 4 },
    label { count, text = "0", style = "head", font = 30, x = 26, y = 2 } }
end
local function good(number)
  return panel { "good" .. number, w = 220, h = 240, r = 34, color = "cloud", button = true, off = true, focus(220, 240, 34),
    shop.holder { "cellpic", size = 116, y = 52 }, label { "name", text = "道具", style = "head", font = 28, y = -28 },
    panel { "btn_pay", w = 170, h = 54, r = 27, color = deep("leaf", .25), y = -80,
      run = { PriceTag = { sign = "coin", num = "Textgold" } }, coin { "coin", size = 42, x = -52, y = 2 },
      label { "Textgold", text = "0", style = "head", font = 30, color = "white", x = 6, y = 2 } } }
end

return backdrop("city", { says "看看想要什么？点一点！", solid = true,
  run = { ShopPanel = { bags = { ref "bagDouble", ref "bagTips", ref "bagProtect" } } },
  panel { w = 1024, h = 580, r = 44, y = -56 }, grid { columns = 4, gap = 22, y = -38, each(8, good) },
  label { "pageText", text = " ", style = "note", y = -314 }, shop.notice { y = -40 },
  round_button { "leftBtn", icon = "back", color = "orange", x = -570, y = -40, off = true },
  round_button { "rightBtn", icon = "next", color = "orange", x = 570, y = -40, off = true },
  shop.back(),
  panel { w = 260, h = 64, r = 32, x = -340, at = "top", y = -62, avatar { "pho", own = true, size = 88, x = -106 },
    label { "phoName", text = "小朋友", style = "head", font = 30, x = 30, y = 2 } },
  bag("bagDouble", "toolStrengthen", "QBprop_qbjbmfb", -80), bag("bagTips", "toolTips", "QB_prop_tsys", 76),
  bag("bagProtect", "toolProtect", "QB_prop_mkqbjp", 232),
  panel { w = 220, h = 64, r = 32, x = 470, at = "top", y = -62, coin { size = 68, x = -84, y = 2 },
    label { "coinText", text = "0", style = "head", font = 32, x = 24, y = 2 } },
  node { "root" } })
