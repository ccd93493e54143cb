local fleet = include "fleet"

-- All four have one colour, so that only their shape tells them apart. Light falls from the upper left.
local top, front, side, line = "#FFE2A8", "#FFAE4A", "#DB7A26", edge("#B85F1C", 2.5)
local round = across({ "#FFBE66", 0 }, { "#FFDFA0", .28 }, { "#FFA53E", .6 }, { "#CC6A1E", 1 })
local function box(w, h, d)
  return path(("M0 %g h%g v%g H0z"):format(d, w, h), down(light(front, .15), front), line) .. path(("M0 %g l%g %g h%g l%g %g z"):format(d, d, -d, w, -d, d), top, line)
    .. path(("M%g %g l%g %g v%g l%g %g z"):format(w, d, d, -d, h, -d, d), side, line)
end
local solids = {
  { "changfangti", "texChangfangti", 91.2, 70, 116, box(48, 94, 22) },
  { "yuanzhu", "texYuanzhuti", 101.9, 80, 132, path("M0 16 V116 A40 16 0 0 0 80 116 V16z", round, line) .. oval(40, 16, 40, 16, top, line) },
  { "yuanzhui", "texYuanzhui", 92.4, 92, 118, path("M46 0 L0 101 A46 17 0 0 0 92 101z", round, line) },
  { "zhengfangti", "texZhengfangti", 74.8, 88, 88, box(64, 64, 24) },
}
local function drawn(solid, times_as_large)
  local k = times_as_large or 1
  return picture(solid[4] * k, solid[5] * k, zoom(k, solid[6]), { pad = 4 })
end
local names = each(solids, function(solid) return solid[1] end)

local pedestal_clips = { kong = fleet.showing(nil, names), guan = fleet.showing(nil, names, { scale = { 0, 1, .3, .85 } }) }
for _, name in ipairs(names) do
  pedestal_clips[name], pedestal_clips[name .. "_kai"] = fleet.showing(name, names), fleet.showing(name, names)  -- there; it pops up
  pedestal_clips[name .. "_kai"].parts[name].scale = { 0, 0, .3, 1.1, .4, 1 }
end
local stand = picture(170, 62, oval(85, 40, 84, 22, "#5A4FB0", drop(4, 4, .3)) .. rect(1, 22, 168, 18, 0, "#5A4FB0") .. oval(85, 22, 84, 22, "#9C93F0")
  .. oval(85, 22, 68, 16, "#D5F6FF"), { pad = 12 })
local function pedestal(i)
  return node { "dizuo" .. i, x = ((i - 1) % 3 - 1) * 230, y = 66 - (i - 1) // 3 * 180, run = fleet.moves(pedestal_clips), node { pic = stand, y = 30 },
    each(solids, function(solid) return node { solid[1], pic = drawn(solid), x = 2.1, y = solid[3] } end),
    node { "tip", pic = drawn(solids[1]), off = true }, node { "touch", w = 200, h = 172, y = 84, focus(170, 156, 30) } }
end

local function jaw(name, way)
  return node { name, x = 14 * way, y = -14, node { x = 24 * way, y = -48, flip = way < 0 or nil,
    pic = picture(64, 110, group(clay { rim = 3 }, stroke("M8 8 L54 44 L38 100", "teal", 15)), { pad = 6 }) } }
end
local function jaws(from, to)
  return { parts = { jawL = { turn = { 0, -from, .25, -to } }, jawR = { turn = { 0, from, .25, to } } } }
end
local arm = node { "jixieShoubi", y = 620, run = fleet.moves { kai = jaws(0, 24), guan = jaws(24, 0) },
  node { y = 330, pic = picture(24, 660, rect(0, 0, 24, 660, 0, across("#D9D4EE", "#8E86B8"))) }, jaw("jawL", -1), jaw("jawR", 1),
  node { pic = picture(76, 52, group(clay { rim = 4 }, rect(0, 0, 76, 52, 20, "teal")) .. circle(38, 26, 10, "sun")) } }

local rack = picture(740, 570, group(clay { rim = 8, drop = 8 }, rect(0, 0, 740, 570, 40, "#8C82DC")) .. rect(20, 20, 700, 530, 26, down("#DDEBFF", "#B9CFF5"))
  .. times(3, function(i)
    local y = i * 180 - 1
    return rect(20, y + 15, 700, 26, 0, down({ "#4A3A9C", 0, .3 }, { "#4A3A9C", 1, 0 })) .. rect(12, y, 716, 18, 9, down("#B9B0F5", "#7F74CF"))
      .. times(3, function(k) return oval(k * 230 - 90, y - 62, 92, 60, glow({ "#FFFFFF", 0, .75 }, { "#FFFFFF", 1, 0 })) end)
  end), { pad = 24 })

