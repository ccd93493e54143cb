-- Six windows burn, and a shape stands in each. The board shows a thing of the shape that is asked for, not the shape.
local props, brigade, curtain = include "props", include "brigade", include "curtain"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing

local biscuit = thing(130, 130, box(0, 0, 104, 104, 8, lit("#E8B068")),
  times(9, function(i) return circle((i - 1) % 3 * 28 - 28, (i - 1) // 3 * 28 - 28, 5, "#B9764A") end))
local melon = thing(130, 130, path("M-62 -28 a62 62 0 0 0 124 0z", "leaf"), path("M-52 -28 a52 52 0 0 0 104 0z", lit("coral")),
  oval(-24, -10, 4, 6, "ink"), oval(0, 4, 4, 6, "ink"), oval(24, -10, 4, 6, "ink"))
local plate = thing(130, 130, circle(0, 0, 62, lit("sky")), circle(0, 0, 50, "#FFFFFF"), circle(0, 0, 36, "none", 'stroke="#CFE6FF" stroke-width="5"'))
local shapes = {  -- name, word, the number of its voice, outline, a thing like it
  { "sanjiaoxing", "三角形", 1, "M0 -46 L52 42 H-52z", "triangular-ruler" },
  { "banyuan", "半圆形", 3, "M-56 28 a56 56 0 0 1 112 0z", melon },
  { "linxing", "菱形", 5, "M0 -54 L36 0 L0 54 L-36 0z", "kite" },
  { "yuanxing", "圆形", 2, "M-46 0 a46 46 0 0 1 92 0 a46 46 0 0 1 -92 0z", plate },
  { "zhengfangxing", "正方形", 4, "M-42 -42 h84 v84 h-84z", biscuit },
  { "shanxing", "扇形", 6, "M0 42 L-60 -16 A84 84 0 0 1 60 -16z", "folding-hand-fan" },
}
local voices, words = {}, {}
for i, t in ipairs(shapes) do
  words[i] = t[2]
  voices["PrimaryIntroduceT6L5_" .. t[3]] = "给有" .. t[2] .. "的窗户灭火！"
end

local function window(number)
  local column, row = (number - 1) % 3, (number - 1) // 3
  return node { "chuang" .. number, x = (column - 1) * 260, y = 128 - row * 190, w = 200, h = 160,
    pic = shape(200, 160, soft(box(0, 0, 200, 160, 18, "white")), box(0, 0, 178, 138, 10, down("#4B3A96", "#7A62C9"))),
    node { "shapes", each(shapes, function(t)
      return node { t[1], off = true, pic = thing(130, 120, path(t[4], lit("sun"), edge("#FFE27A", 3))) }
    end) },
    node { "yan1_spine", pic = brigade.smoke(76), x = 92, y = 62 },
    node { "huo_spine", brigade.flame { size = 76, x = -88, y = -46 }, brigade.flame { size = 58, x = 90, y = -54 } },
    node { "xuxian", alpha = 0, pic = shape(216, 176, box(0, 0, 216, 176, 24, "none", 'stroke="#37A6F7" stroke-width="8" stroke-dasharray="18 10"')) },
    focus(200, 160, 18) }
end
local front = shape(860, 470, soft(box(0, 10, 830, 450, 12, "#FFD9B8")),
  times(24, function(i) return box((i - 1) % 6 * 140 - 370 + (i - 1) // 6 % 2 * 44, (i - 1) // 6 * 110 - 124, 44, 16, 5, "#F5BE94") end),
  soft(box(0, -222, 870, 30, 12, lit("coral"))))

-- Water from the nozzle to a place that far to the right and up
local function jet(name, x, y)
  local arc = ("M0 0 Q%g %g %g %g"):format(x * .15, -y * 1.1 - 30, x, -y)
  local drops = times(7, function(i) return circle(x + 34 * math.cos(i * .9), -y + 28 * math.sin(i * .9), 8, "#BFEBFF", edge("sky", 2)) end)
  return node { name, off = true, x = 96, y = 30, anim = { "fade", "shake" }, node { x = 70, y = 180,
    pic = picture(160, 420, move(10, 390, stroke(arc, "sky", 18, 'opacity=".7"'), stroke(arc, "#DFF4FF", 9), drops), { pad = 30 }) } }
end
local hose = shape(260, 150, stroke("M76 0 Q50 70 -20 66 T-130 70", brigade.red, 13), soft(stroke("M74 4 L92 -26", "sun", 18)))

return curtain(lesson {
  theme = props.place("street", props.street()), intro = "听清图形，给窗户灭火！", voices = voices, fields = { words = words },
  sounds = { T6L5Fir = "EffectFire", T6L5Plice = "EffectSiren", T6L5WaterGun = "EffectSpray" },
  node { "chuanghu", x = 1400, y = -14, node { pic = front, y = 20 }, node { "windows", each(6, window) } },
  panel { "wish", x = -476, y = 70, w = 240, h = 240, off = true, anim = "pop",
    node { "likes", y = 36, each(shapes, function(t) return node { pic = t[5], size = 130, off = true } end) },
    label { "word", text = "三角形", style = "head", y = -72 } },
  node { "xiaofangyuan", x = -400, y = -262, brigade.firefighter { "spine", size = 180 }, node { pic = hose },
    node { "jets", jet("shang", 64, 326), jet("xia", 64, 136), jet("shangshibai", 80, 30), jet("xiashibai", 70, 0) } },
})
