-- The top of the tower at night: its ruler, a monkey with a crown, and his copies behind robot masks.
local parts = include "adventure"
local roof = picture(1600, 470, times(11, function(i) return rect(i * 150 - 160, 0, 96, 70, 12, "#8F9FDC") end)
  .. rect(0, 44, 1600, 426, 0, down("#A9B8EE", "#C9D4F8")) .. rect(0, 44, 1600, 26, 0, "#8F9FDC")
  .. oval(800, 310, 620, 140, "#E6ECFF") .. oval(800, 310, 590, 124, "none", edge("#B9C6F2", 6)))
local function figure(i)
  return node { "figure" .. i, off = true, w = 200, h = 250, run = { Anim = {} }, focus(200, 270, 40),
    node { pic = parts.figure("monkey-face", "grape", 240) }, node { pic = "crown", size = 76, y = 118 },
    node { "mask", alpha = 0, node { y = 44, pic = picture(156, 132, group(clay { rim = 6 }, rect(0, 40, 156, 50, 20, "coral"), rect(14, 4, 128, 124, 44, "#E6E0F8"))
      .. rect(28, 38, 100, 40, 20, "ink") .. oval(56, 58, 9, 12, "#7FE8FF") .. oval(100, 58, 9, 12, "#7FE8FF") .. rect(56, 96, 44, 10, 5, "soft")) } } }
end

return lesson {
  theme = "night", intro = "盯住真的捣蛋大王！", ask = "哪个是真的？敲一敲！", friend = "strawberry",
  voices = { T18L5Laugh = "哈哈！" },
  sounds = { T18L5Appear = "EffectTitleIn", T18L5SelfCopy = "EffectPop", T18L5ChangePos = "EffectCardFly", T18L5Crash = "EffectHit",
    T18L5Damage = "EffectBurst", T18L5HitHead = "EffectClink" },
  node { pic = roof, y = -125 },
  node { y = -76, node { "npcPanel", run = { Containers = { arc = 160 } }, each(4, figure) },
    node { "hammer", off = true, run = { Anim = { clips = { za = { turn = { 0, 0, .08, -20, .2, 60, .6, 0 } } } } }, node { pic = "hammer", size = 130, y = 60 } } },
  parts.sparks("ParticleObj", { kind = 4 }),
}