local base = picture(270, 170, group(clay { rim = 7, drop = 6 }, rect(0, 0, 270, 170, 32, "grape")) .. rect(22, 46, 226, 84, 42, deep("grape", .55))
  .. times(3, function(i) return circle(i * 72 - 9, 88, 27, "#8F86B8") end), { pad = 18 })
local jar = picture(220, 200, path("M0 8 H220 L200 40 V200 H20 V40z", "#BFF0FF", 'fill-opacity=".4" ' .. edge("#6FC8F0", 6))
  .. path("M23 128 Q66 114 110 128 T197 128 V197 H23z", down("#7FF0D8", "#35C8C0"), 'opacity=".6"') .. bubbles { { 66, 160, 9 }, { 112, 148, 6 }, { 150, 170, 11 }, { 92, 100, 6 }, { 134, 84, 8 } }
  .. stroke("M40 60 V170", "#FFFFFF", 9, 'opacity=".7"') .. rect(-6, 0, 232, 18, 9, "sky"), { pad = 10 })
local lamp = picture(72, 72, circle(36, 36, 36, glow({ "#FFF6B8", .6, .9 }, { "#FFE14A", 1, 0 })) .. circle(36, 36, 27, ball("#FFFFFF", "sun")))

local function page(number, solid, name, like)
  return panel { "prologue" .. number, w = 860, h = 500, y = -50, off = true, color = "cloud", solid = true,
    node { "next", pic = icon_picture("next", 64, "grape"), x = 376, y = -170, anim = "pulse" }, node { "Image", pic = drawn(solid, 2.3), x = -190, y = 10 },
    label { text = name, style = "head", font = 80, x = 200, y = 120 }, node { pic = like, size = 190, x = 200, y = -70 } }
end

return lesson {
  theme = "factory", intro = "听名字，找出立体图形！",
  voices = { PrimaryIntroduceT28L4_1 = "这是正方体，每一面都一样大。", PrimaryIntroduceT28L4_2 = "这是长方体，像一个牛奶盒。",
    PrimaryIntroduceT28L4_3 = "这是圆柱，上下一样粗，两头都是圆的。", PrimaryIntroduceT28L4_4 = "这是圆锥，一头圆，一头尖。",
    PrimaryIntroduceT28L4_5 = "用机械手，把图形送进机器！", PrimaryIntroduceT28L4_6 = "找出三个正方体！", PrimaryIntroduceT28L4_7 = "找出三个长方体！",
    PrimaryIntroduceT28L4_8 = "找出三个圆柱！", PrimaryIntroduceT28L4_9 = "找出三个圆锥！" },
  sounds = fleet.sounds("T28L4", { TimukuangRuchang = "Whoosh", TimukuangTuichang = "Whoosh", YuanzhutaiKaiguan = "Pop", JixieshouYidong = "Lift",
    JixieshouZhuaqu = "Clink", CuowuDoudong = "Drum", ZhengqueLizi = "Reward" }),
  node { "textures", off = true, each(solids, function(solid) return node { solid[2], pic = drawn(solid) } end) },
  node { "fanyingqi", x = -960, node { "fanyingqiOffset", x = 0 }, node { pic = base, x = -12, y = -212 },
    node { "appearSpine", run = fleet.moves { xiaoshi = { scale = { 0, 1, .2, 1.15, .6, 0 }, turn = { 0, 0, .6, 180 } } },
      each(solids, function(solid, i) return node { "appear" .. i, pic = drawn(solid), off = true } end) },
    node { "kuang", pic = jar, x = -12, y = -32 }, each(3, function(i) return node { "dianliang" .. i, pic = lamp, x = i * 72 - 156, y = -215, off = true, anim = "pop" } end),
    node { "ti3Dianchi_texiao", x = -12, y = -50, off = true, run = { Particles = { kind = 0, count = 20 } } } },
  mascot { friend = "pear", size = 126, x = -250, y = -270 },
  node { "dizuo", x = 200, off = true, node { pic = rack, y = -34 }, each(9, pedestal), arm,
    node { "itemPreset", pic = drawn(solids[1]), off = true, run = fleet.moves { doudong = { turn = { 0, 0, .1, 50, .25, -42, .4, 32, .55, -22, .7, 14, .85, -6, 1, 0 } } } } },
  page(1, solids[4], "正方体", "game-die"), page(2, solids[1], "长方体", "beverage-box"), page(3, solids[2], "圆柱", "canned-food"), page(4, solids[3], "圆锥", "party-popper"),
}
