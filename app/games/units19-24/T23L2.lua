-- Three courses on the sea floor, row by row in cells of 160: # rock, K key, B button, D its door, G the gate,
-- ^ spikes, F fish, O octopus, S vent, E eel.
local puppet = include "puppets"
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
local pointer = picture(120, 90, path("M84 14 L118 45 L84 76z", "sun", edge("#FFFFFF", 6)) .. circle(45, 45, 41, "paper", edge("sun", 7)), { pad = 8 })
local function bar(name, figure, c, y)
  return panel { w = 330, h = 52, r = 26, at = "top left", x = 190, y = y, node { pic = figure, size = 42, x = -132 },
    row { name, gap = 4, x = 22, each(10, function() return node { pic = picture(22, 28, rect(0, 0, 22, 28, 7, c)) } end) } }
end

local map = { layer = 1, friction = 0 }
local function solid(name, pic) return node { name, size = 160, node { "look", pic = pic }, run = { Collider = map, Anim = { clips = {
  kai = { scaleY = { 0, 1, .5, 0 } } } } } } end
local function creature(name, look, clips)
  clips.daiji = { loop = true, seconds = 1.4, y = 6 }
  return node { name, look, run = { Anim = { clips = clips } } }
end
local function lunge(x, y) return { x = { 0, 0, .2, x, .6, 0 }, y = { 0, 0, .2, y, .6, 0 }, scale = { 0, 1, .2, 1.3, .6, 1 } } end
local eel = picture(90, 170, group(clay { rim = 4 }, stroke("M45 160 q-34 -30 0 -56 t0 -56", "teal", 34), oval(45, 34, 27, 30, "teal"))
  .. circle(35, 28, 7, "#FFFFFF") .. circle(55, 28, 7, "#FFFFFF") .. circle(35, 29, 3.5, "ink") .. circle(55, 29, 3.5, "ink")
  .. art("high-voltage", 45, 96, 46), { pad = 8 })
local diver = puppet { "skeleton", kind = "orange", size = 124, clips = {
  daiji = { loop = true, turn = { 0, -62, .4, -56, .8, -62 }, legL = { 0, 26, .4, -26, .8, 26 }, legR = { 0, -26, .4, 26, .8, -26 },
    armL = { 0, -10, .4, -70, .8, -10 }, armR = { 0, 10, .4, 70, .8, 10 }, head = { 0, 12 } },
  zhanli = { loop = true, seconds = 2.4, scaleY = .02, feet = true, armL = 6, armR = -6 },
  beigongji = { mood = "sorry", turn = { 0, 0, .2, 25, .6, -15, 1, 0 }, alpha = { 0, 1, .15, .3, .35, 1, .55, .3, .75, 1, 1, 1 } } },
  node { pic = picture(92, 92, circle(46, 46, 43, "#FFFFFF", 'fill-opacity=".2" ' .. edge("#FFFFFF", 4))), y = 24 } }

-- Far off, mounts with corals and weeds on their ledges rise into the light.
local roll = dice(23)
local mount = picture(560, 1200, faint(.6, path("M20 1200 Q60 900 110 700 Q60 660 110 600 Q170 590 190 420 Q150 380 200 330 Q240 120 300 60 Q360 110 370 330 Q430 360 390 420 Q410 600 470 640 Q510 690 450 740 Q500 940 550 1200z",
    down({ "#62C0F0", 0 }, { "#3488DC", .4 }, { "#2B66C4", 1 })), weed(250, 130, 120, "#46B4C4"), weed(330, 150, 90, "#46B4C4"), corals(380, 330, 110, "#7F9CEC"),
  corals(210, 336, 90, "#8F92E6"), weed(150, 600, 160, "#3FA4C0"), corals(440, 640, 120, "#7F9CEC"), weed(400, 640, 130, "#3FA4C0")))
local weeds = node { "weeds", each({ -1700, -1130, -560, -60, 520, 1080, 1640 }, function(x, i)
    return node { pic = mount, x = x, y = -420 + i * 173 % 300, flip = i % 2 == 0 or nil, scale = .86 + i * 31 % 40 / 100 }
  end), each(26, function(i) return node { pic = "bubbles", size = 50 + i % 3 * 16, alpha = .6, x = i * 146 - 1950, y = roll() * 1300 - 600 } end) }

