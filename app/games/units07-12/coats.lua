-- Heads and coats of the animals that sit or stand as dolls: round, light, and looking at the child. All in a box of 200,
-- the head in the upper two thirds. `coat` lies on the seated body, `side` on the standing one, `tail` behind both; `tall`
-- says how far ears or horns rise above the box.
local function both(shape) return shape .. group('transform="translate(200 0) scale(-1 1)"', shape) end
local function soft(...) return group(clay { rim = 4 }, ...) end
local function eyes(y, apart)
  return both(rect(96 - apart, y - 8, 8, 16, 4, "#46303A") .. oval(86 - apart, y + 18, 8, 5, "coral", 'opacity=".35"'))
end
local function smile(y) return stroke(("M88 %d q12 10 24 0"):format(y), "#5A2340", 4) end
local function nostrils(y, apart, c) return both(oval(100 - apart, y, 4, 5.5, c)) end
local function nose(y, c) return path(("M90 %d Q100 %d 110 %d Q108 %d 100 %d Q92 %d 90 %dz"):format(y, y - 5, y, y + 10, y + 12, y + 10, y), c) end
-- Of beasts of prey: two cheeks, a nose, a mouth
local function muzzle(y, c)
  return soft(both(oval(86, y + 14, 20, 16, c))) .. nose(y, "#46303A") .. stroke(("M84 %d q8 8 16 -1 q8 9 16 1"):format(y + 17), "#5A2340", 3.5)
end
local function round(c, ears) return group(clay { rim = 6 }, ears or "", rect(42, 16, 116, 108, 50, c)) end
local function long(c, ears) return group(clay { rim = 6 }, ears or "", path("M54 50 Q56 12 100 12 Q144 12 146 50 L136 94 Q128 122 100 122 Q72 122 64 94z", c)) end
local function ears(c, inner, x, y, rx, ry, angle)
  return both(turn(angle, x, y, oval(x, y, rx, ry, c)) .. turn(angle, x, y, oval(x, y + 2, rx * .55, ry * .6, inner)))
end
local function dots(c, r, list) return table.concat(each(list, function(at) return circle(at[1], at[2], at[3] or r, c) end)) end
local function stripes(c, d, width) return both(stroke(d, c, width)) end

local function rabbit(c, inner)
  return { tone = c, belly = "#FFFFFF", tail = circle(150, 166, 17, c), tall = 34,
    head = round(c, ears(c, inner, 74, 8, 15, 40, -8)) .. eyes(70, 24) .. muzzle(80, "#FFFFFF") }
