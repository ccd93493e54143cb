-- A trail leads away from a cake that has been nibbled. Four suspects stand in a row, each with the sole of its foot.
local animals = include "animals"

-- Soles in a box of 100, toes up
local function toes(c, list, rx, ry, claws)
  return table.concat(each(list, function(at)
    local claw = claws and path(("M%g %g l4 -13 l4 13z"):format(at[1] - 4, at[2] - ry + 1), c) or ""
    return oval(at[1], at[2], rx, ry, c) .. claw
  end))
end
local function mirrored(half) return half .. group('transform="translate(100 0) scale(-1 1)"', half) end
local soles = {
  daxiang = function(c) return oval(50, 60, 40, 36, c) .. toes(c, { { 17, 24 }, { 38, 13 }, { 62, 13 }, { 83, 24 } }, 9, 7) end,
  yang = function(c) return mirrored(path("M42 12 Q20 44 26 78 Q36 92 46 80z", c)) end,
  mao = function(c) return path("M50 48 Q76 62 70 80 Q50 76 30 80 Q24 62 50 48z", c, edge(c, 5))
    .. toes(c, { { 22, 48 }, { 39, 30 }, { 61, 30 }, { 78, 48 } }, 8, 10) end,
  gongji = function(c) return stroke("M50 8 V92 M50 66 L16 28 M50 66 L84 28", c, 8) end,
  qingwa = function(c) return stroke("M50 84 L12 48 M50 84 L34 18 M50 84 L66 18 M50 84 L88 48", c, 7) .. circle(50, 80, 13, c)
    .. toes(c, { { 12, 48 }, { 34, 18 }, { 66, 18 }, { 88, 48 } }, 9, 9) end,
  gou = function(c) return path("M50 60 L70 90 H30z", c, edge(c, 9))
    .. toes(c, { { 24, 56 }, { 40, 29 }, { 60, 29 }, { 76, 56 } }, 7.5, 13, true) end,
  laohu = function(c) return path("M50 44 Q74 44 86 74 Q84 96 64 90 Q50 98 36 90 Q16 96 14 74 Q26 44 50 44z", c)
    .. toes(c, { { 12, 42 }, { 35, 21 }, { 65, 21 }, { 88, 42 } }, 12, 14) end,
  yazi = function(c) return path("M50 90 L10 28 Q34 36 50 10 Q66 36 90 28z", c, edge(c, 7)) end,
  houzi = function(c) return oval(54, 70, 21, 24, c) .. stroke("M40 56 L32 18 M50 52 L49 8 M60 52 L66 12 M68 60 L82 28 M40 78 L12 62", c, 10) end,
  niu = function(c) return mirrored(path("M42 10 Q4 26 8 66 Q14 94 44 88 Q48 50 42 10z", c)) end,
  ma = function(c) return path("M26 92 Q-2 50 22 20 Q50 -4 78 20 Q102 50 74 92 L50 54z", c) end,
  xiong = function(c) return path("M14 52 Q50 32 86 52 Q88 72 68 78 Q66 98 48 96 Q32 94 32 76 Q12 72 14 52z", c)
    .. toes(c, { { 13, 36 }, { 31, 26 }, { 50, 22 }, { 69, 26 }, { 87, 36 } }, 8, 9, true) end,
}
local suspects = {  -- name, the colour of its foot, its voice, and what it is called
  { { "daxiang", "#7E82B8", "Elephant", "大象" }, { "yang", "#B9783F", "Sheap", "绵羊" }, { "mao", "#E8853A", "Cat", "小猫" },
    { "gongji", "#D9901A", "Chicken", "公鸡" } },
  { { "qingwa", "#2FA873", "Fog", "青蛙" }, { "gou", "#C9804A", "Dog", "小狗" }, { "laohu", "#F0602A", "Tigger", "老虎" },
    { "yazi", "#E89A1A", "Duck", "鸭子" } },
  { { "houzi", "#C9707A", "Monkey", "猴子" }, { "niu", "#B9783F", "Ox", "大牛" }, { "ma", "#6A4450", "Hourse", "小马" },
    { "xiong", "#A8664A", "Bear", "小熊" } },
}

local ask = "这是谁的脚印？"
local voices, trails = { T11L2FindBadPeople = ask }, {}
local tears = picture(120, 60, mirrored(path("M14 4 q-20 34 0 42 q20 -8 0 -42z", "#5BBDF5", edge("white", 3))), { pad = 8 })
local sobs = { kuqi = { scaleY = { 0, 1, .2, .9, .4, 1, .6, .9, .8, 1, 1, .9, 1.2, 1 }, feet = true } }

local function suspect(it, k)
  local name = it[1]
  voices["T11L2" .. it[3]] = "是" .. it[4] .. "！"
  trails[#trails + 1] = node { name, off = true, x = 60, pic = picture(480, 150, times(3, function(i)
    return move(i * 150 - 120, i % 2 * 26 + 6, zoom(1.12, turn(i % 2 * 30 - 5, 50, 50, soles[name]("#7A4A2E"))))
  end)) }
  local sole = picture(104, 104, circle(52, 52, 50, "paper", edge("line", 4)) .. move(15, 15, zoom(.74, soles[name](it[2]))), { pad = 4 })
  return animals.standing { name, size = 220, h = 290, x = (k - 2.5) * 270 + 64, clips = sobs,
    node { pic = sole, x = 62, y = -110 }, node { "tears", pic = tears, x = -30, y = 60, off = true, anim = "pop" } }
end
local rows = each(suspects, function(four, i) return node { tostring(i - 1), off = true, y = -150, each(four, suspect) } end)

local sand = picture(720, 164, group(clay { rim = 6, drop = 6 }, rect(0, 0, 720, 164, 60, down("#FBE7B8", "#F0CF8E")))
  .. art("shortcake", 96, 80, 116) .. circle(160, 118, 5, "#FFFFFF") .. circle(174, 104, 4, "pink"), { pad = 20 })
local station = picture(1600, 720, room("#BFD9F7", "#B9AEE0", 540) .. wide_window(1190, 150, 230, 200))
local desk = picture(160, 280, group(clay { rim = 5, drop = 5 }, rect(16, 22, 128, 250, 8, "#7FA0EE"), rect(0, 0, 160, 28, 12, "#5F7FD6"),
  rect(6, 256, 148, 24, 8, "#5F7FD6")) .. path(star_path(80, 110, 32), "sun"), { pad = 14 })

local scene = lesson {
  theme = "city", intro = "谁偷吃了蛋糕？看看脚印！", ask = ask, friend = "blueberry", voices = voices, sounds = animals.sounds(),
  node { pic = animals.pic("jingcha", 180), x = -548, y = 104, anim = "breathe" }, node { pic = desk, x = -548, y = -112 },
  node { "footPrint", y = 1000, run = animals.acts(), node { pic = sand, y = -20 }, node { "trails", y = -20, trails } },
  node { "animals", y = -1000, rows },
}
scene.pic = station
return include "curtain" (scene)
