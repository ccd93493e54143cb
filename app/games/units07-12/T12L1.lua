-- Three rooms, in which each thing has its proper look and one that cannot be. Shapes in a box of 160.
local differences = include "differences"
local function stock(word, o) return art(word, 80, 84, 152, o) end
local function headlong(shapes) return turn(180, 80, 82, shapes) end
local function soft(...) return group(clay { rim = 4 }, ...) end

local dial = soft(circle(80, 80, 74, "coral")) .. circle(80, 80, 60, "paper")
  .. times(12, function(i) return turn(i * 30, 80, 80, rect(78, 24, 4, 10, 2, "soft")) end)
local photo = soft(rect(8, 14, 144, 136, 10, "wood")) .. rect(22, 28, 116, 108, 4, "#CFEBFF") .. rect(22, 112, 116, 24, 0, "#8BE06A")
  .. art("house", 76, 88, 76) .. circle(122, 44, 10, "sun")
local juice = path("M40 40 H120 L110 158 H50z", "#E6F8FF", edge("#7FC4EE", 4)) .. stroke("M86 130 L98 14 L124 6", "coral", 7)
  .. path("M45 66 H115 L108 154 H52z", "#FFA53A") .. art("tangerine", 42, 42, 44)
local lead = soft(rect(64, 6, 32, 112, 6, "sun"), rect(64, 4, 32, 22, 8, "pink"))
local flask = path("M64 10 H96 V62 L140 142 Q144 156 128 156 H32 Q16 156 20 142 L64 62z", "#E6F8FF", edge("#7FC4EE", 5))
local function stool(legs) return soft(stroke(legs, "#B9783F", 14), rect(14, 40, 132, 30, 14, "coral")) end
local tap = soft(stroke("M40 130 V74 Q40 56 60 56 H92 V70", "stone", 17), path("M4 118 H156 Q150 158 120 158 H40 Q10 158 4 118z", "#FFFFFF"))
local bottle = soft(path("M66 16 H94 V44 Q116 56 116 80 V148 Q116 158 106 158 H54 Q44 158 44 148 V80 Q44 56 66 44z", "teal"),
  rect(62, 2, 36, 18, 5, "coral")) .. rect(44, 90, 72, 40, 2, "paper")
local lamp = soft(stroke("M36 150 L24 80 L70 30", "stone", 9), rect(6, 146, 70, 14, 7, "grape"), path("M60 62 Q66 8 100 8 Q134 8 144 62z", "grape"))
local arm = soft(stroke("M36 146 L30 80 L86 44", "orange", 20), rect(6, 140, 76, 20, 8, "soft"), circle(30, 80, 15, "soft"))
local funnel = soft(path("M18 10 H142 L92 72 V104 H68 V72z", "sky"))
local beaker = path("M46 116 H114 V158 H46z", "#E6F8FF", edge("#7FC4EE", 4))
local pot = soft(path("M46 108 H114 L104 158 H56z", "#E8854A"), rect(40, 100, 80, 18, 7, "#F09A5E"))

