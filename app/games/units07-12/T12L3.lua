-- A computer with three locks, and the three riddles that open them: boats, a dog from all sides, and sawn trees.
local animals = include "animals"
local function soft(...) return group(clay { rim = 5 }, ...) end
local arrow = picture(70, 64, path("M35 60 L6 18 Q2 6 16 6 H54 Q68 6 64 18z", "sun", edge("ink", 5)), { pad = 6 })
local function pointer(y) return node { "asked", pic = arrow, y = y, off = true, anim = "float" } end
local function everywhere(shapes) return picture(1600, 960, move(0, 120, shapes)) end  -- a tablet shows all of it

-- ---- the locks ----
local computer = everywhere(rect(0, -120, 1600, 960, 0, down("#D6ECFF", "#BFDDFB")) .. rect(0, 620, 1600, 220, 0, "wood")
  .. group(clay { rim = 8, drop = 8 }, rect(730, 540, 110, 90, 8, "stone"), rect(630, 616, 310, 28, 14, "stone"), rect(324, 110, 920, 450, 36, "cloud"))
  .. rect(350, 136, 868, 390, 18, down("#3B3590", "#5B4FC0")))
local function lock(name, x)
  return node { name, x = x, y = 30, node { "shut", pic = "locked", size = 200 }, node { "open", pic = "unlocked", size = 200, off = true },
    run = { Anim = { clips = { suodoudong = { turn = { 0, 0, .15, 12, .4, -12, .65, 8, .9, 0 } }, kaisuo = { scale = { 0, 1, .25, 1.2, .8, 1 } } } } } }
end
local locks = node { "kaisuoRoot", node { "diannaobg", pic = computer }, lock("kaisuo", -272), lock("kaisuo1", -10), lock("kaisuo2", 240),
  node { "yaoshi", pic = "key", size = 130, x = -480, y = -260, off = true,
    run = { Anim = { clips = { yaoshidoudong = { turn = { 0, 0, .3, -50, .6, 0 } } } } } },
  node { "progressBar", x = -16, y = -120, off = true, pic = picture(600, 30, rect(0, 0, 600, 30, 15, "leaf")),
    run = { Anim = { clips = { loading = { scaleX = { 0, 0, 1.5, 1 }, x = { 0, -300, 1.5, 0 } } } } } } }

-- ---- boats: the heavier the passenger, the deeper it lies ----
local passengers = { { "daxiang", x = -355, depth = 34 }, { "tuzi", x = -82, depth = 96 }, { "laohu", x = 210, depth = 64 } }
local hull = picture(240, 200, soft(rect(146, -12, 26, 44, 7, "coral"), rect(62, 28, 116, 84, 20, "#FFFFFF"), rect(52, 18, 136, 20, 10, "grape"))
  .. rect(146, -2, 26, 9, 0, "#FFFFFF") .. times(2, function(i) return circle(57 + i * 42, 68, 14, "#B9D4F5") .. circle(57 + i * 42, 68, 10, "sky") end)
  .. '<clipPath id="hull"><path d="M0 100 H240 Q236 168 196 200 H44 Q4 168 0 100z"/></clipPath>'
  .. soft(group('clip-path="url(#hull)"', rect(0, 100, 240, 34, 0, "leaf"), rect(0, 134, 240, 32, 0, "sun"), rect(0, 166, 240, 34, 0, "coral")))
  .. rect(-4, 94, 248, 13, 6, "#FFFDF0"), { pad = 14 })
local afloat = animals.acts { boat_daiji = { loop = true, seconds = 3, turn = 1 }, boat_xuanzhong = { loop = true, seconds = 1.4, turn = 4 } }
local function boat(it, i)
  return node { "chuan" .. i, x = it.x, y = it.depth, pic = hull, run = afloat, pointer(130),
    panel { "tanchukuang", w = 146, h = 134, r = 30, y = 100, off = true, anim = "pop", node { pic = animals.pic(it[1], 116), y = 4, anim = "breathe" } } }
end
local turning = { fanzhuan1 = { scaleX = { 0, 1, .2, 0, .4, 1 } }, fanzhuan2 = { scaleX = { 0, 1, .2, 0, .4, 1 } } }
local function ticket(it, i)
  return card { "daan_" .. it[1], x = 483, y = ({ 222, 22, -178 })[i], w = 170, h = 150, lip = "orange", run = animals.acts(turning),
    node { "face", pic = animals.pic(it[1], ({ 130, 84, 116 })[i]), y = 6 }, node { "back", pic = "red-question-mark", size = 90, y = 6, off = true } }
