-- Fruits are cut into shapes. The voice names a shape; three pieces of the fruit cut that way go onto the board, and in
-- the end all nine into the bowl.
local fruit = include "fruits"

-- Shapes and pieces lie in a box of 100 x 100.
local shapes = { "circle", "triangle", "half", "square", "star" }  -- as the voices count them
local called = { circle = "圆形", triangle = "三角形", half = "半圆形", square = "正方形", star = "五角星" }
local outlines = {
  circle = "M50 8 A42 42 0 1 0 50.1 8z", triangle = "M50 14 L92 86 H8z", half = "M6 30 H94 A44 44 0 0 1 6 30z",
  square = "M13 13 H87 V87 H13z", star = star_path(50, 54, 44, .52),
}
local function form(shape, fill, scale, line)  -- smaller by `scale`, about its own middle
  local y = ({ triangle = 62, half = 46, star = 54 })[shape] or 50
  return group(('transform="translate(50 %g) scale(%g) translate(-50 -%g)"'):format(y, scale or 1, y),
    path(outlines[shape], fill, edge(fill:find("^url") and "#FFFFFF" or fill, line or 8)))
end
local function dots(list, c, rx, ry)
  return times(#list // 2, function(i) return oval(list[2 * i - 1], list[2 * i], rx or 2.4, ry or 3.4, c) end)
end
local pieces = {
  huolongguo = { "square", form("square", "#F2478F") .. form("square", "#FFFDF8", .8)
    .. dots({ 32, 32, 50, 28, 68, 34, 28, 50, 44, 46, 60, 50, 74, 52, 34, 68, 50, 64, 66, 70 }, "#3D2C4B") },
  xigua = { "triangle", form("triangle", "#3FA34D") .. path("M50 14 L84 74 H16z", "#EAF7C8", edge("#EAF7C8", 8))
    .. path("M50 14 L80 67 H20z", "#FF4B5F", edge("#FF4B5F", 8))
    .. dots({ 50, 36, 40, 54, 60, 54 }, "#4A1E2C", 3, 4.4) },
  pingguo = { "half", form("half", "#E5344A") .. form("half", "#FFF6D8", .84) .. path("M38 30 Q50 58 62 30z", "#F0DFA4")
    .. dots({ 45, 38, 55, 38 }, "#6B3A22", 2.6, 4.6) },
  xiangjiao = { "circle", form("circle", "#FFC928") .. form("circle", "#FFF3BC", .82)
    .. times(3, function(i) return turn(120 * i, 50, 50, oval(50, 39, 3, 8, "#E2C27A")) end) },
  yangtao = { "star", form("star", "#EDB51A") .. form("star", "#FFEF86", .78)
    .. times(5, function(i) return turn(72 * i, 50, 54, oval(50, 40, 2.6, 5.4, "#B37A1E")) end) },
  boluo = { "triangle", form("triangle", "#B9772E") .. path("M50 14 L80 66 H20z", "#FFE04A", edge("#FFE04A", 8))
    .. stroke("M50 22 V32 M44 42 L41 50 M56 42 L59 50 M50 46 V56 M34 58 L31 64 M66 58 L69 64", "#F0AE1C", 3.5)
    .. stroke("M14 86 L24 76 L34 86 L44 76 L54 86 L64 76 L74 86 L84 76", "#7F9A2E", 4) },
  nihoutao = { "half", form("half", "#8A5F38") .. form("half", "#A4D63C", .86)
    .. path("M34 31 A16 17 0 0 0 66 31z", "#F3FAD0")
    .. dots({ 26, 38, 33, 51, 44, 57, 56, 57, 67, 51, 74, 38 }, "#33402A", 2.2, 3) },
}
local function piece_of(name)
  return picture(140, 140, zoom(1.4, group(clay { rim = 4, dark = .35 }, pieces[name][2])), { pad = 10 })
end

local rounds = {
  { "huolongguo", "yangtao", "xigua", "pingguo", asks = { "square", "triangle", "half" } },
  { "xiangjiao", "nihoutao", "yangtao", "boluo", asks = { "circle", "star", "triangle" } },
  { "nihoutao", "huolongguo", "boluo", "yangtao", asks = { "half", "square", "star" } },
}
local lips = { "pink", "leaf", "sky", "grape" }
local function number_of(list, fits) for i, v in ipairs(list) do if fits(v) then return i end end end

local voices = { PrimaryIntroduceT2L5_6 = "哇，水果沙拉做好啦！" }
local texts = each(shapes, function(shape, number)
  local text = "哪种水果切成了" .. called[shape] .. "？"
  voices["PrimaryIntroduceT2L5_" .. number] = text
  return text
end)

local w, h = 1000, 344
local board = picture(w, h, rect(0, 0, w, h, 60, deep("wood", .34), drop(12, 12, .32))
  .. rect(0, 0, w, h - 12, 60, down(light("wood", .42), light("wood", .12)))
  .. times(3, function(i)
    return stroke(("M40 %g q240 -22 460 0 t460 0"):format(i * 84), "wood", 5, 'opacity=".35"')
  end),
  { pad = 30 })
local tray = picture(300, 284, rect(0, 0, 300, 284, 44, "#FFFDF8", 'opacity=".72"'))
local lamp = picture(300, 284, rect(0, 0, 300, 284, 44, "none", edge("#FFE14A", 26) .. ' opacity=".6" ' .. blur(7))
  .. rect(0, 0, 300, 284, 44, "none", edge("sun", 12)), { pad = 34 })
local places = { 0, 64, -68, -62, 68, -62 }  -- on a tray

local function each_place(make)
  return each(9, function(i)
    local k = (i - 1) % 3
    return make((i - 1) // 3 + 1, ((i - 1) // 3 - 1) * 322 + places[2 * k + 1], places[2 * k + 2], i)
  end)
end

local back = picture(500, 90, oval(250, 45, 250, 42, down("#BFE3F5", "#E6F6FF")), { pad = 4 })
local front = picture(500, 220, group(drop(10, 10, .3), path(
  "M0 30 A250 42 0 0 0 500 30 Q490 200 330 212 H170 Q10 200 0 30z",
  down("#8FD0F2", "#5FAEE4"))) .. stroke("M3 32 A250 42 0 0 0 497 32", "#EAF8FF", 9)
  .. path("M40 84 Q60 160 130 186", "none", edge("#FFFFFF", 12) .. ' stroke-linecap="round" opacity=".5"'),
  { pad = 26 })

return lesson {
  theme = "kitchen", friend = "strawberry", intro = "听一听是什么形状，找到切成这样的水果！",
  voices = voices, sounds = { T2L5FruitOut = "EffectPop", T2L5ShaLaOut = "EffectReward" },
  fields = { texts = texts,
    shapes = each(rounds, function(round)
      return each(round.asks, function(shape) return number_of(shapes, function(v) return v == shape end) end)
    end),
    answers = each(rounds, function(round)
      return each(round.asks, function(shape)
        return number_of(round, function(name) return pieces[name][1] == shape end)
      end)
    end) },
  node { "stages", each(rounds, function(round)
    return row { "cards", y = -236, gap = 32, off = true, each(4, function(i)
      return card { "Button_" .. i, lip = lips[i], w = 190, h = 180, anim = { 0.08 * i, "pop" },
        node { "whole", pic = fruit[round[i]], size = 70, x = -52, y = 46 },
        node { pieces[round[i]][1], x = 20, y = -12, node { "picture", pic = piece_of(round[i]), size = 118 } } }
    end) }
  end) },
  mascot { friend = "plum", x = -540, y = -240, size = 180 },
  node { "Image", x = 0, y = 62, pic = board, anim = "drop" },
  node { "trays", y = 66, each(rounds, function(round)
    return node { "tray", off = true, each(3, function(i) return node { x = (i - 2) * 322, pic = tray } end),
      each(3, function(i) return node { "ring" .. i, x = (i - 2) * 322, pic = lamp, off = true, anim = "fade" } end),
      each_place(function(ask, x, y)
        return node { x = x, y = y, pic = picture(124, 124, zoom(1.24, form(round.asks[ask], "#C9BEE8")
          .. form(round.asks[ask], "#E6DFF7", .86))) }
      end) }
  end) },
  node { "Image_1", y = 60, pic = back, off = true, anim = "pop" },
  node { "copies", y = 66, each_place(function(_, x, y, i)
    return node { "Image" .. i, x = x, y = y, pic = piece_of("yangtao"), size = 124, off = true }
  end) },
  node { "Image_2", y = -22, pic = front, off = true, anim = "pop" },
  node { "Image_3", y = 90, off = true, anim = "pop", node { pic = "sparkles", size = 150, x = -340, angle = 12 },
    node { pic = "sparkles", size = 150, x = 340, flip = true } },
}
