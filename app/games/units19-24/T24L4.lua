-- A scorpion sets a riddle: which figure of blocks, turned round, looks like the one left of the dashed line?
local battle, cubes = include "battle", include "cubes"
local curtain = include "curtain"
local line = -20  -- where the board is parted
local function hero(name, kind)
  local made = battle.hero(name, kind, 160, -900, -265)
  made.run.Puppet.clips.beigongji2 = { turn = { 0, 0, .3, 20, .6, -20, .9, 20, 1.2, -10, 1.5, 0 } }  -- dizzy with poison
  return made
end
local function arrow(name, way)
  return node { name, x = line + way * 200, off = true, anim = "pop", node { flip = way < 0 or nil,
    pic = picture(240, 170, group(clay { rim = 6, drop = 6 }, path("M6 56 H130 V8 L234 85 L130 162 V114 H6z", "coral")), { pad = 12 }) } }
end
local function figures(name, way)
  return node { name, each({ { 90, 100 }, { 210, 100 }, { 330, 100 }, { 140, -90 }, { 290, -90 } }, function(place, i)
    return cubes { tostring(i - 1), side = 32, x = line + way * place[1], y = place[2], off = true, anim = "pop" }
  end) }
end

return curtain(lesson {
  theme = "desert", intro = "积木翻一翻，赶走大蝎子！",
  voices = { T24L4Introduce0 = "看，积木翻过来，左右就反了！", T24L4Introduce1 = "哪个翻过来，和左边的一样？" },
  sounds = { T24L4Run = "EffectSteps", T24L4EnterTitle = "EffectMove1", T24L4PopSound = "EffectPop", T24L4MoFangXuanZhuan = "EffectCardTurn",
    T24L4TangTangJiGuang = "EffectSpray", T24L4GuoZaiFeiBiao = "EffectDiu", T24L4SheXieGuaiHeart = "EffectHit", T24L4DuYe = "EffectSplash",
    T24L4TangTangHeart = "EffectSob", T24L4GuoZaiHeart = "EffectSob", T24L4TangTangZiDan = "EffectWhoosh", T24L4GuoZaiFeiShen = "EffectJump",
    T24L4TangTangPose = "EffectGiggle", T24L4GuoZaiPose = "EffectJump", T24L4SheXieGuaiPose = "EffectDrum" },
  hero("tangtang", "strawberry"), hero("guozai", "orange"),
  battle.fighter { "shexieguai", pic = include "beasts" ("scorpion", 190), x = 900, y = -265, faces = -1 },
  node { "shots", battle.shot { "jiguang", pic = "high-voltage" }, battle.shot { "zidan" }, battle.shot { "feibiao", pic = "boomerang" },
    battle.shot { "duye", pic = "droplet" }, battle.shot { "sting", pic = "fire" } },
  panel { "tiBan", w = 900, h = 410, r = 40, color = "cloud", y = 900,
    node { "xuxian", x = line, pic = picture(10, 360, stroke("M5 5 V355", "grape", 7, 'stroke-dasharray="14 18"')) },
    cubes { "Left", side = 66, x = -235 },
    grid { "Buttons", columns = 2, gap = 22, x = 215, off = true, each(4, function(i)
      return card { tostring(i), w = 180, h = 176, cubes { "mofang", side = 34, y = 6 } }
    end) },
    cubes { "datu", side = 66, x = 215 },
    node { "jiantou", arrow("toLeft", -1), arrow("toRight", 1) }, node { "fangkuai", figures("LeftSide", -1), figures("RightSide", 1) } },
  node { "shanping", fill = true, off = true,
    run = { Shape = { color = color("#FFFFFF") }, Anim = { clips = { flash = { alpha = { 0, 0, .1, .6, .5, 0 } } } } } },
}, 5)
