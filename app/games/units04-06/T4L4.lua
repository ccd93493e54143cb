-- The toy shop's packing table: three boxes show their toys and close; one stays, and the board asks what is in it.
local props = include "props"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing

local toys = { { "teddy-bear", "automobile", "soccer-ball" }, { "robot", "drum", "sailboat" }, { "rocket", "locomotive", "sauropod" } }
local wraps = { { "coral", "sky", "leaf" }, { "grape", "orange", "teal" }, { "pink", "sun", "sky" } }

local function gift(toy, c, number)
  local body = shape(190, 130, soft(box(0, 0, 190, 130, 16, lit(c))), box(0, 0, 32, 126, 0, "paper"))
  local cap = thing(214, 76, oval(-28, -16, 30, 17, "paper"), oval(28, -16, 30, 17, "paper"), box(0, 18, 214, 38, 12, lit(deep(c, .08))),
    box(0, 14, 32, 46, 8, "paper"))
  return node { "box_" .. number, x = (number - 2) * 320, anim = "enter",
    node { "toy_spine", pic = toy, size = 150, scale = .6 }, node { "box_spine", pic = body },
    node { "cap_spine", x = -107, y = 56, node { pic = cap, x = 107, y = 24 } } }
end

local function board(list, number)
  return panel { "board_dotween_" .. number, w = 720, h = 216, y = -490, color = "#F3CFA0", off = true,
    row { "toys", gap = 44, y = 2, each(3, function(place)
      return card { "toy_" .. place, w = 176, lip = "sun", each(list, function(toy, i)
        return node { "toy_spine_" .. i, pic = toy, size = 150, scale = .86, y = 6, off = true }
      end) }
    end) } }
end

local function wall_shelf(x, a, b)
  return group('opacity=".5"', props.shelf(x, -110, 130), art(a, x - 30, -148, 60), art(b, x + 32, -148, 60))
end
local shop = props.place("toyshop", props.room("#E4D8FB", "#E0A56C", 180), move(-800, -360, wide_window(560, 150, 480, 170) .. lamp(470, 160, "pink")
  .. lamp(1130, 160, "pink")), wall_shelf(-556, "yo-yo", "kite"),
  wall_shelf(556, "game-die", "puzzle-piece"))
local table_top = shape(1060, 190, soft(box(-470, 10, 34, 170, 8, "wood"), box(470, 10, 34, 170, 8, "wood")),
  soft(box(0, -68, 1060, 40, 16, lit("wood"))))

return lesson {
  theme = shop, intro = "记住每个盒子里的玩具！", ask = "这个盒子里是哪个玩具？", friend = "plum",
  sounds = { T4L4Pop = "EffectPop", T4L4Open = "EffectJump" },
  node { pic = table_top, y = -150 },
  node { "subjects", each(toys, function(list, number)
    return node { "subject_" .. number, off = true, each(list, function(toy, i) return gift(toy, wraps[number][i], i) end) }
  end) },
  mascot { friend = "plum", x = -530, y = -240, size = 200 },
  node { "board", each(toys, board) },
  props.burst { "bomb_spine", size = 320 },
}
