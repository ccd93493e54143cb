-- Three friends face seven sea creatures; a board of four animals drops between them.
local battle = include "battle"
local antelope = picture(136, 136, group(clay { rim = 3 }, stroke("M52 84 V128 M62 86 V128 M104 84 V128 M114 80 V128", "#B9773F", 6),
  oval(82, 74, 40, 19, "#E3A458"), oval(82, 84, 28, 8, "#FFF3DC"), stroke("M52 70 L38 44", "#E3A458", 16), oval(28, 44, 19, 10, "#E3A458"),
  stroke("M34 34 Q34 14 48 4 M40 36 Q44 18 58 10", "#6B4A3A", 4), oval(50, 38, 9, 4, "#B9773F"), stroke("M120 66 l8 10", "#6B4A3A", 4))
  .. circle(28, 41, 2.5, "ink") .. stroke("M60 78 H106", "#6B4A3A", 3))
local animals = { { "baozi", "leopard", "豹子" }, { "changjinglu", "giraffe", "长颈鹿" }, { "daxiang", "elephant", "大象" },
  { "eyu", "crocodile", "鳄鱼" }, { "gou", "dog", "狗" }, { "lang", "wolf", "狼" }, { "laohu", "tiger", "老虎" }, { "lingyang", antelope, "羚羊" },
  { "lu", "deer", "鹿" }, { "luotuo", "camel", "骆驼" }, { "ma", "horse", "马" }, { "maotouying", "owl", "猫头鹰" }, { "qingwa", "frog", "青蛙" },
  { "she", "snake", "蛇" }, { "shizi", "lion", "狮子" }, { "xiongmao", "panda", "熊猫" }, { "xiyi", "lizard", "蜥蜴" }, { "zhu", "pig", "猪" } }
local lines = { "哪两种动物能站着睡觉？", "哪两种动物不会站着睡觉？", "哪两种动物吃肉？", "哪两种动物吃草和树叶？", "哪三种动物是从蛋或卵里出来的？", "哪三种动物直接生宝宝？" }
-- A picture for each line: who cannot read sees what is asked.
local topics = { "zzz", "bed", "meat-on-bone", "leafy-green", "egg", "baby-bottle" }
local badge = picture(124, 124, circle(62, 62, 58, "paper", edge("orange", 6) .. " " .. drop(5, 6, .25)), { pad = 10 })
local function clip(n) return "PrimaryIntroduceT23L5_" .. n end
local voices = { [clip(1)] = "答对问题，赶走它们！" }
for i, line in ipairs(lines) do voices[clip(i + 1)] = line end
local places = { { 392, 140 }, { 392, -30 }, { 392, -200 }, { 548, 170 }, { 572, 40 }, { 572, -90 }, { 548, -220 } }
local function tick(d) return picture(d, d, circle(d / 2, d / 2, d / 2, "leaf") .. icon("check", d / 2, d / 2, d * .7, "white", 9)) end

return lesson {
  theme = "deep", intro = "答对问题，赶走它们！", voices = voices,
  sounds = { [clip(8)] = "EffectDiu", [clip(9)] = "EffectSpray", [clip(10)] = "EffectWhoosh", [clip(11)] = "EffectSplash", [clip(12)] = "EffectHit" },
  fields = { lines = lines, names = each(animals, function(animal) return animal[3] end),
    animals = each(animals, function(animal) return type(animal[2]) == "string" and stored(animal[2], 136) or animal[2] end) },
  node { "heroes", battle.hero("xiaoxing_spine", "orange", 170, -440, 140), battle.hero("guozai_spine", "strawberry", 170, -480, -30),
    battle.hero("yunyun_spine", "plum", 170, -440, -200) },
  node { "enermy", each(places, function(place, i)
    return battle.fighter { i <= 3 and "zhangyu_spine" .. i or "yu_spine" .. i - 3, pic = i <= 3 and "octopus" or "blowfish",
      size = i <= 3 and 112 or 84, x = place[1], y = place[2], faces = -1, off = true }
  end) },
  node { "shots", each({ "glowing-star", "high-voltage", "cyclone", "droplet", "bubbles" }, function(pic, i)
    return battle.shot { "gongjixiaoguo" .. i + 7, pic = pic }  -- by the number of its sound
  end) },
  node { "BG_qianjing_spine", y = -200, each({ -610, -300, 290, 620 }, function(x, i)
    return node { pic = i % 2 == 0 and "coral" or "herb", size = 110, x = x, y = -330, anim = "sway" }
  end) },
  panel { "tiban_spine", w = 480, h = 500, r = 44, color = "#FFE9B8", y = 800, grid { "options", columns = 2, gap = 26, each(4, function(i)
    return card { tostring(i), art = "dog", text = "狗", w = 200, h = 210, size = 136,
      node { "duigou", pic = tick(60), x = 76, y = 80, off = true, anim = "pop" } }
  end) }, node { x = -262, y = 176, pic = badge, anim = "breathe", node { "topics", each(topics, function(pic) return node { pic = pic, size = 84, off = true } end) } },
  panel { w = 190, h = 60, r = 30, y = -262, row { "sought", gap = 12, y = 2, each(3, function()  -- so many are to be found
    return node { pic = picture(42, 42, circle(21, 21, 18, "cloud", edge("#C9BCEB", 4))), node { "found", pic = tick(42), off = true, anim = "pop" } }
  end) } } },
}