-- What grows on a rock that has water above it
local moss = path("M-2 14 Q-2 -8 18 -6 Q40 -16 60 -6 Q84 -16 104 -5 Q128 -15 142 -6 Q162 -8 162 14 Q150 30 134 16 Q116 34 98 17 Q78 32 58 16 Q40 32 24 17 Q8 30 -2 14z", down("#9BE8B4", "#4FBF96"))
local function growth(plants) return node { "growth", y = 160, pic = picture(160, 200, move(0, 180, plants, moss), { pad = 6 }) } end
local growths = node { "growths", growth(weed(46, 0, 130, "#2FB58E") .. corals(112, 2, 84, "#FF7FA0")), growth(""),
  growth(corals(50, 2, 96, "#FFA45C") .. weed(118, 0, 90, "#47C48E")), growth(rock(96, 4, 70, "#B9AEEB") .. weed(44, 0, 76, "#47C48E")), growth("") }

return lesson {
  theme = "deep", intro = "推圆盘，先拿钥匙，再游出大门！",
    remote = { ["推圆盘，先拿钥匙，再游出大门！"] = "按方向键，先拿钥匙，再游出大门！" }, fields = { courses = courses },
  sounds = { T23L2HaiDiPaoPao = "EffectPond", T23L2JiangBao = "EffectBeep", T23L2ShouShang = "EffectHit", T23L2SiWang = "EffectSob",
    T23L2YaoShi = "EffectReward", T23L2DiCi = "EffectClink", T23L2ZhangYu = "EffectSplash", T23L2YanWu = "EffectSpray" },
  node { pic = picture(1600, 960, move(0, 120, water(), move(0, 80, reef("#3E9BE8", .45)))) },  -- the floor moves, so none is painted
  node { "parts", off = true, growths,
    solid("#", tile(rect(-1, -1, 162, 162, 0, "#6B66AE"), place({ { 50, 38, 54, 33 }, { 130, 46, 25, 40 }, { 32, 112, 28, 42 }, { 108, 122, 46, 34 } }, function(p)  -- boulders
      return oval(p[1], p[2] + 3, p[3], p[4], "#5B569C") .. oval(p[1], p[2], p[3], p[4], down("#8E88CC", "#746EB8"))
    end))),
    solid("G", bars("sun")), solid("D", bars("coral")),
    node { "K", node { "yaoshi_spine", pic = "key", size = 120, anim = "float" }, node { "texiao", off = true, run = { Particles = {} } } },
    node { "B", node { "anniu", pic = tile(rect(36, 92, 88, 56, 26, "coral")) }, node { pic = tile(rect(14, 134, 132, 26, 8, "stone")) } },
    creature("^", node { pic = tile(path("M0 160 L26 70 L53 160 L80 70 L107 160 L134 70 L160 160z", down("#FFE3E0", "#FF7A86"), edge("ink", 4))) },
      { pengzhuang = { scaleX = { 0, 1, .1, 1.2, .4, 1 }, y = { 0, 0, .1, 16, .4, 0 } } }),
    creature("F", node { pic = "shark", size = 150 }, { gongji = lunge(-40, 0) }),
    creature("O", node { pic = "octopus", size = 150 }, { gongji1 = lunge(0, 40), gongji2 = lunge(0, -40) }),
    node { "E", node { "Parent", pic = eel, y = -10 }, node { pic = tile(path("M0 160 Q10 84 44 84 H116 Q150 84 160 160z", "#5A5398")) } },
    node { "S", pic = tile(path("M20 160 L60 90 H100 L140 160z", "wood")), node { "yanwu", pic = "cloud", size = 190, y = 90, off = true, anim = "pop" } } },
  node { "game2d", run = { Physics = { gravity = { 0, -9.81 / 72 } } }, weeds, node { "levelScene" },
    node { "barrier", x = -1800, w = 80, h = 400, run = { Collider = { friction = 0 } } },
    node { "player", x = -2100, size = 100, diver,
      node { "compass", y = 24, off = true, node { x = 138, anim = "pulse", node { pic = pointer }, node { "sought",  -- what lies that way
        node { "key", pic = "key", size = 56 }, node { "button", pic = tile(rect(36, 72, 88, 56, 26, "coral"), rect(14, 114, 132, 26, 8, "stone")), scale = .36 },
        node { "gate", pic = bars("sun"), scale = .3 } } } },
      run = { RigidBody = { fixedRotation = true, kinematic = true, gravityScale = 8 },
      Collider = { form = 1, friction = 0 } } } },
  bar("oxygen", "bubbles", "sky", -150), bar("energy", "red-heart", "coral", -210), steering {},
  node { "roundArea", at = "bottom left", x = 140, y = 140, size = 220, solid = true,
    pic = picture(220, 220, circle(110, 110, 106, "#FFFFFF", 'fill-opacity=".4" ' .. edge("#FFFFFF", 6))
      .. times(4, function(i) return group(('transform="rotate(%d 110 110)"'):format(i * 90), path("M110 16 l16 22 h-32z", "#FFFFFF")) end)),
    node { "Direction", pic = picture(100, 100, circle(50, 50, 48, ball("sun", "orange"))) } },
}
