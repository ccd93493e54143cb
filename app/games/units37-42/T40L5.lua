-- The school yard: the eagle's young sit on a board, and the friends answer with pieces that carry stars.
local carrying, actor, burst = include "carrying", include "actor", include "burst"

-- Its cells, its colour, and the cells with a star. With these stars each layer has one solution only.
local pieces = {
  { "#./##", "coral", { 1, 1 } }, { ".#/##", "sky", { 1, 1 } }, { ".#/##", "leaf", { 0, 1 } }, { "##", "grape", { 0, 0 } },
  { "#./##", "orange", { 0, 0 }, { 1, 1 } }, { "##", "stone" },
}
local function height(p) return p[1]:find("/") and 280 or 140 end
local function on_cell(p, column, row, t) return piece(t, { x = (column - .5) * 140, y = height(p) / 2 - (row + .5) * 140 }) end
local function marked(p, make) return each({ p[3], p[4] }, function(at, i) return on_cell(p, at[1], at[2], make(i > 1 and "1" or "")) end) end

local function slab(p)
  local dots = carrying.cells(p[1], function(c, r) return rect(c * 140 + 24, r * 140 + 22, 92, 92, 22, light(p[2], .3)) end)
  return picture(280, height(p), group(clay { rim = 7 }, carrying.slab(p[1], 140, 5, 22, p[2])) .. table.concat(dots))
end
local function eagle(size) return picture(size, size, art("young-eagle", size / 2, size / 2, size), { pad = 6 }) end
local small, large = eagle(112), eagle(220)

local spark = picture(110, 110, path(star_path(55, 58, 44), "#FFE14A", edge("ink", 14)) .. path(star_path(55, 58, 44), "#FFE14A", edge("#FFE14A", 6)))
local sparkling = { Anim = { clips = { moren = { scale = { 0, .8, .2, 1 } }, baodian = { loop = true, seconds = 1.6, turn = 8 } } } }

local turning = icon_picture("again", 34, "grape", 8)  -- a tap turns it
local function button_of(p, i)
  return node { tostring(i), y = (3 - i) * 113, w = 136, h = 108, pic = picture(136, 108, rect(0, 0, 136, 108, 22, "cloud")), focus(124, 96, 20),
    node { x = 52, y = 36, pic = turning, flip = true }, node { "content", x = -8, node { "piece", scale = .34, pic = slab(p),
      node { "cells", y = 0, carrying.cells(p[1], function(c, r) return on_cell(p, c, r, {}) end) },
      node { "stars", y = 0, marked(p, function(n) return { "baodian_spine" .. n, pic = spark, run = sparkling } end) },
      node { "select", off = true, pic = picture(280, height(p), group('opacity=".7"', carrying.slab(p[1], 140, 0, 24, "#D81B4A"))) } } } }
end

local function solution(p, i)
  return node { "item" .. i, w = 280, h = height(p), off = true, pic = not p[3] and slab(p) or nil,
    node { "eagles", y = 0, marked(p, function(n) return { "ying_spine" .. n, pic = small, anim = "pop" } end) } }
end

local yard = picture(600, 600, rect(0, 0, 600, 600, 30, "wood", clay { rim = 6, drop = 8 })
  .. times(16, function(i) return rect(23 + (i - 1) % 4 * 140, 23 + (i - 1) // 4 * 140, 134, 134, 16, "#FFF4D9") end), { pad = 24 })
local function friend_at(kind, x, y)
  return actor { kind, kind = kind, size = 170, x = x, y = y, faces = 1,
    node { "ying_attack_TX", off = true, y = 80, pic = "dizzy", size = 80, anim = "pop" } }
end
local function hit(name, x) return node { name, off = true, x = x, y = 20, pic = burst(84), anim = "pop" } end

local stage = { x = -50, y = -52, scale = .94 }
return carrying.scene("dragPanel", "curItem", stage, lesson {
  theme = "meadow", intro = "用星星盖住小老鹰！", ask = "转一转，把格子拼满，让星星盖住老鹰！",
  voices = { T40L5Guide1 = "每颗星星都要盖住老鹰！", T40L5Guide2 = "按向右键，拿起图形！", T40L5Guide4 = "按方向键，移到亮的地方！",
    T40L5Guide5 = "按确定键放下！", T40L5Guide6 = "拖到亮的地方！", T40L5Guide7 = "拖动这个图形！", T40L5Guide8 = "点一下，图形就会转！" },
  sounds = { T40L5Cry = "EffectWhoosh", T40L5Rotate = "EffectCardTurn", T40L5Attack = "EffectBurst" },
  panel { "rack", w = 164, h = 596, x = -440, y = -54, r = 32 }, node { "btns", x = -440, y = -52, each({ table.unpack(pieces, 1, 5) }, button_of) },
  node { "eagle", x = 460, y = 60, pic = large, run = { Anim = { clips = { idle = { loop = true, seconds = 2, y = 10 },
    attack = { y = { 0, 0, .25, 24, .5, -50, .9, 0 }, turn = { 0, 0, .5, 20, .9, 0 } },
    hit = { turn = { 0, 0, .5, 0, .7, -25, 1, 10, 1.3, -30, 1.8, 0 }, x = { 0, 0, .5, 0, .7, 30, 1.3, 50, 1.8, 0 } } } } } },
  node { "players", y = 0, friend_at("bear", 330, -250), friend_at("cat", 450, -230), friend_at("rabbit", 565, -250) },
  node { "stage", x = stage.x, y = stage.y, scale = stage.scale, node { pic = yard }, carrying.map(function() return {} end),
    node { "panel", y = 0, each(pieces, solution) }, node { "dragEndPanel", y = 0 } },
  node { "txs", y = 0, node { "ying_attack", off = true, x = 450, y = 20, pic = "tornado", size = 170 },
    node { "xiaoxing_attack", off = true, x = 340, y = -200, pic = "glowing-star", size = 70 },
    node { "tangtang_attack", off = true, x = 560, y = -200, pic = "carrot", size = 70 }, hit("xiaoxing_attack_TX", 376), hit("tangtang_attack_TX", 546) },
  countdown { "gameTime", minutes = false },
})
