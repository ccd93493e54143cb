-- A pit in the museum, paved in the shape of a cross, where clay warriors stand.
local cell = 80
local function on_cross(r, c) return math.abs(r - 3) <= 1 or math.abs(c - 3) <= 1 end
local function all(draw)
  return times(49, function(i)
    local r, c = (i - 1) // 7, (i - 1) % 7
    return on_cross(r, c) and draw(14 + c * cell, 14 + r * cell) or ""
  end)
end
local pit = picture(588, 588, group(clay { rim = 6, drop = 6 }, rect(160, 0, 268, 588, 24, "#9C6B48"), rect(0, 160, 588, 268, 24, "#9C6B48"))
  .. all(function(x, y) return rect(x + 3, y + 3, cell - 6, cell - 6, 12, "#FFF0D2") .. oval(x + 40, y + 44, 20, 17, "#EBD3A6") end), { pad = 20 })

local warrior = picture(88, 88, art("clay-warrior", 44, 47, 76), { pad = 8 })
local lock = picture(cell, cell, rect(2, 2, cell - 4, cell - 4, 14, "#9BF0A8", edge("#1E9E48", 6)), { pad = 4 })
local landing = picture(cell, cell, circle(cell / 2, cell / 2, 22, "#9BF0A8", edge("#1E9E48", 6)), { pad = 4 })
local function line(r)
  return node { "line" .. r, y = 0, each(7, function(i)
    return on_cross(r, i - 1) and node { "btn" .. i - 1, x = (i - 4) * cell, y = (3 - r) * cell, size = cell,
      node { "lock", pic = lock, off = true }, node { "landing", pic = landing, off = true, anim = "pulse" }, node { "banner", off = true, node { pic = warrior, y = 3 } } } or false
  end) }
end

return include "layers" (lesson {
  theme = "museum", intro = "跳一跳，只{zhi3}留下一个小兵俑！", ask = "点小兵俑跳过旁边的，最后只{zhi3}留一个！",
  voices = { T41L5Guide2 = "先选一个小兵俑！", T41L5Guide1 = "按确定键，选中它！", T41L5Guide4 = "点一下这个小兵俑！",
    T41L5Guide3 = "按确定键，跳到这里！", T41L5Guide5 = "点这里，跳过去！" },
  sounds = { T41L5Explode = "EffectBurst" },
  node { "guidePanel", y = -54, pic = pit, node { "btns", y = 0, each(7, function(r) return line(r - 1) end) },
    node { "sui_spine", off = true, pic = warrior,
      run = { Anim = { clips = { animation = { scaleY = { 0, 1, .4, .1 }, scaleX = { 0, 1, .4, 1.3 }, alpha = { 0, 1, .25, 1, .5, 0 }, feet = true } } } } },
    node { "sui_TX", off = true, run = { Particles = { kind = 5, count = 10 } } }, board { "board", cell = cell } },
  mascot { friend = "plum", size = 210, x = -450, y = -230 },
})