end
local waves = "M0 12 " .. times(20, function() return "q20 -10 40 0 q20 10 40 0 " end)
local first = node { "first", off = true, y = -60,
  node { "sky1", y = 60, pic = everywhere(rect(0, -120, 1600, 960, 0, down("#84D8FF", "#E8FAFF", "#E8FAFF")) .. shine(250, 190, 300, "#FFF6C8")
    .. circle(250, 190, 46, "#FFF3B0")
    .. clouds { { 520, 230, .8 }, { 1130, 190, .9 }, { 1400, 280, .7, .8 } } .. path("M980 420 Q1080 330 1180 366 Q1290 310 1400 420z", "#A9DBC0")) },
  node { "chuans", each(passengers, boat) },
  node { "hailang", y = -198, pic = picture(1600, 460, path(waves .. "V460 H0z", down({ "#3FBDEB", 0, .72 }, { "#2C9BE5", .4, .9 }, { "#2C77DB", 1, 1 }))
    .. path("M0 330 Q260 250 520 320 T1000 300 T1600 290 V460 H0z", "#3E8FE0", 'opacity=".55"') .. path("M0 400 Q300 300 640 372 T1200 360 T1600 340 V460 H0z", down("#FFE9B0", "#F0C983"))
    .. weed(212, 372, 150, "#2FB58E") .. weed(258, 366, 100, "#47C48E") .. weed(1000, 372, 120, "#2FB58E") .. rock(330, 366, 100, "#9A8FD0") .. corals(400, 354, 84, "#FF7FA0") .. corals(930, 372, 90, "#FFA45C")
    .. art("tropical-fish", 560, 210, 84) .. art("fish", 800, 260, 76, { flip = true }) .. art("spiral-shell", 690, 384, 54) .. bubbles { { 610, 170, 9 }, { 626, 140, 6 }, { 340, 230, 10 } }) },
  node { "cards", each(passengers, ticket) }, node { "copies", run = { FlyingCopy = {} } } }

-- ---- a dog with a blue bag on its left and a red one on its right; shapes in a box of 200 ----
local fur, ear = "#F2B878", "#8E5A4A"
local function upright(left, right)
  return soft(rect(66, 150, 24, 46, 11, fur), rect(110, 150, 24, 46, 11, fur), rect(34, 112, 32, 50, 10, left), rect(134, 112, 32, 50, 10, right),
    oval(100, 132, 44, 44, fur))
end
local head = soft(circle(100, 58, 46, fur), turn(18, 56, 56, oval(56, 56, 15, 32, ear)), turn(-18, 144, 56, oval(144, 56, 15, 32, ear)))
local function profile(bag)
  return soft(stroke("M166 116 Q192 100 186 72", ear, 13), rect(66, 140, 22, 56, 10, fur), rect(142, 140, 22, 56, 10, fur), rect(56, 96, 118, 68, 32, fur),
    circle(62, 64, 40, fur), oval(28, 78, 25, 18, "#FFE3C0"), oval(82, 62, 15, 31, ear), path("M84 98 H158 V108 H84z", deep(bag, .2)), rect(96, 104, 50, 50, 10, bag)) .. path("M98 110 H144 V124 Q121 138 98 124z", light(bag, .35)) .. circle(121, 128, 4, "sun")
    .. circle(7, 72, 7, "ink") .. oval(46, 54, 5, 7, "ink")
end
local views = {
  zhengmian = upright("coral", "sky") .. oval(100, 142, 22, 28, "#FFE3C0") .. head .. oval(100, 76, 22, 17, "#FFE3C0") .. oval(100, 68, 8, 6, "ink")
    .. oval(82, 50, 5, 7, "ink") .. oval(118, 50, 5, 7, "ink") .. oval(100, 88, 7, 8, "coral"),
  beimian = upright("sky", "coral") .. head .. stroke("M100 156 Q120 136 104 114", ear, 13),
  zuoce = profile("sky"), youche = group('transform="translate(200 0) scale(-1 1)"', profile("coral")),
}
local function view(name, size) return picture(size, size, zoom(size / 200, views[name]), { pad = 6 }) end
local moods = animals.acts { xuanzhong = { loop = true, scale = { 0, 1, .5, 1.08, 1, 1 } }, happy = { y = { 0, 0, .2, 30, .4, 0, .6, 20, .8, 0 } },
  sad = { turn = { 0, 0, .2, -10, .5, 10, .7, 0 } } }
