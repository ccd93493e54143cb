-- A road through the hills, broken into nine tiles.
local parts = include "adventure"
local cell, sand = 164, "#FBE3A8"

local function way(d) return stroke(d, "#C9975A", 76, 'style="stroke-linecap:butt"') .. stroke(d, sand, 64, 'style="stroke-linecap:butt"') end
local function tile(name, d, things)
  local lawn = rect(2, 2, cell - 4, cell - 4, 16, down("#C9F2A4", "#A9E487"), edge("#7CC963", 3))
  return node { name, node { anim = "pop", node { "picture", pic = picture(cell, cell, lawn .. (d and way(d) or "") .. things),
    d and node { "lit", off = true, anim = "fade", pic = picture(cell, cell, stroke(d, "orange", 12, 'stroke-dasharray="1 24"')) } or nil } } }
end
local function stretch(name, x, y, sign)
  return node { x = x, y = y, pic = picture(560, 80, way("M0 40 H560")), node { name, pic = sign, size = 96, x = x < 0 and -10 or -150, y = 84 } }
end
local function walker(name, pic)
  return node { name, off = true, run = { Anim = { clips = { zou = { loop = true, seconds = .4, turn = 7 } } } }, node { pic = pic, y = 52 } }
end

return lesson {
  theme = "meadow", intro = "点一点，转动路块，把路接起来！", friend = "pear",
  voices = { T17L2Prologue = "看，路块转一转，路就通啦，小兔可以走过去了！" },
  sounds = { T17L2LumianDaoluTanchu = "EffectPop", T17L2DaoluXuanzhuan = "EffectCardTurn", T17L2Zoulu = "EffectTick" },
  node { pic = picture(1600, 960, move(0, 120, lawn("#9FDD80", 17) .. art("evergreen-tree", 280, 280, 170) .. art("deciduous-tree", 420, 340, 130)
    .. art("rock", 1180, 560, 90) .. art("evergreen-tree", 1330, 520, 180) .. art("tulip", 1120, 650, 54))) },
  node { y = -54, panel { w = 3 * cell + 24, h = 3 * cell + 28, y = -2, r = 26, color = "wood" },
    stretch("rukou", -526, -cell, "tent"), stretch("chukou", 526, cell, "japanese-castle"),
    node { "tiles" }, board { "board", cell = cell },
    node { "renwu", walker("renwu_Mimile", parts.figure("rabbit-face", "pink", 150)),
      walker("renwu_Xiaoxing", parts.figure("bear", "sky", 150)), walker("renwu_Guozai", friend("orange", 136)) } },
  node { "kinds", off = true, tile("straight", "M82 0 V164", art("herb", 22, 40, 30)), tile("bend", "M82 0 V30 Q82 82 134 82 H164", art("blossom", 34, 130, 36)),
    tile("lawn", nil, art("blossom", 56, 60, 50) .. art("four-leaf-clover", 108, 108, 52)) },
  parts.sparks("caidai", { kind = 1, y = 120 }),
}
