-- Three courses on the sea floor, row by row in cells of 160: # rock, K key, B button, D its door, G the gate,
-- ^ spikes, F fish, O octopus, S vent, E eel.
local battle = include "battle"
local roof, floor = ("#"):rep(26), ("#"):rep(26)
local function course(rows) return roof .. table.concat(each(rows, function(row) return row:gsub(" ", "") .. "" end)) .. floor end
local courses = {
  course { "##...... ##...... ......## ##", "##...... ##...... ......## ##", "##...... ##...... ..O...## ##", "##...... ........ ......## ##",
    "........ ........ ......G. ..", "........ ........ ......G. ..", "####.... .....##. ......## ##", "####..F. .....##. ......## ##",
    "####.... .....##. ......## ##", "#####^^. ..K..##. ^^....## ##" },
  course { "##...... ..#..... .#....## ##", "##...... ..#..K.. .#....## ##", "##....O. ..#..... .#....## ##", "##...... ..###D## ##....## ##",
    "........ ........ ......G. ..", "........ ........ ......G. ..", "####.... ...F.... ......## ##", "####.... ........ ......## ##",
    "####.... ........ ......## ##", "####^^.. .B..S... ^^.E..## ##" },
  course { "##...... .#...... ......## ##", "##..B... .#..F... ......## ##", "##.###.. .#...... ...O..## ##", "##...... .#...... ......## ##",
    "........ ....#... ......G. ..", "........ ....#... ......G. ..", "####.... ....###D ##....## ##", "####.... ....#... .#....## ##",
    "####.... ....#... .#....## ##", "####^^.S .E^^#.K. .#.S^^## ##" },
}
local function tile(...) return picture(160, 160, table.concat { ... }, { pad = 6 }) end
local function bars(c) return tile(rect(0, 66, 160, 28, 8, deep(c, .2)), times(4, function(i) return rect(i * 40 - 32, 0, 24, 160, 8, c) end)) end
local function bar(name, figure, c, y)
  return panel { w = 330, h = 52, r = 26, at = "top left", x = 190, y = y, node { pic = figure, size = 42, x = -132 },
    row { name, gap = 4, x = 22, each(10, function() return node { pic = picture(22, 28, rect(0, 0, 22, 28, 7, c)) } end) } }
end

local roll = dice(23)
local weeds = node { "weeds", alpha = .5, each(48, function(i)
  local isFloor = i % 2 == 0
  return node { pic = isFloor and (i % 4 == 0 and "coral" or "herb") or "bubbles", size = isFloor and 130 or 70,
    x = i * 76 - 1850, y = isFloor and -745 or roll() * 1300 - 600 }
end) }

return lesson {
  theme = "deep", intro = "推动摇杆，找到钥匙，游出大门！", fields = { courses = courses },
  sounds = { T23L2HaiDiPaoPao = "EffectPond", T23L2JiangBao = "EffectBeep", T23L2ShouShang = "EffectHit", T23L2SiWang = "EffectSob",
    T23L2YaoShi = "EffectReward", T23L2DiCi = "EffectClink", T23L2ZhangYu = "EffectSplash", T23L2YanWu = "EffectSpray" },
  node { pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#7FDDF8", "#3FA4F0"))) },  -- the floor moves, so none is painted
  node { "parts", off = true,
    node { "#", pic = tile(rect(-1, -1, 162, 162, 0, "#6F68B0"), oval(50, 50, 30, 18, "#8780C4"), oval(112, 116, 26, 16, "#8780C4")) },
    node { "G", pic = bars("sun") }, node { "D", pic = bars("coral") }, node { "K", pic = "key", size = 120, anim = "float" },
    node { "B", pic = tile(oval(80, 130, 50, 44, "coral"), rect(14, 134, 132, 26, 8, "stone")) },
    node { "^", pic = tile(path("M0 160 L26 70 L53 160 L80 70 L107 160 L134 70 L160 160z", "#FFFFFF", edge("ink", 4))) },
    node { "F", pic = "shark", size = 150 }, node { "O", pic = "octopus", size = 150 }, node { "E", pic = "snake", size = 140 },
    node { "S", pic = tile(path("M20 160 L60 90 H100 L140 160z", "wood")), node { "yanwu", pic = "cloud", size = 190, y = 90, off = true, anim = "pop" } } },
  node { "game2d", weeds, node { "levelScene" }, battle.fighter { "player", node { pic = friend("orange", 130, { ground = false }) },
    node { pic = picture(140, 140, circle(70, 70, 66, "#FFFFFF", 'fill-opacity=".25" ' .. edge("#FFFFFF", 5))) } } },
  bar("oxygen", "bubbles", "sky", -150), bar("energy", "red-heart", "coral", -210), steering {},
  node { "roundArea", at = "bottom left", x = 140, y = 140, size = 220, solid = true,
    pic = picture(220, 220, circle(110, 110, 106, "#FFFFFF", 'fill-opacity=".4" ' .. edge("#FFFFFF", 6))),
    node { "Direction", pic = picture(100, 100, circle(50, 50, 48, ball("sun", "orange"))) } },
}
