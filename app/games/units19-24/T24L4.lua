-- A scorpion sets a riddle: which figure of blocks, turned round, looks like the one left of the dashed line?
local battle, cubes = include "battle", include "cubes"
return lesson {
  theme = "desert", intro = "哪个翻过来，和左边的一样？",
  voices = { T24L4Introduce0 = "看，积木翻过来，左右就反了！", T24L4Introduce1 = "哪个翻过来，和左边的一样？" },
  sounds = { T24L4Run = "EffectSteps", T24L4EnterTitle = "EffectMove1", T24L4PopSound = "EffectPop", T24L4MoFangXuanZhuan = "EffectCardTurn",
    T24L4TangTangJiGuang = "EffectSpray", T24L4GuoZaiFeiBiao = "EffectDiu", T24L4SheXieGuaiHeart = "EffectHit", T24L4DuYe = "EffectSplash",
    T24L4TangTangHeart = "EffectSob", T24L4GuoZaiHeart = "EffectSob" },
  battle.hero("tangtang", "strawberry", 160, -900, -265), battle.hero("guozai", "orange", 160, -900, -265),
  battle.fighter { "shexieguai", pic = "scorpion", size = 180, x = 900, y = -265, faces = -1 },
  battle.shot { "dart" }, battle.shot { "duye", pic = "droplet" },
  panel { "tiBan", w = 900, h = 410, r = 40, color = "#FFE9B8", y = 900,
    node { "xuxian", x = -20, pic = picture(10, 360, stroke("M5 5 V355", "grape", 7, 'stroke-dasharray="14 18"')) },
    cubes { "Left", side = 66, x = -235 },
    grid { "Buttons", columns = 2, gap = 22, x = 215, off = true, each(4, function(i)
      return card { tostring(i), w = 180, h = 176, cubes { "mofang", side = 34, y = 6 } }
    end) },
    cubes { "datu", side = 66, x = 215 } },
}
