-- A temple's wall: signs appear on its stone, and the same ones lie mixed on the board below. A gem rewards their order.
local guided = include "guided"
local solid = guided.solid

local signs = {  -- lines in a box of 120, and their colour
  sun = { "M60 26 a34 34 0 1 0 .1 0 M52 60 h16", "#E8502E" }, moon = { "M72 22 a40 40 0 1 0 0 76 a56 56 0 0 1 0 -76", "#D98A00" },
  hill = { "M20 92 V54 L36 76 L60 26 L84 76 L100 54 V92z", "#2E9A45" }, water = { "M60 22 q-16 19 0 38 t0 38 M32 34 q-10 26 0 52 M88 34 q10 26 0 52", "#1F7FE0" },
  tree = { "M60 20 V100 M30 28 L60 54 L90 28 M30 96 L60 70 L90 96", "#8A5A34" }, eye = { "M18 60 Q60 14 102 60 Q60 106 18 60 M60 50 a10 10 0 1 0 .1 0", "#7A4FE0" },
  field = { "M26 26 H94 V94 H26z M60 26 V94 M26 60 H94", "#0E9A8D" }, fish = { "M18 60 Q54 14 100 80 V40 Q54 106 18 60 M40 58 h.1", "#E0408A" },
  rain = { "M24 62 V32 H96 V62 M44 54 v8 M60 54 v8 M76 54 v8 M44 84 v8 M60 84 v8 M76 84 v8", "#3D5CC8" }, man = { "M60 22 Q60 70 26 98 M60 56 Q70 82 96 98", "#C2385A" },
}
local stages = { { "sun", "moon", "hill", "water" }, { "tree", "eye", "fish", "fish", "tree" }, { "field", "rain", "man", "sun", "water", "hill" } }

local function tablet(name, c)
  return solid(124, 124, rect(0, 0, 124, 124, 26, c), move(2, 2, stroke(signs[name][1], signs[name][2], 10)))
end
local function row_of(name, y, names, make)
  return node { name, y = y, off = true, each(names, function(sign, i) return piece({ sign, x = (i - (#names + 1) / 2) * 150 }, make(sign)) end) }
end
local function asked(sign) return { pic = tablet(sign, "#FFE9B8"), off = true, anim = "enter" } end
local function answer(sign)
  return { size = 124, button = true, node { "picture", pic = tablet(sign, "paper"),
    run = guided.clips { shanshuo = { y = { 0, 14, .3, 22, .6, 14 }, scale = { 0, 1.05, .3, 1.15, .6, 1.05 } } } }, focus(124, 124, 26) }
end

local wall = solid(1000, 230, rect(0, 0, 1000, 230, 30, "#B9AEDD"), rect(18, 30, 964, 170, 22, "#7C70B0"),
  times(24, function(i) return stroke(("M%d 20 v-10 h18 v10 M%d 210 v10 h18 v-10"):format(i * 40 - 10, i * 40 - 10), "#FFE9B8", 4) end))
return guided.lesson {
  theme = "museum", friend = "plum", intro = "点两个，换一换，排得{de5}和上面一样！",
  sounds = { T15L1LanseTexiao = "EffectReward", T15L1FuhaoChuxian = "EffectPop", T15L1TimukuangTanchu = "EffectWhoosh",
    T15L1FuhaoDuihuan = "EffectCardFly", T15L1TimukuangTuichang = "EffectWhoosh" },
  guided.hall(), node { pic = wall, y = 110 },
  each(stages, function(names, i) return row_of("quesition" .. i, 110, names, asked) end),
  node { "texiao_anim", y = 110, off = true, run = guided.clips { lizi_weiyi = { x = { 0, -470, 2.6, 470 }, alpha = { 0, 0, .2, 1, 2.5, 1, 3, 0 }, ease = "even" } },
    pic = picture(170, 170, circle(85, 85, 85, glow({ "#FFFFFF", 0, 1 }, { "#7FD3FF", .4, .9 }, { "#37A6F7", 1, 0 })) .. path(star_path(85, 85, 60, .25, 4), "white")) },
  mascot { friend = "plum", size = 160, x = -560, y = -268 },
  node { x = 560, y = -300, pic = solid(120, 90, rect(14, 16, 92, 60, 6, "#FFFDF6"), rect(0, 0, 120, 22, 9, "#FFFDF6"), rect(0, 70, 120, 20, 9, "#FFFDF6")),
    node { "treasures", y = 92, each({ "gem-stone", "ring", "crown" }, function(word, i) return node { "treasure" .. i, pic = word, size = 110, off = true, anim = { "pop", "float" } } end) } },
  node { "datiban_spine", y = -165, off = true, pic = solid(950, 190, rect(0, 0, 950, 190, 36, "wood"), rect(14, 14, 922, 162, 26, "#F7D9A6")),
    each(stages, function(names, i) return row_of("answer" .. i, 0, names, answer) end) },
  node { "drags", run = { DraggedCopy = { lifts = true } } },
}
