-- A race through three landscapes. Two pools of characters a round: clip, character, and a word that tells it by ear.
local pools = [[
Ri 日 生日 Yue 月 月亮 Shui 水 喝水 Huo 火 火苗 Shan 山 高山 Shi 石 石头
Tian 天 天空 Tu 土 泥土 Yun 云 白云 Dian 电 闪电 Feng 风 大风 Mu 木 木头
Yang 羊 山羊 Niu 牛 奶牛 Mi 米 大米 Zao 早 早上 Wan 晚 晚上 Shu 书 看书
Hua 花 花朵 Cao 草 小草 Ye 叶 树叶 Che 车 汽车 Chuang 床 起床 Xue 雪 下雪
L3Niao 鸟 小鸟 L3Tu 兔 白兔 L3Xiang 象 大象 L3Ma 马 小马 L3Zhu 猪 小猪 L3Ji 鸡 公鸡 Niu 牛 奶牛
L3L2Ba 爸 爸爸 L3L2Ma 妈 妈妈 L3L2Ye 爷 爷爷 L3L2Nai 奶 奶奶 L3L2Fang 房 房子 L3L2Chuan 船 小船 Che 车 汽车
]]
local characters, clips, voices = {}, {}, {}
for clip, character, word in pools:gmatch("([^ \n]+) ([^ \n]+) ([^ \n]+)") do
  characters[#characters + 1], clips[#clips + 1] = character, "T25L5" .. clip
  voices["T25L5" .. clip] = word .. "的" .. character .. "！"
end

local function far_hills(y, high, c)  -- its ends fit each other
  return path(("M0 %g Q160 %g 320 %g T640 %g Q800 %g 960 %g T1280 %g V840 H0z"):format(y, y - high, y, y, y - high * 1.3, y, y), c)
end
local function landscape(l, number)
  local strip = picture(1280, 960, move(0, 120, clouds { { 200, 200, .75 }, { 620, 160, .5, .8 }, { 1010, 190, .8 } },
    far_hills(380, 130, light(l.ground, .6)), far_hills(410, 70, light(l.ground, .38)),
    place({ { 70, 392, 90 }, { 330, 398, 80 }, { 560, 396, 100 }, { 770, 392, 84 }, { 1180, 398, 96 } }, function(p) return faint(.75, l.far(p[1], p[2], p[3])) end),
    rect(0, 414, 1280, 426, 0, down(light(l.ground, .25), l.ground)),
    place({ { 120, 436, 190 }, { 450, 432, 150 }, { 860, 436, 200 }, { 1090, 432, 140 } }, function(p) return l.near(p[1], p[2], p[3]) end), art(l.thing, 650, 392, 96),
    place({ { 240, 434, 90 }, { 730, 436, 80 }, { 990, 434, 70 } }, function(p) return bush(p[1], p[2], p[3], deep(l.ground, .06)) end),
    rect(0, 434, 1280, 84, 0, deep(l.ground, .16)), rect(0, 438, 1280, 72, 0, down("#FFF4D4", "#F2DDA6")),
    times(8, function(i) return rect(i * 160 - 120, 470, 80, 9, 4, "#FFFFFF") end),
    times(16, function(i) return oval(i * 80 - 40, 450 + i * 37 % 50, 8, 3, "#D9B878", 'opacity=".7"') end),
    times(7, function(i) return grass(i * 182 - 130, 556 + i * 67 % 90, 40, deep(l.ground, .2)) end)))
  return node { "ti" .. number .. "_bg", off = number > 1 or nil,
    node { pic = picture(1600, 960, rect(0, 0, 1600, 960, 0, down(l.sky, "#FFFFFF")) .. shine(1160, 290, 260, "#FFF6C8") .. shine(1160, 290, 74, "#FFFDF0"), { detail = .25 }) },
    endless { "strip", pic = strip } }
end
local function palm(x, y, size) return art("palm-tree", x, y - size * .46, size) end
local function cactus(x, y, size) return art("cactus", x, y - size * .36, size * .8) end
local function snowy(x, y, size) return pine(x, y, size, "#4FA08A", true) end

local moves = { pao = { loop = true, y = { 0, 0, .15, 14, .3, 0 }, turn = { 0, -10, .15, -4, .3, -10 } },
  tiao = { y = { 0, 0, .35, 190, 1, 0 }, ease = "thrown" },
  tiaodao = { y = { 0, 0, .3, 70, .7, 0, 1, -20 }, turn = { 0, 0, .6, -10, 1, 70 } } }

return lesson {
  theme = "meadow", intro = "听一听，选对字，跳过去！", voices = voices, fields = { characters = characters, clips = clips },
  sounds = { T25L5Pao = "EffectEngine", T25L5JiqirenTiao = "EffectJump", T25L5JiqirenShuaidao = "EffectCrash",
    T25L5Shengli = "EffectFinishLevel" },
  each({ { sky = "#8FD8FF", ground = "#7FD068", far = tree, near = tree, thing = "house-with-garden" },
    { sky = "#FFC98C", ground = "#E8B86B", far = cactus, near = palm, thing = "tent" },
    { sky = "#B9A4FF", ground = "#8FD4DC", far = snowy, near = snowy, thing = "snowman" } }, landscape),
  node { "luzhang", off = true, each({ "construction", "rock", "wood", "oil-drum", "package", "brick" }, function(look, i)
    return node { "luzhang" .. i, pic = look, size = 136 }
  end) },
  node { "road" },
  node { "hongqi_spine", x = 1800, y = -100, node { pic = "triangular-flag", size = 230, x = 150, y = 104, anim = "sway" } },
  node { "rivlajiqiren_spine", x = -488, y = -103,
    node { "figure", y = 86, w = 130, h = 180, pic = include "robots".whole("orange"), run = { Anim = { clips = moves } } },
    node { "baozha", pic = include "burst" (150), y = 80, off = true, anim = "pop" } },
  panel { "timu", w = 800, h = 186, y = -590, color = "wood", row { gap = 28, y = 2, each(4, function(i)
    return card { "timu" .. i, w = 160, h = 156, lip = "sun", label { "zi", text = "字", font = 100, y = 8 } }
  end) } },
  node { "huidazhengque_texiao", off = true, run = { Particles = { kind = 0 } } },
  node { "caidai_texiao", off = true, y = 120, run = { Particles = { kind = 1, count = 70 } } },
}
