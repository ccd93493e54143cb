-- Nine doors in the fortress's wall, each with its colour above it for those who cannot tell them apart: written, and as
-- a thing that has it.
local parts = include "adventure"
local laser = include "laser"
local tones = {
  { "红", "#D8372B", "T17L3Hongse", "red-apple" }, { "橙", "#FF7F00", "T17L3Chengse", "tangerine" }, { "黄", "#FFEC4A", "T17L3Huangse", "banana" },
  { "绿", "#66CC8B", "T17L3Lvse", "four-leaf-clover" }, { "蓝", "#3C9AED", "T17L3Lanse", "droplet" }, { "紫", "#7A35BF", "T17L3Zise", "grapes" },
  { "灰", "#86868C", "T17L3Huise", "rock" }, { "褐", "#6B3818", "T17L3Hese", "teddy-bear" }, { "粉", "#FFB2D3", "T17L3Fense", "pig-face" },
}
local voices = { T17L3Shangfang = "上面，是哪扇门？点一点！", T17L3Xiafang = "下面，是哪扇门？点一点！", T17L3Zuobian = "左边，是哪扇门？点一点！", T17L3Youbian = "右边，是哪扇门？点一点！" }
for _, tone in ipairs(tones) do voices[tone[3]] = tone[1] .. "色门的" end

local enemy = { Anim = { clips = { gongji = { scale = { 0, 1, .2, 1.4, .6, 1 } },
  beidian = { x = { 0, 0, .05, 8, .1, -8, .15, 8, .2, -8, .25, 0 }, scale = { 0, 1, .3, 1, .6, 0 }, turn = { 0, 0, .3, 0, .6, 200 } } } } }
local function door(tone, i)
  local c = tone[2]
  local arch = picture(190, 164, group(clay { rim = 5, dark = .25, drop = 3 }, path("M0 164 V60 Q0 0 60 0 H130 Q190 0 190 60 V164z", c))
    .. path("M28 164 V72 Q28 42 60 42 H130 Q162 42 162 72 V164z", down("#6A60A8", "#B9B0E6"))
    .. rect(28, 146, 134, 18, 0, "#8F85C8") .. rect(42, 0, 106, 42, 21, "paper") .. art(tone[4], 69, 21, 39), { pad = 10 })
  local leaf = picture(134, 122, path("M0 122 V30 Q0 0 32 0 H102 Q134 0 134 30 V122z", light(c, .2), edge(deep(c, .2), 3)) .. circle(114, 68, 7, "paper"), { pad = 2 })
  return node { "men" .. i, pic = arch, focus(186, 158, 30), label { "Text", text = tone[1], style = "head", font = 34, x = 23, y = 61 },
    node { "baozi", pic = "leopard", size = 116, y = -24, off = true, run = enemy, node { "dunpai", pic = "shield", size = 104, off = true, anim = "pop" } },
    node { "m", x = -67, y = -21, node { pic = leaf, x = 67 } } }
end
local cape = picture(230, 170, path("M70 10 H160 Q200 90 226 160 Q115 130 4 160 Q30 90 70 10z", down("#FF7E93", "#E8305A")))

return lesson {
  theme = "fortress", intro = "听清颜色和方向，找到那扇门！", voices = voices, friend = "strawberry",
  sounds = { T17L3AixingChuxian = "EffectPop", T17L3ZhujueChuchang = "EffectJump", T17L3RenwuGuangxiaoBianshen = "EffectReward",
    T17L3JixiemenKaiguan = "EffectLift", T17L3Jiguangbo = "EffectDiu", T17L3Dianji = "EffectBurst", T17L3ShibingCanjiao = "EffectDrop",
    T17L3Baohudun = "EffectClink", T17L3FeibiaoGongjiBaozha = "EffectCardFly", T17L3TangtangShoushang = "EffectHit",
    T17L3Touyun = "EffectPKLose", T17L3RenwuShengliKaixin = "EffectFinishLevel" },
  each(3, function(i) return node { pic = parts.block(760, 26, "stone"), x = 120, y = 240 - i * 188 } end),
  grid { "doors", columns = 3, gap = 44, gapy = 24, x = 120, y = -42, each(tones, door) },
  node { "tangtang", x = -950, y = -190, run = { Anim = { clips = { beimian_shibai = { turn = { 0, 0, .4, 70, 1.6, 70, 2, 0 } } } } },
    node { "cape", pic = cape, y = -16, off = true, anim = "pop" }, mascot { friend = "strawberry", size = 230, arms = "point" },
    node { "wand", pic = "glowing-star", size = 70, x = 116, y = -6 }, parts.sparks("texiao", { kind = 4 }) },
  laser { "jiguang", color = "pink" }, node { "sancha", pic = "boomerang", size = 90, off = true },
  health { "xuetiao", of = 3 },
}