-- A child's head from the side, looking to the right, for those who stand beside the dog; in a box of 112
local function sideways(girl)
  local hair, skin = "#F29A1F", "#FFCB45"
  return soft(girl and oval(10, 66, 15, 22, hair) or "", circle(56, 58, 43, skin), oval(100, 66, 8, 7, skin),
    path("M60 8 Q92 10 96 42 Q78 44 66 34 Q62 52 48 54 Q50 76 40 92 Q8 84 10 50 Q16 8 60 8z", hair), oval(48, 66, 7, 10, "#F7B52E"))
    .. oval(82, 56, 4.5, 7, "#43214A") .. circle(83, 53, 1.8, "white") .. stroke("M76 46 q6 -5 11 0", "#B5701A", 3) .. stroke("M78 78 q9 5 14 -3", "#B0452E", 4)
    .. oval(72, 74, 8, 5, "#FF9A7A", 'opacity=".6"')
end
-- Each thinks of what it sees, once somebody has answered for it.
local thought = picture(150, 150, group(drop(5, 5, .25), circle(28, 134, 9, "#FFFFFF"), circle(46, 116, 13, "#FFFFFF"), oval(80, 62, 68, 58, "#FFFFFF")), { pad = 10 })
local function child(name, face, shirt, x, y, size)
  local isFar, isGirl = name == "middle_boy", name == "girl"
  local limb = deep(shirt, .16)
  local legs = soft(rect(60, 148, 17, 44, 8, "#FFCB45"), rect(84, 148, 17, 44, 8, "#FFCB45"), oval(70, 192, 15, 8, "grape"), oval(93, 192, 15, 8, "grape"))
  local body = legs .. soft(isGirl and path("M58 98 H102 L120 160 Q80 172 40 160z", shirt) or rect(52, 98, 56, 66, 20, shirt))
    .. (isFar and soft(stroke("M56 112 L40 144 M104 112 L120 144", limb, 15)) or soft(stroke("M80 114 V144", limb, 16), circle(80, 152, 9, "#FFCB45")))
  local head = isFar and art(face, 80, 56, 100) or move(30, 6, zoom(.9, group(isGirl and 'transform="translate(112 0) scale(-1 1)"' or "", sideways(isGirl))))
  return node { name, x = x, y = y, pic = picture(size * .8, size, zoom(size / 200, body .. head)), run = moods,
    piece({ x = isFar and -100 or 0, angle = isFar and 90 or 0 }, pointer(isFar and 30 or size / 2 + 40)),
    node { "thought", x = isFar and 130 or isGirl and -20 or 20, y = isFar and 20 or size / 2 + 62, off = true, anim = "pop",
      node { pic = thought, flip = isGirl or nil }, node { "seen", pic = view("zhengmian", 92), y = 12 } } }
end
local park = everywhere(rect(0, -120, 1600, 960, 0, down("#9FDEFF", "#E9FAFF", "#E9FAFF")) .. path("M0 250 Q400 210 800 240 T1600 230 V840 H0z", down("#C9F2A4", "#7FD068"))
  .. clouds { { 480, 150, .6, .8 }, { 1300, 140, .7, .8 } } .. place({ { 230, 190 }, { 330, 130 }, { 430, 100 }, { 1040, 110 }, { 1250, 150 }, { 1380,
    200 } }, function(p) return tree(p[1], 262, p[2], "#B5E3B0") end)
  .. times(14, function(i) return grass(i * 119 - 40, 330 + i * 97 % 380, 26, "#5FB85C") end) .. oval(670, 560, 440, 130, "#F6E7BE")
  .. stroke("M380 540 H520 M960 540 H820 M670 320 V380", "#FFFFFF", 8, 'stroke-dasharray="4 18"'))
local hinted = animals.acts { daantishi = { turn = { 0, 0, .25, 6, .75, -6, 1, 0 } } }
local second = node { "second", off = true, node { "bg2", pic = park },
  node { "kids", child("left_boy", "boy", "orange", -500, -150, 230), child("middle_boy", "child", "leaf", -130, 140, 180), child("girl", "girl", "pink", 240, -150, 230) },
  node { "gou", x = -130, y = -150, each({ { "zuoche", "zuoce" }, { "youche", "youche" }, { "beimian", "beimian" }, { "chemian", "zhengmian" } },
    function(pose) return node { pose[1], pic = view(pose[2], 260), off = true, anim = "breathe" } end) },
  node { "views", y = -54, each({ "zhengmian", "youche", "beimian", "zuoce" }, function(name)
    return card { "daan_" .. name, w = 190, h = 166, lip = "leaf", off = true, run = hinted, node { "view", pic = view(name, 130), y = 6 } }
  end) } }

