-- After the meal five dirty dishes stand on the table. The steps above the rack show which way their numbers go.
local props, curtain = include "props", include "curtain"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing

local dishes = { { "hong", "coral" }, { "huang", "sun" }, { "lan", "sky" }, { "lv", "leaf" }, { "zi", "grape" } }
local dirt = shape(160, 160, group('opacity=".8"', path(curve { -58, -14, -44, -40, -28, -46, -34, -22, -44, 4 }, "#B9764A"),
  path(curve { 28, 40, 46, 18, 60, 22, 50, 46, 32, 56 }, "#B9764A"), circle(40, -40, 7, "#7FB84A"), circle(-26, 50, 6, "#E8835A")))
local halves = { "M0 -78 A78 78 0 0 0 0 78 L-12 40 L10 14 L-12 -16 L10 -44z", "M0 -78 A78 78 0 0 1 0 78 L-12 40 L10 14 L-12 -16 L10 -44z" }

local function dish(t)
  local name, c = t[1], t[2]
  local function shard(side, i) return node { side, pic = thing(160, 160, path(halves[i], lit(c))) } end
  return node { name, size = 164, off = true, focus(156, 156, 78),
    node { "pan", pic = shape(160, 160, soft(circle(0, 0, 78, lit(c))), circle(0, 0, 54, "paper")),
      node { "dirt", pic = dirt }, label { "Text", text = "1", style = "number", font = 72, y = 3 } },
    node { "shui", off = true, node { pic = "bubbles", size = 120, x = -30, y = 30, anim = "pulse" },
      node { pic = "sponge", size = 96, anim = "sway", run = { Anim = { clips = { sway = { loop = true,
        x = { 0, -36, .15, 36, .3, -36 }, y = { 0, 20, .3, -30, .6, 20 } } } } } } },
    node { "polie", off = true, shard("left", 1), shard("right", 2), run = { Anim = { clips = { polie = {
      alpha = { 0, 1, .7, 1, 1, 0 },
      parts = { left = { x = { 0, 0, .3, -34 }, y = { 0, 0, 1, -70 }, turn = { 0, 0, 1, 30 } },
        right = { x = { 0, 0, .3, 34 }, y = { 0, 0, 1, -70 }, turn = { 0, 0, 1, -30 } } } } } } } } }
end

local function steps(name, rising)
  return node { name, off = true, anim = "pop", x = -352, y = 150, pic = shape(520, 100, times(5, function(i)
    local h = 16 * (rising and i or 6 - i) + 8
    return soft(box((i - 3) * 106, 50 - h / 2, 84, h, 10, lit("orange")))
  end)) }
end

local kitchen = props.place("scullery", props.room("#CDEFE4", "#F0C08A", 250),  -- tiled down to the panels
  times(20, function(i) return box(i * 84 - 840, -165, 5, 630, 0, "white", 'opacity=".6"') end),
  times(7, function(i) return box(0, i * 84 - 516, 1600, 5, 0, "white", 'opacity=".6"') end))
local rack_and_sink = shape(556, 440, soft(box(0, -150, 544, 140, 18, "paper")),
  times(6, function(i) return box(i * 106 - 371, -150, 8, 116, 4, "line") end), soft(box(0, -86, 552, 20, 9, lit("stone"))),
  stroke("M102 70 V10 q0 -30 -34 -30 q-30 0 -30 28", "stone", 18), art("bubbles", 22, 40, 70),
  soft(box(62, 142, 300, 150, 14, lit("orange"))), box(-6, 150, 118, 108, 12, light("orange", .38)), box(130, 150, 118, 108, 12, light("orange", .38)),
  circle(38, 146, 7, "paper"), circle(86, 146, 7, "paper"), soft(box(62, 76, 330, 34, 14, "paper")), oval(52, 72, 110, 10, "#9FDEFF"))
local tabletop = shape(660, 530, soft(box(0, 0, 660, 530, 44, lit("wood"))), box(0, -4, 610, 476, 30, "#FFF6E6"),
  times(6, function(i) return box(i * 96 - 336, -4, 44, 476, 0, "coral", 'opacity=".08"') end),
  times(5, function(i) return box(0, i * 92 - 280, 610, 44, 0, "coral", 'opacity=".08"') end))

return curtain(lesson {
  theme = kitchen, intro = "看看数字，一个一个洗盘子！", ask = "先洗数字最小的盘子！", friend = "blueberry",
  voices = { PrimaryIntroduceT5L4_1 = "先洗数字最小的盘子！", PrimaryIntroduceT5L4 = "先洗数字最大的盘子！" },
  sounds = { T5L4WashDish = "EffectSplash", T5L4BreakDish = "EffectCrash" },
  node { pic = rack_and_sink, x = -352, y = -120 }, node { pic = tabletop, x = 280, y = -60 },
  mascot { "mascot", friend = "blueberry", x = -536, y = -230, size = 190 },
  steps("rising", true), steps("falling"),
  node { "jiazi", x = -352, y = 28, each(5, function(i) return node { x = (i - 3) * 106 } end) },
  node { "panzi", x = 280, y = -56, each(dishes, dish) },
})
