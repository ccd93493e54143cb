-- The front page. Its cards come from the column QB_First_Column.
local guide, units = include "guideParts", dofile("assets/tables/units.lua")
local cardsY, mapPlace = 30, { at = "bottom right", x = -212, y = 92 }

local function menu_card()
  return panel { "content", w = 346, h = 372, r = 34, button = true, focus(346, 372, 34),
    node { "picture", w = 330, h = 350, y = 3, run = { Picture = {} } },
    panel { w = 290, h = 72, r = 36, y = -122, label { "name", text = "免费课", style = "head", font = 40, y = 2 } } }
end

local function map_button()
  return piece(mapPlace, button { "mapBtn", w = 340, h = 124, color = "orange",
    label { text = "去探险", style = "button", font = 50, x = 56, y = 6, edge = { 5, deep("orange", .5) } },
    node { "ani2", pic = "world-map", size = 150, scale = .8, x = -96, y = 12 } })
end

local function small_button(name, text, ...)
  return panel { name, w = 164, h = 76, r = 38, button = true, touch = 88, focus(164, 76, 38), { ... },
    label { text = text, style = "head", font = 30, x = 28, y = 2 } }
end
local function sign(name, word, off) return node { name, pic = word, size = 56, x = -42, y = 4, off = off } end

-- The figures of six units, who wait on the map
local function parade(first, i)
  local tint = units[first][5]
  return node { "ad" .. i, x = (i - 1) * 700, pic = picture(700, 110, rect(6, 0, 688, 110, 40, down(light(tint, .8), light(tint, .3)))
    .. times(6, function(n) return art(units[first + n - 1][3], n * 110 - 35, 55, 84) end)) }
end
local function arrow(way) return picture(76, 76, circle(38, 38, 36, "#FFFFFF") .. icon(way, 38, 38, 44, "grape", 8)) end

local nothingYet = "这里还在准备中，先去探险吧！"
return backdrop("meadow", { voices = { nothingYet },
  run = { FontPagePanel = { guideLayer = ref "FontPageGuide", mapBtn = ref "page/mapBtn", ani2 = ref "page/mapBtn/ani2",
    finger = ref "mid/finger" } },
  node { "page", fill = true,
    node { "userInfo", at = "top left", x = 170, y = -66,
      panel { w = 250, h = 68, r = 34, x = 30, label { "nickname", text = "小朋友", style = "head", font = 26, x = 22, y = 2 } },
      node { "head", size = 92, x = -98, button = true, focus(88, 88, 44), avatar { own = true },
        node { "vip", pic = "crown", size = 44, x = 28, y = 36, angle = -18, off = true },
        node { "ZuvireChildVip", pic = "ticket", size = 44, x = 28, y = 36, off = true } } },
    panel { "notice", w = 510, h = 60, r = 30, at = "top", x = -22, y = -66, run = { FeeBackUI = {} },
      node { pic = "megaphone", size = 44, x = -220, y = 2 },
      node { "mask", w = 420, h = 56, x = 22, run = { Mask = {} },
        label { "text", text = "", font = 26, y = 2 }, label { "text1", text = "", font = 26, y = 2 } } },
    row { "btns", at = "top right", x = -200, y = -66, gap = 24,
      small_button("orderBtn", "会员", sign("NormalOrder", "crown"), sign("ZuvireOrder", "ticket", true)),
      small_button("keFuBtn", "客服", sign("sign", "headphone")) },
    node { "mid", y = cardsY,
      node { "menuList", w = 1140, h = 450, solid = true, run = { ScrollRectFontPage = { horizontal = true, vertical = false } },
        node { "content", w = 1140, h = 450 } },
      node { "fontPageMenuItem", w = 380, h = 400, off = true, run = { FontPageMenuItem = {} }, menu_card() },
      node { "left", pic = arrow("back"), x = -600, off = true },
      node { "right", pic = arrow("next"), x = 600, off = true },
      pill { "none", text = nothingYet, w = 640, h = 110, font = 38, off = true },
      finger { "finger", x = 130, y = -70, off = true } },
    node { "banner", w = 700, h = 110, at = "bottom left", x = 374, y = 88, run = { Mask = {}, AdAni = { adItems = ref "items" } },
      node { "items", each({ 1, 7, 13 }, parade) } },
    round_button { "douYinBtn", icon = "play", color = "pink", at = "bottom right", x = -460, y = 90, off = true },
    map_button() },
  guide.layer { "FontPageGuide", run = { FontPageGuide = {} },
    node { "freeLessonItem", y = cardsY, off = true, piece({ finger { x = 130, y = -70 } }, menu_card()),
      guide.says { text = "点这里，先玩玩免费的课程！", w = 580, y = -270 } },
    piece({ off = true }, map_button()),
    node { "finger", at = "bottom right", x = -196, y = 92, off = true, finger { x = -240, angle = -108 },
      guide.says { text = "点一点，去地图上探险吧！", w = 560, x = -140, y = 170 } } } })
