-- The wall of the hen house has a hole, and the fox waits beside it.
local carrying, actor = include "carrying", include "actor"

local function brick(size, c, more)
  local k = size / 140
  return picture(size, size, zoom(k, rect(3, 3, 134, 134, 18, deep(c, .25)) .. rect(3, 3, 134, 126, 18, down(light(c, .3), c))
    .. rect(14, 13, 112, 104, 12, "none", 'stroke="#FFF" stroke-width="4" opacity=".45"') .. (more or "")))
end
local stone = brick(140, "#B7A9A0", stroke("M40 50 h26 M78 86 h24", "#9A8B84", 6))
local tones = { "sky", "orange" }

local shapes = { { "##/##", 2, 2 }, { "##", 2, 1 }, { "#./##", 2, 2 }, { "###", 3, 1 } }
local function outlines(cell, c, fill)
  return each(shapes, function(shape)
    local w, h = shape[2] * cell, shape[3] * cell
    local d = shape[1] == "#./##" and ("M0 0 H%g V%g H%g V%g H0z"):format(cell, cell, w, h) or ("M0 0 H%g V%g H0z"):format(w, h)
    return picture(w, h, path(d, fill, edge("ink", 16) .. ' fill-opacity=".45"') .. path(d, "none", edge(c, 10)), { pad = 10 })
  end)
end
local focused, warned = outlines(72, "#FFD91F", "none"), outlines(140, "coral", "coral")

local function block(i)
  return node { tostring(i), x = -472, off = true, anim = "pop", node { "banner", y = 0, each(3, function(r)
    return node { "row" .. r, y = 0, each(3, function(c)
      return node { x = (c - 1.5) * 72, y = (1.5 - r) * 72, pic = brick(72, tones[i == 2 and 1 or 2]) }
    end) }
  end) }, node { "select", pic = focused[1], off = true } }
end

local wall = picture(604, 604, rect(0, 0, 604, 604, 26, "#B9793F", clay { rim = 6, drop = 8 }) .. rect(20, 20, 564, 564, 14, "#4A3270")
  .. times(16, function(i) return rect(26 + (i - 1) % 4 * 140, 26 + (i - 1) // 4 * 140, 132, 132, 16, "#5D4488") end), { pad = 24 })

-- A cloud of dust from a brick that the fox has shaken.
local dust = picture(110, 110, group(clay { rim = 5, dark = .12 }, times(7, function(i)
  local angle = math.rad(i * 360 / 7 + 20)
  return circle(55 + 26 * math.cos(angle), 57 + 20 * math.sin(angle), 15 + i % 3 * 3, "#FFF6E6")
end), oval(55, 57, 30, 24, "#FFF6E6")))

local stage = { y = -46, scale = .92 }
return carrying.scene("panel", "mapItemBtn", stage, lesson {
  theme = "farm", intro = "把墙补得满满的！", ask = "把三个方块都放进空位里！",
  voices = { T42L2Guide1 = "看看空位，把方块都放进去！", T42L2Guide2 = "按向右键，拿起方块！", T42L2Guide3 = "按方向键，移到亮的地方！",
    T42L2Guide4 = "按确定键放下！", T42L2Guide5 = "拖到亮的地方！", T42L2Guide6 = "拖动这个方块！" },
  sounds = { T42L2Attactk = "EffectWhoosh" },
  fields = { defaultTex = stone, btnMaxTex = each(tones, function(c) return brick(140, c) end), norSelctTex = focused, unSelectTex = warned },
  node { "stage", y = stage.y, scale = stage.scale, node { pic = wall }, panel { "tray", w = 270, h = 630, x = -446, y = -14, r = 34, color = "#FFF3DC" },
    carrying.map(function() return { pic = stone } end), node { "btns", y = 0, each(3, block) },
    node { "guideStep1", x = -140, y = 140, size = 280 }, node { "guideStep2", x = 140, y = -140, size = 280 }, node { "guideStep3", size = 280 },
    node { "bursts", y = 0 },
    node { "moveItem", off = true, node { "banner", y = 0 }, node { "select", pic = warned[1], off = true } },
    node { "huli_skill_baodian", off = true, pic = dust, anim = "pop" } },
  actor { "huliSpine", kind = "fox", size = 270, x = 460, y = -190, faces = -1 },
})
