-- A friend and a dragon push two beams against each other below a turning stack of cubes.
local battle, cubes = include "battle", include "cubes"
local function beam(c) return picture(100, 44, rect(0, 0, 100, 44, 0, down(c, "#FFFFFF", c))) end
return lesson {
  theme = "night", intro = "一共有几个方块？点数字！",
  voices = { PrimaryIntroduceT24L5_1 = "先在下面放四个方块。", T24L5LearnTop = "再在上面放四个。",
    T24L5LearnBelow = "压在下面的方块也要数{shu3}！", PrimaryIntroduceT24L5_2 = "一共有几个方块？点数字！" },
  sounds = { T24L5Walk = "EffectSteps", T24L5BigIn = "EffectMove1", T24L5BigOut = "EffectMove2", T24L5SmallIn = "EffectPop", T24L5SmallOut = "EffectCardFly",
    T24L5continue = "EffectFire", T24L5NPCAttack = "EffectSpray", T24L5BossAttack = "EffectDrum", T24L5NPCF = "EffectCrash", T24L5NPCW = "EffectReward",
    T24L5BossF = "EffectBurst" },
  node { "beams", y = -130, off = true, node { "npc_jiguang", pic = beam("sky") }, node { "boss_jiguang", pic = beam("coral") },
    node { "jiguang_particle", pic = "glowing-star", size = 110, anim = "spin" } },
  battle.hero("npc_spine", "blueberry", 230, -470, -130),
  battle.fighter { "boss_spine", pic = include "beasts" ("dragon", 250), x = 960, y = -110, faces = -1 },
  node { "bomb_particle", pic = include "burst" (230), x = -450, y = -120, off = true, run = { Anim = {} } },
  panel { "board", w = 460, h = 320, r = 40, color = "cloud", y = 700, cubes { "cubeP", side = 64 } },
  row { "cardArr", y = -270, gap = 30, each(4, function(i)
    return card { tostring(i), w = 140, h = 130, off = true, label { "Text", text = "0", style = "head", font = 68, y = 6 } }
  end) },
}
