-- A packing station: the box with its five hollows on the left belt, the tray of loose things on the right, the claw above.
local guided = include "guided"
local solid = guided.solid

-- Each thing is a list of { outline, colour }, upright in 100 x 200, so that its hollow can be cut from the same lines.
local steel, wood = "#8490C4", "#E09A52"
local function bar(x, y, w, h) return ("M%g %g h%g v%g h%g z"):format(x, y, w, h, -w) end
local function round(x, y, rx, ry) return ("M%g %g a%g %g 0 1 0 .1 0z"):format(x, y - ry, rx, ry) end
local fork = { { "M22 8 h8 v44 h16 v-44 h8 v44 h16 v-44 h8 v54 q0 20 -24 24 v40 h-8 v-40 q-24 -4 -24 -24z", steel }, { bar(42, 120, 16, 72), "coral" } }
local spoon = { { round(50, 46, 30, 39) .. bar(46, 80, 8, 46), steel }, { bar(42, 120, 16, 72), "teal" } }
local sets = {
  { "gongju", chuizi = { { bar(42, 40, 16, 152), wood }, { bar(10, 10, 80, 40), steel } },
    qizi = { { "M44 8 h12 v20 l-3 6 v84 h-6 v-84 l-3 -6z", steel }, { bar(36, 116, 28, 76), "coral" } },
    banshou = { { "M34 10 v30 h32 v-30 q26 18 14 48 q-6 12 -20 18 v106 q-10 16 -20 0 v-106 q-14 -6 -20 -18 q-12 -30 14 -48z", "#7FB2F0" } },
    fuzi = { { bar(64, 12, 14, 180), wood }, { "M84 24 H52 L20 8 Q0 46 20 84 L52 62 H84z", steel } },
    laohuqian = { { "M44 84 Q8 130 20 192 h12 Q28 136 50 104 Q72 136 68 192 h12 Q92 130 56 84z", "leaf" }, { "M42 8 Q20 50 36 92 H64 Q80 50 58 8 L55 48 H45z", steel } } },
  { "chuju", guochan = { { "M14 8 H86 L78 72 L54 86 v40 h-8 v-40 L22 72z", steel }, { bar(42, 120, 16, 72), "orange" } },
    dacha = fork, xiaocha = { scale = .62, table.unpack(fork) }, dashao = spoon, xiaoshao = { scale = .62, table.unpack(spoon) } },
  { "jimu", gongqiao = { { "M14 30 H86 V66 A34 34 0 0 0 86 134 V170 H14z", "coral" } }, lifangti = { { bar(10, 60, 80, 80), "sky" }, { bar(26, 76, 48, 48), "#8CD0FF" } },
    yuanzhu = { { "M16 54 a34 16 0 0 1 68 0 v92 a34 16 0 0 1 -68 0z", "leaf" }, { round(50, 56, 30, 12), "#9BE6A0" } },
    changtiao = { { bar(34, 8, 32, 184), "grape" } }, sanjiao = { { "M50 50 L94 146 H6z", "sun" } } },
}
local hollows = { { "chuizi", "qizi", "banshou", "fuzi", "laohuqian" }, { "guochan", "dacha", "xiaocha", "dashao", "xiaoshao" },
  { "gongqiao", "lifangti", "yuanzhu", "changtiao", "sanjiao" } }
local rows = {  -- on the tray; each with the angle by which it turns on its way into the box
  { { { "qizi", -15 }, { "fuzi", -31 }, { "laohuqian", 65 } }, { { "chuizi", 27 }, { "banshou", 26 } } },
  { { { "dacha", 32 }, { "xiaoshao", -169 }, { "xiaocha", 125 } }, { { "guochan", -67 }, { "dashao", -32 } } },
  { { { "lifangti", 56 }, { "sanjiao", 170 }, { "changtiao", -69 } }, { { "gongqiao", 32 }, { "yuanzhu", -60 } } },
}

local function shapes(thing, flat)
  local s = thing.scale or 1
  return move(50 - 50 * s, 100 - 100 * s, zoom(s, table.concat(each(thing, function(part)
    return path(part[1], flat or part[2], edge(flat or part[2], flat and 9 or 5))
  end))))