end
local white, spots = rabbit("#EDE9FA", "#F9A9C0"), "#9A5F3C"
return {
  baituzi = white, tuzi = white, huituzi = rabbit("#8C87A8", "#F3B4C6"),
  niu = { tall = 6, tone = "#E0A25C", belly = "#FBE3C4", limbs = "#B9783F", tail = stroke("M140 150 Q170 146 170 178", "#E0A25C", 8) .. oval(170, 184, 8, 13, "#8A5A3C"),
    head = soft(both(path("M64 30 Q28 32 30 -4 Q42 12 76 12z", "#FFF1D2"))) .. long("#E0A25C", ears("#E0A25C", "#F9C3B0", 38, 50, 23, 12, 14))
      .. soft(oval(100, 98, 46, 28, "#FBE3C4"), path("M78 16 Q100 -4 122 16 Q120 36 108 30 Q100 44 92 30 Q80 36 78 16z", "#A8683A"))
      .. eyes(56, 24) .. nostrils(90, 15, "#A8683A") .. smile(104) },
  ma = { tone = "#B9784E", belly = "#E8B48A", limbs = "#8A5644", tail = stroke("M140 150 Q178 146 171 190", "#5A3A48", 15),
    head = group(clay { rim = 6 }, both(path("M72 34 L66 4 L92 18z", "#B9784E", edge("#B9784E", 6)))) .. long("#B9784E")
      .. soft(path("M80 10 Q100 -12 120 10 Q122 36 104 48 Q100 34 92 44 Q80 34 80 10z", "#5A3A48"), oval(100, 100, 36, 24, "#F5D6B0"))
      .. eyes(60, 24) .. nostrils(94, 11, "#8A5A44") .. smile(106) },
  banma = { tone = "#F1EEF9", belly = "#FFFFFF", limbs = "#6A6488", tail = stroke("M140 150 Q172 148 170 184", "#6A6488", 9),
    coat = stripes("#6A6488", "M54 128 l18 6 M53 146 l17 2 M56 164 l16 -2", 7),
    head = group(clay { rim = 6 }, both(path("M72 34 L66 4 L92 18z", "#F1EEF9", edge("#F1EEF9", 6)))) .. long("#F1EEF9")
      .. stripes("#6A6488", "M57 46 l18 5 M59 62 l12 3 M63 78 l10 1", 7)
      .. soft(path("M82 10 Q100 -12 118 10 Q118 34 100 46 Q82 34 82 10z", "#6A6488"), oval(100, 100, 36, 24, "#BDB6D8"))
      .. eyes(62, 18) .. nostrils(94, 11, "#6A6488") .. smile(106) },
  lu = { tone = "#DDA066", belly = "#FBE6CC", limbs = "#A8683A", tall = 20, tail = circle(150, 160, 13, "#FBE6CC"),
    coat = both(dots("#FFF1DC", 5, { { 62, 130 }, { 58, 148 }, { 68, 166 } })),
    head = soft(both(stroke("M76 24 Q62 2 54 -18 M64 0 Q50 0 40 -10", "#9A6238", 9))) .. long("#DDA066", ears("#DDA066", "#F9C9B4", 36, 44, 23, 11, 20))
      .. soft(oval(100, 98, 34, 24, "#FBE6CC")) .. eyes(60, 24) .. nose(84, "#46303A") .. smile(103) },
  daishu = { tall = 16, tone = "#E3A36C", belly = "#FBE2C8", tail = stroke("M140 176 Q190 186 192 142", "#E3A36C", 19),
    pouch = stroke("M78 158 Q100 174 122 158", "#D08B54", 5),
    head = long("#E3A36C", ears("#E3A36C", "#F9B9AC", 66, 14, 15, 32, -16)) .. soft(oval(100, 98, 34, 25, "#FBE2C8")) .. eyes(60, 24)
      .. nose(84, "#46303A") .. smile(103) },
  changjinglu = { tall = 16, neck = 70, tone = "#F8C95A", belly = "#FDEBC2", limbs = "#D9924A", tail = stroke("M140 150 Q168 150 168 174", "#F8C95A", 7) .. oval(168, 180, 7, 12, spots),
    coat = both(dots("#D9924A", 7, { { 62, 126 }, { 57, 146, 8 }, { 68, 166, 6 } })),
    side = dots("#D9924A", 9, { { 82, 106 }, { 106, 112, 11 }, { 132, 106 }, { 152, 122, 11 }, { 92, 134, 8 }, { 124, 136 } }),
    head = soft(both(stroke("M80 26 L74 -6", "#F8C95A", 9) .. circle(74, -8, 9, spots))) .. long("#F8C95A", ears("#F8C95A", "#F9C9A0", 38, 36, 22, 11, 18))
      .. both(dots("#D9924A", 6, { { 86, 26, 7 }, { 64, 46 }, { 68, 78, 5 } })) .. soft(oval(100, 98, 38, 25, "#FDEBC2")) .. eyes(58, 22)
      .. nostrils(92, 12, spots) .. smile(105) },
  yang = { tone = "#F6F2FC", belly = "#FFFFFF", limbs = "#D9A878", tail = circle(148, 160, 16, "#F6F2FC"),
    side = group(clay { rim = 5 }, times(7, function(i) return circle(44 + i * 16, 98 + i % 2 * 5, 20, "#F6F2FC") .. circle(44 + i * 16, 146 - i % 2 * 4, 17, "#F6F2FC") end),
      rect(56, 92, 112, 62, 26, "#F6F2FC"), circle(168, 122, 20, "#F6F2FC")),
    head = soft(times(9, function(i) return circle(100 + 42 * math.cos(i * .6981), 54 + 38 * math.sin(i * .6981), 24, "#F6F2FC") end))
      .. soft(both(oval(36, 74, 22, 11, "#E3B587", 'transform="rotate(-16 36 74)"')), oval(100, 78, 42, 44, "#F5D3AE"))
      .. soft(circle(78, 34, 19, "#F6F2FC"), circle(122, 34, 19, "#F6F2FC"), circle(100, 28, 22, "#F6F2FC")) .. eyes(72, 18)
      .. nose(88, "#C9707A") .. smile(103) },
  hema = { tone = "#A9A0D0", belly = "#D5CCEC", tail = stroke("M140 152 Q160 150 162 168", "#A9A0D0", 9),
    head = group(clay { rim = 6 }, ears("#A9A0D0", "#F3B4C6", 62, 16, 15, 16, 0), rect(50, 10, 100, 96, 44, "#A9A0D0"))
      .. soft(rect(32, 64, 136, 62, 31, "#C9BFE8")) .. nostrils(82, 24, "#7A6EAC") .. eyes(44, 20)
      .. both(rect(74, 107, 10, 11, 3, "#FFFFFF")) .. stroke("M62 102 Q100 116 138 102", "#5A2340", 4) },
  daxiang = { tone = "#A9ACD8", belly = "#CFD1EE", tail = stroke("M140 152 Q170 152 170 178", "#A9ACD8", 7),
    head = group(clay { rim = 6 }, ears("#A9ACD8", "#F0BFD4", 36, 56, 32, 40, 8), circle(100, 58, 50, "#A9ACD8")) .. eyes(50, 26)
      .. soft(both(path("M74 86 Q66 108 82 112 Q80 98 86 88z", "#FFFFFF")), stroke("M100 72 V108 Q102 132 124 126", "#BCBFE6", 25))
      .. stroke("M92 88 h16 M92 100 h16", "#9296C6", 3) },
  mao = { tone = "#F8AE3C", belly = "#FFE9C2", tail = stroke("M138 160 Q182 162 170 118", "#F8AE3C", 14),
    head = round("#F8AE3C", both(path("M52 50 L48 2 L90 22z", "#F8AE3C", edge("#F8AE3C", 10)) .. path("M58 34 L56 14 L74 22z", "#F9A9B4", edge("#F9A9B4", 4))))
      .. stroke("M100 20 V40 M84 23 L86 37 M116 23 L114 37", "#E0812A", 7) .. eyes(64, 24) .. muzzle(80, "#FFF3DE")
      .. both(stroke("M56 88 L32 82 M56 98 L34 102", "#E0812A", 4)),
    side = stroke("M96 94 v20 M118 93 v22 M140 94 v20", "#E0812A", 8) },
  laohu = { tone = "#F58A3A", belly = "#FFE9D2", tail = stroke("M138 160 Q182 162 170 118", "#F58A3A", 14), head = art("tiger-face", 100, 66, 132),
    coat = stripes("#5A3A48", "M54 132 l16 5 M53 150 l15 1 M58 168 l14 -3", 6) },
  baozi = { tone = "#FAC04A", belly = "#FFEDC6", tail = stroke("M138 160 Q180 160 168 116", "#FAC04A", 13) .. circle(168, 116, 7, spots),
    coat = both(dots(spots, 5, { { 62, 128 }, { 57, 146 }, { 68, 165 } })),
    side = dots(spots, 6, { { 84, 104 }, { 104, 114, 7 }, { 126, 103 }, { 146, 114, 7 }, { 92, 132 }, { 118, 134 }, { 142, 136 }, { 164, 128, 5 } }),
    head = round("#FAC04A", ears("#FAC04A", "#FFE3B0", 54, 22, 19, 20, 0)) .. both(dots(spots, 5, { { 88, 28, 6 }, { 68, 36 }, { 54, 62 }, { 52, 82 }, { 62, 100 } }))
      .. eyes(62, 24) .. muzzle(80, "#FFF6E4") },
  gou = { tone = "#F3D3AC", belly = "#FFF3E2", tail = stroke("M138 158 Q176 154 166 118", "#D08F58", 14),
    side = oval(134, 108, 24, 15, "#D08F58"),
    head = round("#F3D3AC") .. soft(both(path("M58 24 Q20 18 26 76 Q34 96 52 82 Q62 52 74 22z", "#D08F58"))) .. eyes(62, 24)
      .. muzzle(78, "#FFF8EE") .. path("M93 104 h14 v9 q-7 9 -14 0z", "#FF7F96") },
  zhu = { tone = "#FB86AE", belly = "#FFC6D8", tail = stroke("M142 156 q18 -14 20 2 q-2 14 -14 4 q0 -12 20 -10", "#F57FA6", 6), head = art("pig-face", 100, 66, 132) },
  houzi = { tone = "#B5774C", belly = "#FBE0BE", limbs = "#9C6038", tail = stroke("M140 170 Q188 172 180 128 Q176 112 164 120", "#9C6038", 11),
    head = round("#B5774C", both(circle(38, 70, 21, "#B5774C") .. circle(37, 71, 12, "#F5BDA0")))
      .. soft(both(oval(79, 62, 25, 29, "#FBE0BE")), oval(100, 96, 42, 26, "#FBE0BE"))
      .. soft(path("M84 24 Q86 6 96 14 Q102 -2 108 14 Q120 6 118 24 Q100 18 84 24z", "#9C6038", edge("#9C6038", 4)))
      .. eyes(64, 20) .. nostrils(86, 6, "#8A5030") .. smile(102) },
  songshu = { tone = "#CF8450", belly = "#FFE9CC",
    tail = path("M120 190 Q188 196 190 140 Q190 118 178 104 Q206 92 200 58 Q190 26 158 40 Q176 62 160 84 Q142 104 146 140z", "#A8623C")
      .. stroke("M164 174 Q178 150 168 112 Q188 82 180 56", "#E3A873", 8),
    pouch = group(clay { rim = 3 }, oval(100, 160, 13, 16, "#E0A25C"), path("M82 152 Q84 136 100 136 Q116 136 118 152z", "#8A5A3C")) .. stroke("M100 136 v-6", "#8A5A3C", 4),
    head = round("#CF8450", both(oval(64, 16, 12, 20, "#CF8450") .. path("M56 4 L62 -14 L72 2z", "#A8623C")) .. both(oval(64, 17, 6, 11, "#F9C3A0")))
      .. soft(both(oval(74, 94, 28, 24, "#FFE9CC"))) .. eyes(62, 24) .. rect(92, 101, 16, 13, 4, "#FFFFFF") .. nose(80, "#46303A") .. smile(97), tall = 10 },
  chiwei = { tone = "#A87C62", belly = "#F8DDBC", limbs = "#E3B48A", tail = path(star_path(100, 138, 60, .8, 20), "#8A6250", edge("#8A6250", 4)),
    head = soft(path(star_path(100, 66, 72, .8, 22), "#8A6250", edge("#8A6250", 4))) .. soft(ears("#E3B48A", "#F9C3B0", 62, 50, 12, 12, 0),
      path("M100 52 Q120 34 138 56 Q150 116 100 122 Q50 116 62 56 Q80 34 100 52z", "#F8DDBC"))
      .. eyes(74, 20) .. nose(88, "#46303A") .. smile(104) },
  gongji = { tall = 6, tone = "#F0935A", belly = "#FFE3B8", limbs = "#D96C42", feet = "#FFB02E",
    tail = path("M136 160 Q206 150 194 84 Q176 78 172 100 Q160 84 148 100 Q152 126 130 138z", "#2FA88A"),
    head = soft(circle(80, 16, 14, "#F04A5A"), circle(120, 16, 14, "#F04A5A"), circle(100, 8, 17, "#F04A5A")) .. group(clay { rim = 6 }, oval(100, 70, 48, 52, "#FFF3DE"))
      .. soft(oval(91, 106, 10, 15, "#F04A5A"), oval(109, 106, 10, 15, "#F04A5A"), path("M78 76 Q100 62 122 76 L100 100z", "#FFB02E", edge("#FFB02E", 5))) .. eyes(58, 22) },
  yazi = { tone = "#FFDA5E", belly = "#FFF2BE", feet = "#FF9F3A", tail = path("M130 172 L176 146 L166 178z", "#FFDA5E", edge("#FFDA5E", 8)),
    head = stroke("M100 20 Q98 4 110 0 M96 18 Q88 8 90 2", "#F5B93A", 6) .. group(clay { rim = 6 }, circle(100, 66, 52, "#FFDA5E")) .. eyes(56, 24)
      .. soft(oval(100, 88, 34, 16, "#FF9F3A")) .. stroke("M70 88 Q100 100 130 88", "#D9741E", 3.5) },
  yingwu = { tall = 6, tone = "#F2604C", belly = "#FFD76A", limbs = "#3F8BE8", feet = "#8A7BA8", tail = path("M132 170 L184 194 L150 140z", "#3F8BE8", edge("#3F8BE8", 8)),
    head = stroke("M98 18 Q92 -2 78 -4 M104 18 Q104 0 116 -6", "#F2604C", 9) .. group(clay { rim = 6 }, circle(100, 66, 52, "#F2604C"))
      .. soft(both(oval(74, 62, 22, 25, "#FFF6EC"))) .. eyes(60, 24) .. soft(path("M82 74 Q100 56 118 74 Q122 98 100 114 Q94 104 84 98 Q78 86 82 74z", "#FFC23A")) },
}
