-- A cage above a tank, a hero on the left, a goblin's tank on the right; and before them the pattern and three rows.
local puppet, castle = include "puppets", include "castle"

local function row_of_pictures()
  return node { "Image", y = 2, each(4, function(i) return node { x = (i - 2.5) * 80, size = 74, run = { Picture = {} } } end) }
end
local strip = picture(336, 88, rect(0, 0, 336, 88, 20, "cloud"))
local pattern = panel { "tiban1", w = 372, h = 424, x = -340, y = 20, scale = 1.1, alpha = 0, each(4, function(i)
  if i < 4 then return node { "row" .. i, y = 250 - i * 98, pic = strip, row_of_pictures() } end
  return slot { "slot", w = 336, h = 92, y = -146, label { "wenhao", text = "?", style = "number", color = "grape" } }
end) }
local tiles = node { "tiban2", x = 338, y = 60, scale = 1.1, alpha = 0, each(3, function(i)
  return card { "tile" .. i, w = 352, h = 104, y = 244 - i * 122, lip = "orange", row_of_pictures() }
end) }

local iron = "#5B4A9C"
local cage = picture(250, 560, times(17, function(i) return oval(125, i * 22 - 10, 7, 13, "none", edge(iron, 4)) end)
  .. path("M4 420 Q125 330 246 420z", iron))
local bars = picture(250, 150, times(7, function(i) return rect(i * 39.5 - 36, 0, 6, 146, 3, iron) end) .. rect(0, 138, 250, 12, 6, iron)
  .. rect(107, 112, 36, 32, 7, "sun") .. circle(125, 126, 5, "ink"))
local function captive(given, i)
  return puppet { given[1], kind = given[2], size = 96, x = (i - 2) * 76, y = -260,
    clips = { shuili = { mood = "sorry", seconds = .8, y = 5, turn = 6, armL = { 0, -110, .4, -140, .8, -110 }, armR = { 0, 140, .4, 110, .8, 140 } } } }
end

local glass = picture(270, 260, rect(0, 0, 270, 280, 16, "#DFF6FF", 'opacity=".35" ' .. edge("white", 6))
  .. path("M4 192 q22 -14 44 0 t44 0 t44 0 t44 0 t44 0 t42 0 V280 H4z", "#37A6F7", 'opacity=".7"') .. stroke("M24 30 V120", "white", 8, 'opacity=".7"'), { pad = 20 })
local function lid(name, x) return node { name, x = x, y = 130, pic = picture(144, 18, rect(0, 0, 144, 18, 6, "wood", clay { rim = 3 })) } end
local function flap(side) return { turn = { 0, 0, .3, 80 * side }, x = { 0, 0, .3, 58 * side }, y = { 0, 0, .3, -66 } } end
local tank = node { "shuiguan_spine", y = -236, pic = glass, lid("left", -72), lid("right", 72),
  run = { Anim = { clips = { daiji = { parts = { left = { x = { 0, 0 } }, right = { x = { 0, 0 } } } }, sui = { parts = { left = flap(-1), right = flap(1) } } } } } }

local vehicle = picture(280, 130, group(clay { rim = 6 }, rect(0, 20, 110, 28, 10, "stone"), rect(70, 0, 190, 84, 34, "#7A45D6"), rect(44, 70, 236, 58, 29, "ink"))
  .. times(4, function(i) return circle(20 + i * 57, 99, 19, "stone") end), { pad = 8 })
local villain = node { "bos", x = 1080, y = -62, run = { Anim = { clips = { daiji = { seconds = 1.2, y = 2 }, zou = { y = { 0, 0, .25, 6, .5, 0, .75, 6, 1, 0 } },
  gongji = { x = { 0, 0, .2, 20, .5, -230, 1.1, 0 } } } } },
  node { "tank", x = -110, y = -216, puppet { kind = "goblin", size = 140, x = 30, y = 64 }, node { pic = vehicle } } }

return lesson {
  theme = "museum", intro = "找到规律，打开笼子！", ask = "问号那一行应该是哪一个？", friend = "blueberry",
  voices = { PrimaryIntroduceT32L5_1 = "问号那一行{hang2}应该是哪一个？" },
  fields = {  -- things that are plainly upright, for some are laid on their side
    level0ImgeList = pictures({ "red-apple", "banana", "grapes", "pineapple", "pear", "watermelon" }, 74),
    level1ImgeList = pictures({ "evergreen-tree", "house", "tulip", "mushroom", "cactus", "snowman" }, 74),
    level2ImgeList = pictures({ "penguin", "owl", "rabbit-face", "frog", "teddy-bear", "octopus" }, 74) },
  sounds = { T32L5Water = "EffectPond", T32L5BosMove = "EffectEngine", T32L5JiangJunAttack = "EffectDiu", T32L5YunYunAttack = "EffectPkSearchIn",
    T32L5TangTangAttack = "EffectDrum", T32L5DoorT32L5 = "EffectLift", T32L5GuoZaiCorrect = "EffectGiggle", T32L5JiangJunCorrect = "EffectJump",
    T32L5MiMiLeCorrect = "EffectGift", T32L5BosAttack = "EffectHorn", T32L5GuoZaiError = "EffectSob", T32L5XiaoXingError = "EffectDrop",
    T32L5MiMiLeError = "EffectWhoosh", T32L5ShuiGuanSui = "EffectCrash", T32L5ShuiHua = "EffectSplash" },
  node { "sceneBg", castle.hall("#58B8B0", 640, {}),
    node { "tielong", y = 640, node { pic = cage, y = -36 },
      node { "longZiPersonList", each({ { "xiaoxing_spine", "bear" }, { "mimile_spine", "rabbit" }, { "guozai_spine", "orange" } }, captive) },
      node { "qian_spine", pic = bars, y = -246, run = { Anim = { clips = { daiji = { x = { 0, 0 } }, kai = { scaleY = { 0, 1, .4, .1 }, y = { 0, 0, .4, 68 } } } } } } },
    tank, node { "shuihua", y = -290, off = true, run = { Particles = { kind = 6, count = 36 } } }, villain,
    node { "heroes", x = -540, y = -278,
      each({ { "wangjiangjun_spine", "cat" }, { "yunyun_spine", "duck" }, { "tangtang_spine", "pig" } }, function(hero, i)
        return puppet { hero[1], kind = hero[2], size = 128, off = i > 1 }
      end) } },
  pattern, tiles,
  node { x = -708, y = -270, angle = -15, scale = 1.05, node { "zidan", pic = "star", size = 50, off = true } },  -- off the goblin, up to the cage
  node { "weapons", x = -560, y = -330,
    node { "shandian_spine", pic = "high-voltage", size = 130, x = 110, y = 130, angle = -50, off = true,
      run = { Anim = { clips = { shandian = { x = { 0, 0, .5, 340 }, y = { 0, 0, .5, 300 }, scaleX = { 0, 1, .5, 2 } } } } } },
    node { "paodan_spine", pic = "volleyball", size = 70, x = 90, y = 90, off = true,
      run = { Anim = { clips = { paodan = { x = { 0, 0, .45, 380 }, y = { 0, 0, .45, 20, .8, 360 }, turn = { 0, 0, .8, -300 } } } } } } },
  wipe { color = "teal" },
}