end
local ring = piece(focus(155, 329, 38), { scale = .6 })  -- thin, for the hollows stand close together
local function box_set(set, number)
  return node { "set" .. number, off = true, each(hollows[number], function(name, i)
    return node { name .. "Button", x = (i - 3) * 118, w = 104, h = 220, button = true, ring,
      node { pic = picture(100, 200, shapes(set[name], "#7A5238"), { pad = 8 }) },
      node { "placed", off = true, pic = solid(100, 200, shapes(set[name])), anim = "pop" } }
  end) }
end
local function tray(set, number)
  return node { "tray" .. number, x = 1100, y = -56, off = true, pic = solid(520, 330, rect(0, 0, 520, 330, 34, "sky"), rect(14, 14, 492, 302, 24, down("#FFE9B8", "#FFF6DF")), times(6, function(i) return rect(14, 14 + i * 43, 492, 3, 0, "#E8BE7A", 'opacity=".35"') end)),
    each(rows[number], function(line, r)
      return node { "layer" .. r, y = r == 1 and 76 or -76, each(line, function(entry, i)
        return node { entry[1], x = (i - (#line + 1) / 2) * 164, w = 190, h = 190, scale = .82,
          node { "picture", angle = -entry[2], pic = solid(100, 200, shapes(set[entry[1]])) } }
      end) }
    end) }
end

local function jaw(name, side)
  local bent = side < 0 and "M56 10 Q6 30 14 70 Q18 86 34 92" or "M10 10 Q60 30 52 70 Q48 86 32 92"
  return node { name, angle = side * 22, node { x = side * 22, y = -40, pic = solid(66, 100, stroke(bent, "#F1ECFF", 15)) } }
end
local function jaws(...)
  local keys, mirrored = { ... }, {}
  for i, value in ipairs(keys) do mirrored[i] = i % 2 == 0 and -value or value end
  return { parts = { left = { turn = keys }, right = { turn = mirrored } } }
end

return guided.lesson {
  theme = "factory", friend = "pear", intro = "它该放进哪个洞里？",
  sounds = { T14L2Csd = "EffectEngine", T14L2JXSBYD = "EffectLift", T14L2JixieShou = "EffectClink", T14L2ZhengqueLizi = "EffectWinStar1",
    T14L2GuozaiXiao = "EffectGiggle", T14L2GuozaiKu = "EffectSob", T14L2HeziGaishang = "EffectHit" },
  guided.belt { "chuansongdai1_spine", w = 900, h = 70, x = -400, y = -290 },
  guided.belt { "chuansongdai2_spine", w = 780, h = 70, x = 460, y = -246, angle = 180 },
  mascot { "guozai_spine", friend = "pear", size = 180, x = -490, y = 116 },
  node { "csd1_xiangzi", x = -1150, y = -121, pic = solid(620, 280, rect(0, 0, 620, 280, 28, "#D9954A"), rect(16, 16, 588, 248, 18, "#F7D9A6")),
    each(sets, box_set),
    node { "gaizi", off = true, run = guided.clips { gaizi = { y = { 0, 560, 1, 0 }, ease = "thrown" } },
      pic = solid(620, 280, rect(0, 0, 620, 280, 28, "#E8AC62"), rect(270, 0, 80, 280, 0, "#FFE9B8"), rect(430, 170, 150, 76, 10, "white"), art("package", 505, 208, 60)) } },
  each(sets, tray),
  node { "jiqishou_spine", x = -40, y = 214, run = guided.clips { zhua = jaws(0, 0, .4, -14, .8, 22, 1.1, 22), fang = jaws(0, 22, .8, -14, 1.2, 0) },
    node { pic = picture(22, 400, rect(0, 0, 22, 400, 8, across("#FFFFFF", "#8F98D8"))), y = 216 },
    jaw("left", -1), jaw("right", 1), node { pic = solid(84, 60, rect(0, 0, 84, 60, 22, "orange"), circle(42, 30, 12, "#FFF8DC")), y = 6 },
    node { "jiqishouFollow", y = -100 } },
  node { "daoju" }, node { "drags", run = { DraggedCopy = { lifts = true } } },
}
