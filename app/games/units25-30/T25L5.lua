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
  voices["T25L5" .. clip] = word .. "的" .. character .. "，是哪个字？"
end

local function landscape(l, number)
  local strip = picture(1280, 960, move(0, 120, path("M0 400 Q160 250 320 400 T640 400 Q800 230 960 400 T1280 400 V840 H0z", light(l.ground, .45))
    .. art("cloud", 200, 190, 130) .. art("cloud", 860, 160, 100)
    .. times(4, function(i) return art(l[i % 2 + 1], i * 320 - 170, 380, 110, { alpha = .75 }) end)
    .. rect(0, 430, 1280, 410, 0, l.ground) .. rect(0, 440, 1280, 70, 0, "#F6E7BE")
    .. times(8, function(i) return rect(i * 160 - 120, 484, 80, 8, 4, "#FFFFFF") end) .. rect(0, 510, 1280, 9, 0, deep(l.ground, .15), 'opacity=".5"')
    .. times(9, function(i) return oval(i * 151 - 90, 560 + i * 89 % 230, 90, 22, deep(l.ground, .1), 'opacity=".22"') end)
    .. times(14, function(i) local x, y = i * 91 - 40, 556 + i * 67 % 150; return i % 5 == 0 and rock(x, y, 54, light(l.ground, .25)) or grass(x, y,
      30 + i * 7 % 16, deep(l.ground, .2)) end)
    .. bush(230, 700, 150, deep(l.ground, .12)) .. bush(900, 704, 170, deep(l.ground, .12))))
  return node { "ti" .. number .. "_bg", off = number > 1 or nil,
    node { pic = picture(1600, 960, rect(0, 0, 1600, 960, 0, down(l.sky, "#FFFFFF"))) }, endless { "strip", pic = strip } }
end

local moves = { pao = { loop = true, y = { 0, 0, .15, 14, .3, 0 }, turn = { 0, -10, .15, -4, .3, -10 } },
  tiao = { y = { 0, 0, .35, 190, 1, 0 }, ease = "thrown" },
  tiaodao = { y = { 0, 0, .3, 70, .7, 0, 1, -20 }, turn = { 0, 0, .6, -10, 1, 70 } } }

return lesson {
  theme = "meadow", intro = "听读音，选汉字，跳过路障！", voices = voices, fields = { characters = characters, clips = clips },
  sounds = { T25L5Pao = "EffectEngine", T25L5JiqirenTiao = "EffectJump", T25L5JiqirenShuaidao = "EffectCrash",
    T25L5Shengli = "EffectFinishLevel" },
  each({ { "deciduous-tree", "sunflower", sky = "#9FDEFF", ground = "#7FD068" }, { "cactus", "palm-tree", sky = "#FFD9A8", ground = "#E8B86B" },
    { "evergreen-tree", "house", sky = "#C9B8FF", ground = "#6FCFB8" } }, landscape),
  node { "luzhang", off = true, each({ "construction", "rock", "wood", "oil-drum", "package", "brick" }, function(look, i)
    return node { "luzhang" .. i, pic = look, size = 136 }
  end) },
  node { "road" },
  node { "hongqi_spine", x = 1800, y = -100, node { pic = "triangular-flag", size = 230, x = 150, y = 104, anim = "sway" } },
  node { "rivlajiqiren_spine", x = -488, y = -103,
    node { "figure", y = 86, w = 130, h = 180, pic = include "robots".whole("orange"), run = { Anim = { clips = moves } } },
    node { "baozha", pic = "collision", size = 170, y = 80, off = true, anim = "pop" } },
  panel { "timu", w = 800, h = 186, y = -590, color = "wood", row { gap = 28, y = 2, each(4, function(i)
    return card { "timu" .. i, w = 160, h = 156, lip = "sun", label { "zi", text = "字", font = 100, y = 8 } }
  end) } },
  node { "huidazhengque_texiao", off = true, run = { Particles = { kind = 0 } } },
  node { "caidai_texiao", off = true, y = 120, run = { Particles = { kind = 1, count = 70 } } },
}