-- area, thing, where it stands, on what, its proper look, its wrong one
local rooms = {
  { wall = "#FFEFD0", floor = "#E2B27A", clue = "footprints", aside = { "potted-plant", 265, 287, 130 },
    { "4_1", "shizhong", -268, 203, "wall", dial .. stroke("M80 40 V80 L108 92", "ink", 6), dial .. art("fish", 96, 84, 62) .. art("carrot", 66, 62, 58) },
    { "4_2", "zhaopian", 346, 203, "wall", photo, headlong(photo) },
    { "4_3", "mao", -272, -151, "rug", stock("cat"), stock("cat") .. art("wing", 96, 54, 84) },
    { "4_4", "guozhi", 240, -68, "table", juice, headlong(juice) } },
  { wall = "#D8F3EA", floor = "#B9C8E8", clue = "luggage", aside = { "file-cabinet", 1362, 490, 152 },
    { "6_1", "bi", -322, 162, "shelf", lead .. path("M64 116 H96 L80 156z", "#F6DDB0") .. path("M74 141 H86 L80 158z", "ink"),
      lead .. art("strawberry", 80, 130, 62, { angle = 20 }) },
    { "6_2", "shuben", 10, 164, "shelf", stock("books"), art("wing", 128, 44, 70) .. art("wing", 32, 44, 70, { flip = true }) .. art("books", 80, 64, 92) },
    { "6_3" },
    { "6_4", "shaoping", -398, -67, "table", flask .. path("M46 102 H114 L136 150 H24z", "leaf") .. circle(76, 84, 6, "leaf") .. circle(86, 62, 4, "leaf"),
      flask .. art("hatching-chick", 80, 118, 72) },
    { "6_5", "dengzi", 37, -191, "rug", stool("M40 66 L28 152 M120 66 L132 152 M36 116 H124"),
      stool("M40 66 L28 152") .. art("banana", 118, 112, 92) },
    { "6_6", "shui", 370, -73, "table", stroke("M92 82 V116", "sky", 11) .. tap,
      tap .. stroke("M92 82 Q96 104 116 96 Q134 86 132 22", "sky", 11) .. circle(120, 8, 6, "sky") .. circle(146, 10, 6, "sky") } },
  { wall = "#E6DCFA", floor = "#9FB4DE", clue = "airplane-departure", aside = { "telescope", 1362, 490, 152 },
    { "6_1", "pingzi", -262, 164, "shelf", bottle, headlong(bottle) },
    { "6_2", "taideng", -14, 159, "shelf", path("M70 60 H134 L156 156 H56z", "#FFE766", 'opacity=".6"') .. lamp,
      lamp .. times(5, function(i) return art("droplet", 64 + i * 14, 84 + i % 2 * 36, 30) end) },
    { "6_3", "jixiebi", 272, 129, "shelf", arm .. stroke("M132 18 L104 20 L90 44 L106 68 L134 66", "soft", 11), arm .. art("soft-ice-cream", 112, 42, 90, { angle = 50 }) },
    { "6_4", "loudou", -427, -142, "table", stroke("M80 100 V146", "sun", 8) .. funnel .. beaker .. rect(50, 138, 60, 17, 0, "sun"),
      beaker .. turn(180, 80, 57, funnel) .. art("rainbow", 122, 26, 66) },
    { "6_5", "mao", -67, -122, "rug", stock("cat"), art("fish", 98, 100, 124) .. art("cat-face", 48, 88, 96) },
    { "6_6", "zhiwu", 267, -102, "table", art("herb", 80, 56, 110) .. pot, art("herb", 80, 56, 110) .. art("socks", 42, 56, 58) .. art("running-shoe", 118, 40, 64) .. pot } },
}
local areas = { ["4_1"] = { -240, 140 }, ["4_2"] = { 240, 140 }, ["4_3"] = { -240, -140 }, ["4_4"] = { 240, -140 },
  ["6_1"] = { -325, 140 }, ["6_2"] = { 0, 140 }, ["6_3"] = { 328, 140 }, ["6_4"] = { -325, -148 }, ["6_5"] = { 0, -148 }, ["6_6"] = { 326, -148 } }
local lowered = -62  -- below the question line

-- What a thing stands on; x, y: its foot, in the picture of the room
local supports = {
  wall = function() return "" end,
  shelf = function(x, y) return soft(rect(x - 110, y, 220, 16, 7, "wood"), rect(x - 80, y + 14, 14, 22, 5, "#B9783F"), rect(x + 66, y + 14, 14, 22, 5, "#B9783F")) end,
  table = function(x, y) return soft(rect(x - 84, y + 10, 18, 690 - y, 6, "#B9783F"), rect(x + 66, y + 10, 18, 690 - y, 6, "#B9783F"), rect(x - 108, y, 216, 22, 9, "wood")) end,
  rug = function(x, y) return oval(x, y, 130, 24, "#FFB3C8") .. oval(x, y, 104, 16, "none", edge("white", 3)) end,
}
local function sofa(x, y, c)  -- its foot
  return move(x, y, zoom(1.5, soft(rect(-130, -118, 260, 90, 32, c), rect(-152, -76, 50, 72, 22, light(c, .15)), rect(102, -76, 50, 72, 22, light(c, .15)),
    rect(-108, -54, 216, 46, 16, light(c, .3))), soft(rect(-84, -94, 58, 50, 14, "sun"), rect(30, -94, 58, 50, 14, "white"))))
