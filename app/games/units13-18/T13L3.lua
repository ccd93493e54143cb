-- A snack shop's three shelves: biscuits, drinks, cups. Each row of like things is a group that an intruder may slip into.
local guided = include "guided"
local solid = guided.solid

local function tin(c) return solid(170, 130, rect(6, 16, 158, 114, 16, c), rect(0, 0, 170, 30, 12, light(c, .3)), circle(85, 80, 42, "white"), art("cookie", 85, 80, 70)) end
local function packet(c, word) return solid(104, 130, path("M6 0 H98 L92 16 Q106 66 92 114 L98 130 H6 L12 114 Q-2 66 12 16z", c), circle(52, 66, 34, "white"), art(word, 52, 66, 54)) end
local function bottle(c, word)
  return solid(64, 112, path("M23 14 H41 V24 Q58 32 58 48 V104 Q58 112 50 112 H14 Q6 112 6 104 V48 Q6 32 23 24z", c), rect(20, 0, 24, 16, 5, "white"),
    rect(6, 54, 52, 42, 0, "white"), art(word, 32, 75, 36))
end
local function can(c, word) return solid(64, 96, rect(2, 4, 60, 90, 12, c), rect(6, 0, 52, 10, 5, "#E3DFF5"), circle(32, 52, 24, "white"), art(word, 32, 52, 36)) end
local function mug(c) return solid(88, 84, stroke("M60 22 q26 0 22 22 q-2 18 -24 18", c, 10), rect(2, 4, 64, 80, 14, c), oval(34, 10, 29, 7, deep(c, .35)), circle(34, 48, 11, "white")) end
local function beaker(c) return solid(76, 104, path("M2 6 H74 L64 104 H12z", c), oval(38, 8, 35, 7, deep(c, .35)), stroke("M12 44 H64 M14 66 H62", "white", 7)) end
local function teacup(c) return solid(92, 70, oval(44, 62, 44, 8, "white"), stroke("M68 18 q22 0 18 14 q-4 12 -22 12", c, 8), path("M6 6 H76 Q76 62 41 62 Q6 62 6 6z", c), oval(41, 8, 34, 6, deep(c, .35))) end

local function slot(name, x, floor, pic, w)
  return node { name, x = x, y = floor + 58, w = w or 92, h = 116, button = true,
    node { "item", pic = pic, y = pic and pic.h / 2 - 58 }, focus(w or 88, 116, 20) }
end
-- A group stands on the board at the height `floor`, its things `pitch` apart, or at the places `xs`
local function row_of(name, floor, pitch, pics, xs)
  return node { name, each(pics, function(pic, i)
    return slot(name .. "_" .. i, xs and xs[i] or (i - (#pics + 1) / 2) * pitch, floor, pic, pic.w > 92 and pic.w or nil)
  end) }
end
local function run_of(...)  -- count, picture, count, picture ...
  local given, pics = { ... }, {}
  for i = 1, #given, 2 do for _ = 1, given[i] do pics[#pics + 1] = given[i + 1] end end
  return pics
end
local function shelf(number, c, floors, ...)
  local boards = table.concat(each(floors, function(floor)
    return rect(10, 236 - floor, 1200, 18, 6, light("wood", .2)) .. rect(16, 254 - floor, 1188, 7, 0, deep(c, .3), 'opacity=".3"')
  end))
  return node { "ti" .. number, off = true, node { y = -54, pic = picture(1220, 580,
    rect(0, 0, 1220, 580, 26, "wood") .. rect(14, 14, 1192, 556, 16, c) .. boards) }, node { "groups", ... } }
end

local intruders = {
  cuowu_binggan1ti1 = "toothbrush", cuowu_binggan2ti1 = "umbrella", cuowu_waziti1 = "socks", cuowu_cheziti1 = "automobile",
  cuowu_baolinqiuti2 = solid(84, 84, circle(42, 42, 41, ball("#7C6CE0", "#3D2C8B")), circle(34, 24, 6, "ink"), circle(54, 26, 6, "ink"), circle(42, 44, 7, "ink")),
  cuowu_muouti2 = "nesting-dolls", cuowu_muyulut2 = "lotion-bottle", cuowu_beiziti2 = mug("teal"),
  cuowu_wawat3 = guided.doll, cuowu_naipingt3 = "baby-bottle", cuowu_guozhit3 = "beverage-box",
  cuowu_niunait3 = solid(70, 112, path("M4 30 L16 8 H54 L66 30 V112 H4z", "white"), rect(14, 0, 42, 12, 3, "sky"), rect(4, 92, 62, 20, 0, "sky"), art("cow-face", 35, 60, 50)),
}
local names = {}
for name in pairs(intruders) do names[#names + 1] = name end
table.sort(names)

return guided.lesson {
  theme = "candy", friend = "pear", intro = "找出四样放错的东西！",
  voices = { NpcGamePrimaryT13L3Talk2 = "货架上混进了别的东西，帮我找一找吧！" },
  sounds = { T13L3ShiwuFei = "EffectDiu", T13L3Huanti = "EffectWhoosh" },
  guided.room("#FFE9C7", "#E9B57C", -320, guided.awning("orange")),
  shelf(1, "#FFF4DC", { 66, -122, -310 }, row_of("B1", 66, 250, run_of(4, tin("sky"))),
    row_of("B2", -122, 142, run_of(8, packet("coral", "cookie"))), row_of("B3", -310, 160, run_of(7, packet("leaf", "waffle")))),
  shelf(2, "#E3F5FF", { 98, -40, -178, -316 },
    row_of("D123", 98, 97, run_of(4, bottle("orange", "tangerine"), 4, bottle("grape", "grapes"), 4, bottle("leaf", "green-apple"))),
    row_of("D4", -40, 128, run_of(9, can("coral", "strawberry"))), row_of("D5", -178, 128, run_of(9, can("sun", "lemon"))),
    row_of("D6", -316, 97, run_of(12, bottle("sky", "droplet")))),
  shelf(3, "#F3ECFF", { 104, -64, -270 }, row_of("C1", 104, 126, run_of(2, mug("sun"), 2, mug("leaf"), 5, mug("coral"))),
    row_of("cups", -64, 0, run_of(3, teacup("pink"), 2, teacup("sky")), { -520, -416, -312, -196, -92 }),
    row_of("C2", -64, 0, run_of(4, beaker("orange")), { 26, 126, 315, 504 }), node { "spare", slot("gap", 226, -64) },
    row_of("C3", -270, 140, run_of(2, beaker("teal"), 2, mug("grape"), 2, beaker("pink"), 2, mug("sky")))),
  node { "intruders", off = true, each(names, function(name)
    local pic = intruders[name]
    if pic == "socks" then return node { name, node { pic = pic, size = 92, x = -22, y = 40 } } end  -- over the rim of a packet
    local size = type(pic) == "string" and (pic == "baby-bottle" and 96 or 116)  -- it lies aslant, close to a cup
    return node { name, node { pic = pic, size = size or nil, y = (size and size * .43 or pic.h / 2) - 58 } }  -- on the board
  end) },
  node { "flights" },
  pill { "tally", text = "0/4", w = 88, h = 60, at = "top left", x = 172, y = -64, font = 32 },
  guided.speaker { "guozai_spine", friend = "pear", x = 380 },
}