-- ---- trees, each sawn along a line of its own, from left to right over a trunk of 120 ----
local cuts = { "l60 44 l60 -44", "h16 q44 -52 88 0 h16", "h34 v40 h52 v-40 h34", "l20 34 l20 -34 l20 34 l20 -34 l20 34 l20 -34" }
local bark = "#A86A3C"
local function crown(cut)
  return picture(170, 190, path("M25 126 " .. cut .. " V70 H25z", bark, edge("#7A4A2E", 3))
    .. group('transform="translate(85 46) scale(1.2) translate(-85 -62)"', soft(path("M30 96 Q-8 84 8 48 Q14 14 52 18 Q84 -14 118 18 Q156 14 162 48 Q178 84 140 96z", down("#8BE06A", "#3FB24C")))
      .. oval(52, 40, 16, 9, "#FFFFFF", 'opacity=".3" transform="rotate(-24 52 40)"') .. circle(112, 52, 6, "coral") .. circle(66, 74, 6, "coral") .. circle(34, 62, 5, "coral")), { pad = 30 })
end
local function stump(cut, i)
  return node { "n3_" .. i, x = ({ -408, -203, 5, 211 })[i], y = 49, w = 170, h = 190, pointer(40),
    node { "stump", y = -50, pic = picture(170, 130, path("M25 46 " .. cut .. " V110 l18 20 H7 l18 -20z", bark, edge("#7A4A2E", 3))
      .. stroke("M52 96 V118 M84 88 V120 M114 98 V116", "#7A4A2E", 4, 'opacity=".5"') .. stroke("M25 46 " .. cut, "#FFE3B0", 5), { pad = 6 }) },
    node { "shutou", pic = crown(cut), off = true }, run = animals.acts { ["3_xuanzhong"] = { loop = true, scale = { 0, 1, .5, 1.05, 1, 1 } } } }
end
local wood = everywhere(rect(0, -120, 1600, 960, 0, down("#BDE8FF", "#F3FBD9", "#F3FBD9")) .. path("M0 370 Q400 340 800 366 T1600 356 V840 H0z", down("#BDEB98", "#8FD472"))
  .. times(26, function(i) return grass(i * 61 + i * 37 % 23, 400 + i * 89 % 300, 24, "#5FB85C") end) .. bush(226, 470, 130, "#4FB257") .. bush(1404, 476, 140, "#4FB257")
  .. oval(800, 600, 500, 106, "#CFE89A") .. oval(800, 590, 492, 100, "#F6E7BE") .. rock(276, 640, 90) .. blossoms { { 216, 560, 26 }, { 300, 690, 24 }, { 1380, 580, 26 }, { 1330, 690, 24 } } .. clouds { { 300, 190, .8 }, { 1250, 170, .8 } }
    .. place({ { 220, 200 }, { 330, 140 }, { 430, 100 }, { 1170, 110 }, { 1290, 150 }, { 1400, 210 } }, function(p) return pine(p[1], 372, p[2],
    "#B9E3C4") end))
local third = node { "third", off = true, node { "bg3", pic = wood }, node { x = 98, y = 30, node { "stumps", each(cuts, stump) },
  node { "pieces", each(cuts, function(cut, i)
    return node { "daan" .. i, x = (i - 2.5) * 220 - 98, y = -256, pic = crown(cut), off = true, run = animals.acts(), focus(180, 190, 30) }
  end) } } }

return lesson {
  theme = "factory", intro = "答对问题，打开三把锁！", friend = "blueberry", sounds = { T7L4ChoiceItem = "EffectPop" },
  voices = { PrimaryIntroduceT12L3_1 = "越重{zhong4}，船沉得{de5}越深。这条船上是谁？", PrimaryIntroduceT12L3_2 = "这个小朋友看到的小狗是什么样？",
    PrimaryIntroduceT12L3_3 = "哪棵接得{de5}上？拖到这个树桩上！" },
  remote = { ["哪棵接得上？拖到这个树桩上！"] = "哪一棵能接在这个树桩上？" },
  first, second, third, locks,
}
