-- What the fruit games share: local fruit = include "fruits"
-- fruit.yangtao: a picture for `art` and `pic`; three are our own.
local function drawn(...) return picture(200, 200, zoom(2, group(clay { rim = 3, dark = .35 }, ...)), { pad = 8 }) end

local scales = { 24, 66, -50, 22, 42, -34, 50, 20, -8, 78, 44, 20, 76, 66, 50, 36, 84, 38, 62, 88, 20, 38, 90, -12 }
local seeds = { 56, 56, 66, 50, 76, 57, 60, 67, 70, 64, 80, 68, 65, 77, 75, 78, 56, 76 }
local dragon_fruit = drawn(
  path("M44 22 Q40 8 48 2 Q50 12 54 20 Q58 8 68 4 Q64 16 62 24z", "#7CC94A"),
  oval(46, 54, 36, 38, ball("#FF8FBF", "#F2478F", "#D42C78")),
  times(#scales // 3, function(i)
    local x, y, angle = scales[3 * i - 2], scales[3 * i - 1], scales[3 * i]
    return turn(angle, x, y, path(("M%g %g q9 -6 7 -20 q-14 4 -14 16z"):format(x, y), down("#A8DB5A", "#F2478F")))
  end),
  oval(68, 66, 28, 27, "#E83E88"), oval(68, 66, 23.5, 22.5, "#FFFDF8"),
  times(#seeds // 2, function(i) return oval(seeds[2 * i - 1], seeds[2 * i], 1.7, 2.2, "#3D2C4B") end))

local star_fruit = drawn(
  turn(-32, 44, 44, path("M6 44 Q14 14 46 16 Q80 14 88 44 Q80 74 46 74 Q14 74 6 44z", down("#FFE860", "#F2BE1E")),
    path("M6 44 Q46 22 88 44 Q46 38 6 44z", "#FFF6A8", 'opacity=".9"'),
    path("M6 44 Q46 50 88 44 Q46 70 6 44z", "#DFA514", 'opacity=".5"')),
  path(star_path(66, 66, 27, .52), "#E8AE14", edge("#E8AE14", 9)),
  path(star_path(66, 66, 25, .5), "#FFF08A", edge("#FFF08A", 4)),
  times(5, function(i) return turn(72 * i, 66, 66, oval(66, 56, 1.8, 3.6, "#B37A1E")) end))

local lemon = drawn(
  path("M52 22 Q56 4 80 6 Q76 24 54 26z", "#5CB84A"),
  turn(-24, 46, 52, path(
    "M4 52 Q8 46 13 42 Q22 22 48 22 Q74 22 82 42 Q88 46 91 52 Q88 58 82 62 Q74 82 48 82 Q22 82 13 62 Q8 58 4 52z",
    ball("#FFF48A", "#FFDD2E", "#F5B915"))),
  circle(68, 68, 27, "#FFD21F"), circle(68, 68, 23.5, "#FFFBDD"),
  times(8, function(i)
    return turn(45 * i, 68, 68, path("M68 65 L60.5 50 Q68 44 75.5 50z", "#FFE14A", edge("#FFE14A", 2)))
  end))

local fruit = { xiangjiao = "banana", pingguo = "red-apple", lizi = "pear", boluo = "pineapple", xigua = "watermelon",
  caomei = "strawberry", putao = "grapes", ningmeng = lemon, nihoutao = "kiwi-fruit", huolongguo = dragon_fruit,
  yangtao = star_fruit }

return fruit
