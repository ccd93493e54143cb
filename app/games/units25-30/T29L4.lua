local fleet = include "fleet"
local boards = { { 4, 3, -213, 149, 143.8, 152 }, { 5, 4, -255, 195, 127, 130 }, { 6, 5, -294, 238, 117, 118 } }

-- Each sweep takes two seconds from one edge of its board to the other.
local sweeps = { idle = { alpha = { 0, 0 } } }
for round, board in ipairs(boards) do
  local columns, rows, left, _, across, high = table.unpack(board)
  sweeps["fly" .. round] = { ease = "even", x = { 0, left - across / 2, 2, left + across * (columns - .5) }, alpha = { 0, 1, 2, 1, 2.2, 0 },
    scaleY = { 0, (rows * high + 30) / 600 }, marks = each(columns, function(i) return { (i - .5) * 2 / columns, ("Sao%d_%d"):format(round, i) } end) }
end

local finish = picture(110, 110, circle(55, 55, 52, "#E6FBEF") .. art("chequered-flag", 55, 55, 84), { pad = 2 })
local function field(board, round)
  local columns, rows, left, top, across, high = table.unpack(board)
  local w, h = across - 8, high - 8
  local function tile(c)
    return picture(w, h, group(clay { rim = 5, dark = .35 }, rect(0, 0, w, h, 20, down(light(c, .22), c))) .. rect(13, 13, w - 26, h - 26, 12, "none", edge(light(c, .35), 2) .. ' opacity=".6"')
      .. times(4, function(k) return circle(k % 2 * (w - 26) + 13, k // 3 * (h - 26) + 13, 4, light(c, .55)) end), { pad = 3 })
  end
  local wide, tall = columns * across + 44, rows * high + 44
  local deck = picture(wide, tall, group(clay { rim = 8, drop = 10 }, rect(0, 0, wide, tall, 42, "#7C6AD0")) .. rect(14, 14, wide - 28, tall - 28, 32, "#211858"), { pad = 26 })
  return node { ("ti%dSpine"):format(round), off = true, node { pic = deck, x = left + (columns - 1) * across / 2, y = top - (rows - 1) * high / 2 }, node { "cells", each(columns * rows, function(i)
    local is_exit = i == columns * rows
    return node { "cell", x = left + (i - 1) % columns * across, y = top - (i - 1) // columns * high, pic = tile(is_exit and "#2E9E6A" or i == 1 and "#3E86D8" or "#4A5BC8"),
      is_exit and node { pic = finish } or i == 1 and node { pic = icon_picture("next", 60, "#A9D8FF") } or nil }
  end) } }
end
local mine = picture(92, 92, path(star_path(46, 46, 44, .62, 8), "#FFB3BC", edge("#FFB3BC", 4)) .. circle(46, 46, 31, ball("#FF9AA4", "#E0304A"))
  .. circle(46, 46, 11, "sun") .. oval(35, 31, 8, 5, "#FFFFFF", 'opacity=".7"'), { pad = 4 })
local beam = picture(110, 600, rect(0, 0, 96, 600, 0, across({ "#5CFFD0", 0, 0 }, { "#5CFFD0", 1, .6 })) .. rect(92, 0, 8, 600, 4, "#E6FFF8") .. rect(82, 0, 28, 16, 8, "teal") .. rect(82, 584, 28, 16, 8, "teal"))

return lesson {
  theme = "space", intro = "哪里有地雷？按箭头绕过去！",
    remote = { ["哪里有地雷？按箭头绕过去！"] = "哪里有地雷？按方向键绕过去！" }, friend = "plum",
  sounds = fleet.sounds("T29L4", { FeichuanChuxian = "Whoosh", Saomiao = "Spray", FeichuanFei = "CardFly", PengdaoYulei = "Horn", FeichuanBeiXishou = "Lift", Zhuanchang = "Whoosh" },
    { T26L1FadeIn = "EffectPop" }),
  fleet.night "harbour",
  node { "minefield", scale = .9, x = 44, y = -40, each(boards, field), fleet.portal { "chuansongdai_spine", x = 433, y = -239, size = 150 },
    node { "boomPreset", pic = mine, off = true, run = fleet.moves { daiji = fleet.hover, shanshuo = fleet.blink, baozha = fleet.vanish } }, node { "mines", x = 0 },
    fleet.runner { "feichuan", size = 92, off = true, clips = { rest = { parts = { flame = { scale = { 0, 0 } } } } } },
    node { "saomiao", run = fleet.moves(sweeps, { T29L4Saomiao = {} }), node { pic = beam, x = -41 } }, fleet.blast("baozha_texiao", 220), node { "effects", x = 0 } },
  steering { keys = { "Up", "Down", "Left", "Right" } },
  node { "front", run = { ScreenWipe = {} } },
}
