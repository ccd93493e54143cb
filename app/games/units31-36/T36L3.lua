-- A store room full of crates with one door, and the bear who collects the gems in a case.
local puppet = include "puppets"
local cell = 97

local function gem(c)
  return picture(200, 200, path("M50 36 H150 L190 84 L100 184 L10 84z", c, edge("white", 8)) .. path("M50 36 L72 84 H10z M150 36 L128 84 H190z", light(c, .3))
    .. path("M100 36 L72 84 H128z", light(c, .6)) .. path("M128 84 H190 L100 184z", deep(c, .2)) .. path("M72 84 H128 L100 184z", light(c, .2)))
end
local gems = { gem "#FF3D6E", gem "#16BFB0", gem "#8A5CF0" }

local function block(name, wide, upright, c, more)
  local w, h = wide * cell - 8, upright * cell - 8
  local arrows = upright == 1 and icon("back", 26, h / 2 - 3, 36, "white") .. icon("next", w - 26, h / 2 - 3, 36, "white")
    or icon("up", w / 2, 26, 36, "white") .. icon("down", w / 2, h - 32, 36, "white")
  return node { name, off = true, more, pic = picture(w, h, rect(0, 0, w, h, 18, deep(c, .3)) .. rect(0, 0, w, h - 7, 18, down(light(c, .3), c))
      .. rect(5, 5, w - 10, h - 17, 14, "none", 'stroke="#FFF" stroke-width="3" opacity=".4"') .. arrows),
    node { "lit", off = true, pic = picture(w, h, rect(0, 0, w, h, 18, "#FFFFFF", 'fill-opacity=".3" ' .. edge("white", 8)), { pad = 5 }) } }
end

local side = 6 * cell + 36
local room = picture(side + 160, side, move(80, 0, group(clay { rim = 7, drop = 8 }, rect(0, 0, side, side, 34, "#9B74D6"))
  .. rect(16, 16, side - 32, side - 32, 20, "#F1ECFF") .. rect(18, 18 + 2 * cell, side + 56, cell, 14, "#FFF0B0")
  .. times(36, function(i) return rect(24 + (i - 1) % 6 * cell, 24 + (i - 1) // 6 * cell, cell - 12, cell - 12, 14, "#C9BDEE", 'opacity=".35"') end)
  .. icon("next", side + 10, 18 + 2.5 * cell, 56, "orange") .. icon("next", side + 40, 18 + 2.5 * cell, 56, "orange")), { pad = 22 })
local case = picture(330, 120, group(clay { rim = 6, drop = 6 }, rect(0, 0, 330, 120, 34, "sun"))
  .. times(3, function(i) return circle(i * 100 - 35, 58, 44, down("#B9770A", "#E8A400")) end), { pad = 18 })
local rays = picture(420, 420, circle(210, 210, 210, glow({ "#FFFBE0", .3, .95 }, { "#FFE766", 1, 0 })), { detail = .3 })
local cheer = { mood = "glad", up = { 0, 0, .3, .14, .6, 0 }, armL = { 0, -105, .3, -135, .6, -105 }, armR = { 0, 105, .3, 135, .6, 105 } }

return lesson {
  theme = "night", intro = "让宝石滑出门！",
  voices = { PrimaryIntroduceT36L3_1 = "按确定键，让方块滑走！", PrimaryIntroduceT36L3_2 = "自己试一试！",
    PrimaryIntroduceT36L3_3 = "移开挡路的，让宝石滑出门！", PrimaryIntroduceT36L3_4 = "跟着小手，把方块滑走！" },
  sounds = { T36L3HuanHu = "EffectGiggle", T36L3Guang = "EffectReward", T36L3BaoShi = "EffectClink" },
  fields = { baoShiList = ref "aocao" },
  node { "templates", block("Heng2", 2, 1, "sky"), block("Heng3", 3, 1, "#5B7CF0"), block("Shu2", 1, 2, "leaf"),
    block("Shu3", 1, 3, "wood"), block("Target", 2, 1, "#FFB81C", node { "gem", pic = gems[1], size = 76, y = 3 }) },
  node { "xiaoxing", x = 1000, y = -60, puppet { "xiaoxing_spine", kind = "bear", size = 250, y = 20, faces = -1, clips = { huanhu = cheer } },
    node { pic = case, y = -170 }, node { "aocao", y = -168, each(gems, function(pic, i)
      return node { "gem" .. i, pic = pic, size = 70, x = (i - 2) * 100, off = true }
    end) } },
  node { "kuang", x = -1200, y = -54, scale = .94, pic = room, node { "Level" }, board { "cursorBoard", cell = cell },
    node { "FigerGuide", off = true, finger { "pointer", x = 24, y = -46 } } },
  node { "guangsu_spine", off = true, anim = "pop", node { pic = rays }, node { "Image", pic = gems[1] } },
  node { "baoshi_texiao", off = true, run = { Particles = {} } },
}
