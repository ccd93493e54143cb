-- The open switch box of the hangar: a battery and five nails on the left, numbered clamps and a lamp on the right.
local props = include "props"

-- Told apart by colour-blind children, too, where the wires cross
local colours = { { "hong", "红", "#C72842" }, { "cheng", "橙", "#F55F08" }, { "huang", "黄", "#FFEF3B" }, { "lv", "绿", "#69D28F" },
  { "lan", "蓝", "#3884DF" } }
local nail_x, label_x = -350, 250
local function height(i) return (3 - i) * 104 - 50 end

local box = picture(900, 570, group(clay { rim = 8, drop = 8 }, rect(0, 0, 900, 570, 36, "#9AB8F5")) .. rect(16, 14, 868, 536, 24, down("#F7F5FF", "#E6E0FA"))
  .. times(16, function(i) return rect(i * 52, 14, 2, 536, 0, "#B9AEE6", 'opacity=".22"') end)
  .. times(10, function(i) return rect(16, i * 52, 868, 2, 0, "#B9AEE6", 'opacity=".22"') end)
  .. place({ { 40, 38 }, { 860, 38 }, { 40, 526 }, { 860, 526 } }, function(p)
    return circle(p[1], p[2], 12, down("#DCE8FA", "#9DB6E0")) .. stroke(("M%g %g l11 -11"):format(p[1] - 5, p[2] + 5), "#7F97C8", 4) end)
  .. stroke("M80 286 H140 M140 76 V492", "#C9C0E8", 10) .. stroke("M820 76 V492", "#C9C0E8", 10)
  .. times(5, function(i) return stroke(("M140 %g h30 M780 %g h40"):format(i * 104 - 28, i * 104 - 28), "#C9C0E8", 10) end)
  .. art("battery", 72, 286, 120), { pad = 24 })
local cable = picture(220, 130, stroke("M0 110 H70 Q130 110 130 50 V30", "#7F74B0", 12) .. group(clay { rim = 4 }, rect(84, 0, 92, 44, 10, "#7F74B0")), { pad = 10 })
local function bulb(c, shines)
  return picture(150, 180, (shines and circle(75, 70, 120, glow({ c, .4, .8 }, { c, 1, 0 })) or "")
    .. group(clay { rim = 6, dark = .25 }, path("M50 150 Q50 124 30 108 A64 64 0 1 1 120 108 Q100 124 100 150z", c), rect(48, 146, 54, 34, 8, "#B7C3DE"))
    .. stroke("M66 144 V96 L56 76 H94 L84 96 V144", "white", 5), { pad = 56 })
end

local function effect(name, pic, size, x, y) return node { name, pic = pic, size = size, x = x, y = y, off = true, anim = "pulse" } end
local function nail(c, i)
  return node { "dingzi" .. i, x = nail_x, y = height(i), off = true,
    pic = picture(64, 64, group(clay { rim = 4, drop = 3 }, circle(32, 32, 30, c[3])) .. circle(32, 31, 14, "#E9E4F5", edge("ink", 3)), { pad = 8 }),
    effect("Lightning", "high-voltage", 76, -30, 30) }
end
local function clamp(_, i)
  return card { "bianhao" .. i, w = 96, x = label_x, y = height(i), lip = "grape", off = true,
    label { "Text", text = "1", style = "number", font = 54, y = 6 }, effect("Lightning", "high-voltage", 76, 64, 20) }
end
local function wire(c)
  local function strand(tone, width) return node { run = { Shape = { color = color(tone), width = width, closed = false } } } end
  return node { c[1] .. "xian", off = true, strand(deep(c[3], .55), 20), strand(c[3], 13) }
end
local function loose_end(c, i)
  local line = "M0 30 Q40 8 70 28 T120 30"
  return node { c[1] .. "weixian", x = nail_x, y = height(i), off = true,
    run = { Anim = { clips = { weixiandoudong = { turn = { 0, 0, .15, 12, .35, -10, .55, 6, .7, 0 } } } } },
    node { x = 75, pic = picture(150, 60, stroke("M120 30 l22 -20 M120 30 l28 -6 M120 30 l24 10", "#C9773A", 4)
      .. stroke(line, deep(c[3], .55), 20) .. stroke(line, c[3], 13), { pad = 12 }) } }
end
local function shine(c, i)
  return node { c[1] .. "guang", x = nail_x + 60, y = height(i), off = true,
    pic = picture(230, 96, rect(0, 0, 230, 96, 48, light(c[3], .6), edge(c[3], 6)), { pad = 6 }),
    run = { Anim = { clips = { blink = { alpha = { 0, .15, .5, 1, 1, .15 }, ease = "even" } } } } }
end

return lesson {
  theme = "factory", intro = "记住，每根电线连着几号？", friend = "blueberry",
  voices = each(colours, function(c) return c[2] .. "色的电线连着几号？" end),
  sounds = { T9L3DianLuLianJie = "EffectDrag", T9L3DianLuDuanKai = "EffectClink", T9L3Jingbao = "EffectPKTimeup",
    T9L3DianHuoHua = "EffectSpray", T9L3Boom = "EffectBurst", T9L3gd = "EffectWhoosh" },
  node { pic = cable, x = 460, y = -10 }, node { pic = box, x = -80, y = -52 },
  node { "circuit", node { "glows", each(colours, shine) }, node { "wires", each(colours, wire) },
    node { "ends", each(colours, loose_end) }, node { "nails", each(colours, nail) }, node { "labels", each(colours, clamp) } },
  node { x = 480, y = 130,
    node { "deng", pic = bulb "#C9C0E8", node { "lit", pic = bulb("sun", true) },
      run = { Anim = { clips = { deng_shansuo = { parts = { lit = { alpha = { 0, 1, .3, .1, .5, 1, .8, .3, 1.2, 1 } } } },
        dark = { parts = { lit = { alpha = { 0, 0, .1, 0 } } } } } } } },
    node { "lvdeng", pic = bulb("#5CE673", true), off = true, anim = "pop" },
    effect("smokeLight", "cloud", 170, 10, 60), effect("sparksLight", (include "burst")(170), 170, 0, 0), effect("huohuaLight", "sparkles", 130, -70, -50),
    effect("dengLightning", "high-voltage", 90, 84, 0) },
  props.dressed(mascot { x = 500, y = -220, size = 220 }, props.hard_hat),
  node { "front", run = { ScreenWipe = {} } },
}
