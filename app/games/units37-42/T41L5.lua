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

local function warrior(size)
  local skin, armour = "#E39A62", "#A8532E"
  return picture(size, size, zoom(size / 80, group('transform="translate(-14 0) scale(1.35 1)"', oval(40, 74, 24, 5, "#33106B", 'opacity=".25"') .. group(clay { rim = 2.5 },
    path("M22 44 H58 L63 73 H17z", armour, edge(armour, 4)), circle(18, 50, 7, "#C4703C"), circle(62, 50, 7, "#C4703C"),
    circle(47, 8, 7, "#5E3A30"), oval(40, 27, 19, 18, skin), path("M21 25 Q22 8 40 9 Q58 8 59 25 Q40 15 21 25z", "#5E3A30"))
    .. times(6, function(i) return rect(26 + (i - 1) % 3 * 10, 51 + (i - 1) // 3 * 10, 8, 8, 2, "#E8B070") end)
    .. stroke("M28 45 q12 6 24 0", "coral", 4) .. circle(33, 29, 2.4, "ink") .. circle(47, 29, 2.4, "ink")
    .. stroke("M32 36 q8 6 16 0", "#5E3A30", 2.4))), { pad = 8 })
end
local lock = picture(cell, cell, rect(2, 2, cell - 4, cell - 4, 14, "#9BF0A8", edge("#1E9E48", 6)), { pad = 4 })
local function line(r)
  return node { "line" .. r, y = 0, each(7, function(i)
    return on_cross(r, i - 1) and node { "btn" .. i - 1, x = (i - 4) * cell, y = (3 - r) * cell, size = cell,
      node { "lock", pic = lock, off = true }, node { "banner", off = true, node { pic = warrior(88), y = 3 } } } or false
  end) }
end

return include "layers" (lesson {
  theme = "museum", intro = "跳一跳，只{zhi3}留下一个小兵俑！", ask = "点小兵俑跳过旁边的，最后只{zhi3}留一个！",
  voices = { T41L5Guide2 = "先选一个小兵俑！", T41L5Guide1 = "按确定键，选中它！", T41L5Guide4 = "点一下这个小兵俑！",
    T41L5Guide3 = "按确定键，跳到这里！", T41L5Guide5 = "点这里，跳过去！" },
  sounds = { T41L5Explode = "EffectBurst" },
  node { "guidePanel", y = -54, pic = pit, node { "btns", y = 0, each(7, function(r) return line(r - 1) end) },
    node { "sui_spine", off = true, pic = warrior(88),
      run = { Anim = { clips = { animation = { scaleY = { 0, 1, .4, .1 }, scaleX = { 0, 1, .4, 1.3 }, alpha = { 0, 1, .25, 1, .5, 0 }, feet = true } } } } },
    node { "sui_TX", off = true, run = { Particles = { kind = 5, count = 10 } } }, board { "board", cell = cell } },
  mascot { friend = "plum", size = 210, x = -450, y = -230 },
})
