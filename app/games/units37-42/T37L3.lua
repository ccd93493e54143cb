-- A frozen garden bed with jewels under its ice; the shovels stand in a rack beside it.
local carrying = include "carrying"
local cell = 126
local function place(column, row) return (column - 2) * cell, (2 - row) * cell end

-- Slabs of ice lie on each other: one more front edge for each that has to be dug away.
local function sheet(layer, face, front)
  local step, thick, side = 15, 17, cell - 8
  local y = 3 + (3 - layer) * step
  return picture(cell, cell, rect(4, y, side, 72 + thick, 15, front) .. rect(4, y, side, 72, 15, down(light(face, .35), face))
    .. rect(7, y + 3, side - 6, 66, 12, "none", edge("white", 3)) .. stroke(("M88 %g l14 14 M72 %g l28 28"):format(y + 12, y + 12), "white", 4, 'opacity=".8"'))
end
local sheets = { sheet(1, "#CFF1FF", "#7CC4EC"), sheet(2, "#A5DEFF", "#4FA3E0"), sheet(3, "#7CC6FF", "#2F7FD0") }
local bed = picture(670, 670, rect(0, 0, 670, 670, 34, "#EAF6FF", clay { rim = 7, drop = 8 }) .. rect(16, 16, 638, 638, 20, "#7A5238")
  .. times(25, function(i)
    local x, y = 23 + (i - 1) % 5 * cell, 23 + (i - 1) // 5 * cell
    return rect(x, y, cell - 6, cell - 6, 14, "#96684A") .. stroke(("M%g %g l-5 -12 m5 12 l5 -14"):format(x + 20 + i * 37 % 80, y + 30 + i * 23 % 70), "#8FD46A", 4)
  end), { pad = 24 })

local function jewel(size, c)
  return picture(size, size, zoom(size / 100, path("M24 14 H76 L96 40 L50 92 L4 40z", c, edge(deep(c, .35), 4))
    .. path("M24 14 L34 40 H4z M76 14 L66 40 H96z M50 14 L66 40 H34z", light(c, .5)) .. path("M34 40 H66 L50 92z", light(c, .22))
    .. path("M66 40 H96 L50 92z", deep(c, .18))))
end

-- Its cells, how many across and down, its colour, and the rows of room that put its pivot in the picture's middle
local shovels = { { "A", "####", 4, 1, "orange" }, { "B", ".#./###", 3, 3, "sun" }, { "C", ".##/##.", 3, 2, "leaf" }, { "D", "##/##", 2, 2, "pink" } }
local function shovel(s, i)
  local spades = carrying.cells(s[2], function(c, r)
    return move(c * cell + 63, r * cell + 63, turn(35, 0, 0, stroke("M0 4 V-36 M-11 -38 H11", "#7A4A26", 9),
      path("M-21 0 H21 V20 Q18 38 0 46 Q-18 38 -21 20z", "white", edge(deep(s[5], .45), 4))))
  end)
  local pic = picture(s[3] * cell, s[4] * cell, group(clay { rim = 7 }, carrying.slab(s[2], cell, 6, 20, s[5])) .. table.concat(spades))
  return node { s[1], y = (2 - math.min(i, 3)) * 188, w = 200, h = 178, off = true, run = { ChanZiItem = {} },
    pic = picture(200, 178, rect(0, 0, 200, 178, 26, "#E3F2FF")), focus(188, 166, 22),
    node { "items", pic = pic, scale = .33, y = s[1] == "B" and -21 or 0 },
    label { "shuzi", text = "1", style = "button", font = 42, edge = { 5, "ink" }, x = 76, y = -62 } }
end

local function frame_at(name, column, row, w, h)
  local x, y = place(column + (w - 1) / 2, row + (h - 1) / 2)
  return node { name, x = x, y = y, w = w * cell, h = h * cell }
end
local function puff(name, kind, count) return node { name, off = true, run = { Particles = { kind = kind, count = count } } } end

local stage = { y = -54, scale = .85 }
return carrying.scene("carrier", "keys", stage, lesson {
  theme = "snow", intro = "挖开冰块，找到宝石！", ask = "把整个铲子放在冰上，挖出宝石！",
  voices = { PrimaryIntroduceT37L3_5 = "点一下，铲子就会转！", PrimaryIntroduceT37L3_6 = "把铲子拖到冰上亮的地方！",
    T37L3RemoteTurn = "按确定键，铲子就会转！", T37L3RemoteTake = "按向右键，拿起铲子！", T37L3RemotePut = "移到亮的地方，按确定键！" },
  sounds = { T37L3Rotate = "EffectCardTurn", T37L3Dig = "EffectClink" },
  panel { w = 228, h = 588, x = -440, y = -56, r = 34 }, node { "chanzi", x = -440, y = -54, each(shovels, shovel) },
  node { "show", x = 430, y = 120, each(3, function(i)
    return slot { tostring(i), size = 110, y = (1 - i) * 120 + 40,
      node { "jade_1", pic = jewel(92, "#FF3D6E"), off = true, anim = "pop" }, node { "jade_2", pic = jewel(66, "#FFB300"), off = true, anim = "pop" } }
  end) },
  node { "bushu", off = true, label { "found", text = "0" } },
  mascot { friend = "blueberry", size = 190, x = 470, y = -256 },
  node { "stage", y = stage.y, scale = stage.scale, node { pic = bed }, node { "jade", y = 0 },
    node { "ban", size = 5 * cell, each(25, function(i)
      local x, y = place((i - 1) % 5, (i - 1) // 5)
      return node { "gezi" .. i, x = x, y = y, off = true, pic = sheets[1], node { "crystal", pic = sheets[2] }, node { "diamond", pic = sheets[3] } }
    end) },
    node { "glint", alpha = .55 },  -- the jewels shine through the thickest ice
    frame_at("guide1", 1, 0, 1, 4), frame_at("guide2", 2, 2, 3, 2), frame_at("guide3", 2, 1, 2, 2),
    node { "jadeB", pic = jewel(236, "#FF3D6E"), off = true }, node { "jadeS", pic = jewel(104, "#FFB300"), off = true },
    node { "effects", puff("grass_TX", 6, 8), puff("ice_TX", 4, 8), puff("win_TX", 0, 20) } },
})