end
local function pipes(c)  -- of a laboratory, along its wall
  return stroke("M-20 120 H1620 M150 120 V440 M1452 120 V440", deep(c, .18), 26) .. stroke("M-20 117 H1620 M147 120 V440 M1449 120 V440", light(c, .35), 16)
    .. times(5, function(i) return rect(i * 300 - 130, 104, 24, 34, 7, deep(c, .25)) end)
end
local function background(room)
  local isHome = #room == 4
  return picture(1600, 960, move(0, 120, _G.room(room.wall, room.floor, 540)  -- a tablet shows all of it
    .. (isHome and window(722, 150, 190, 190, { curtains = "#FF9DB4" }) .. sofa(790, 566, "#7FB6F7") .. _G.lamp(340, 132, "coral") .. bookcase(170, 560, 190, 4)
      or pipes(room.wall) .. art("door", 196, 386, 320))
    .. art(table.unpack(room.aside)) .. (not isHome and not room[3][2] and window(1020, 180, 190, 170) or "")
    .. table.concat(each(room, function(it) return it[2] and supports[it[5]](800 + it[3], 360 - it[4] - lowered + 78) or "" end))))
end

local restore = { Anim = { clips = { huifu = { scale = { 0, .4, .4, 1 }, ease = "over" } } } }
local function area(it, number)
  local at, wide = areas[it[1]], number == 1
  local w, h = wide and 450 or 300, wide and 250 or 255
  local out = node { "guangbiao" .. it[1], x = at[1], y = at[2], w = w, h = h, button = true,
    piece({ x = it[2] and it[3] - at[1], y = it[2] and it[4] - at[2] }, focus(170, 160, 30)) }
  if not it[2] then return out end
  local thing = differences.spot { "stage" .. number .. it[2], size = 190, x = it[3] - at[1], y = it[4] - at[2], solid = true, run = restore,
    plain = picture(160, 160, it[6], { pad = 14 }), odd = picture(160, 160, it[7], { pad = 14 }) }
  table.remove(thing)  -- the ring is the area's
  return piece({ thing }, out)
end
local function stage(room, number)
  return node { "stage" .. number, off = true, pic = background(room),
    node { "areas", y = lowered, each(room, function(it) return area(it, number) end) } }
end

local phone = picture(220, 380, group(clay { rim = 6, drop = 8 }, rect(0, 0, 220, 380, 34, "ink")) .. rect(14, 30, 192, 316, 14, down("#DFF4FF", "#FFFFFF"))
  .. rect(84, 12, 52, 8, 4, "soft"), { pad = 24 })

local scene = lesson {
  theme = "classroom", intro = "哪里怪怪的？点一点！", friend = "plum",
  sounds = { T12L1GD = "EffectWhoosh", T7L4ChoiceItem = "EffectPop", T12L1JiQiRenYiDong = "EffectEngine", T12L1MaoPao = "EffectPond",
    T12L1JiXieShouBi = "EffectEngine" },
  node { "stages", each(rooms, stage) }, mascot { friend = "plum", size = 130, x = 566, y = -280 },
  differences.tally { mends = true, x = 546, y = 216, scale = .85 },
  node { "shouji", y = -50, pic = phone, off = true, anim = "rise", label { text = "新线索", style = "head", font = 36, y = 110 },
    node { "shoujijiemian", y = -24, each(rooms, function(room, i)
      return node { "xiansuo" .. i, pic = room.clue, size = 160, off = true, anim = { .3, "pop" } }
    end) } },
  wipe { color = "grape" },
}
scene.pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#FFD9A8", "#FFEFD0")))
return scene
