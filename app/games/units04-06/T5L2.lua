-- Three corners of the home, side by side: the washing line, the toy shelf, the flower bench. Each row repeats itself.
local props, curtain = include "props", include "curtain"
local box, soft, lit, shape = props.box, props.soft, props.lit, props.shape
local apart, step = 1600, 128
local function x_of(i) return (i - 5) * step end

local fence = soft(box(0, -60, 1190, 18, 8, "#E9C99B"), box(0, 90, 1190, 18, 8, "#E9C99B"), times(18, function(i)
  return path(("M%g 200 V-150 q31 -34 62 0 V200z"):format(i * 66 - 658), i % 2 > 0 and "#FBE9CB" or "#F7E0BC")
end))
local line = fence .. soft(box(-606, 40, 18, 380, 8, "wood"), box(606, 40, 18, 380, 8, "wood")) .. stroke("M-606 -134 H606", "soft", 5)
  .. times(9, function(i) return box(x_of(i), -130, 12, 32, 4, "orange") end)
local shelf = fence .. soft(box(-540, 110, 30, 240, 8, deep("wood", .12)), box(540, 110, 30, 240, 8, deep("wood", .12))) .. soft(box(0, -70, 1220, 170, 18, lit("wood"))) .. box(0, -74, 1184, 134, 10, "#FFF3DC")
local bench = fence .. soft(box(-560, 110, 26, 220, 8, "wood"), box(560, 110, 26, 220, 8, "wood")) .. props.shelf(0, 14, 1220)
  .. times(9, function(i) return soft(path(("M%g -26 h70 l-10 32 h-50z"):format(x_of(i) - 35), lit("#E8835A"))) end)

local boards = {  -- the four options; the row by their numbers, a gap below zero
  { stand = line, y = 72, options = { "billed-cap", "socks", "t-shirt", "jeans" }, 3, 2, 4, 3, 2, 4, -3, -2, -4 },
  { stand = shelf, y = 72, options = { "drum", "automobile", "teddy-bear", "soccer-ball" }, 3, 4, 2, -3, 4, 2, 3, -4, -2 },
  { stand = bench, y = 76, options = { "tulip", "sunflower", "four-leaf-clover", "cactus" }, 2, 1, 4, -2, 1, -4, 2, -1, 4 },
}

local function board(t, number)
  local blanks = 0
  return node { "board" .. number, x = (number - 1) * apart, node { pic = shape(1240, 470, t.stand) },
    node { "ti" .. number, y = t.y, each(t, function(option, i)
      if option > 0 then return node { x = x_of(i), pic = t.options[option], size = 108 } end
      blanks = blanks + 1
      return node { tostring(blanks), x = x_of(i), size = 108, slot { "empty", size = 104 } }
    end) },
    node { "tian" .. number, x = 60, y = -216, each(t.options, function(name, i)
      return card { "Button_" .. i, w = 160, x = (i - 2.5) * 196, lip = "sun",
        node { "picture", pic = name, size = 108, scale = 1.1, y = 6 } }
    end) } }
end

local rug = shape(860, 130, soft(box(0, 0, 860, 130, 40, lit("pink"))),
  box(0, 0, 828, 100, 30, "none", 'stroke="#FFF" stroke-width="4" stroke-dasharray="14 12"'))

return curtain(lesson {
  theme = "meadow", intro = "它们在排队，亮圈里是哪一个？", friend = "pear",
  sounds = { T5L2Change = "EffectWhoosh", T5L2GoodsFly = "EffectCardFly" },
  node { pic = rug, x = 60, y = -268 }, node { "BG", each(boards, board) }, halo { "guangquan_spine", size = 150, off = true },
  mascot { friend = "pear", x = -490, y = -230, size = 200 },
  node { "copies", run = { FlyingCopy = {} } },
})
