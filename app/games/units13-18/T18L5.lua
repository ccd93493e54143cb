-- The top of the tower at night: its ruler, a monkey with a crown, and his copies behind robot masks.
local parts, mallet = include "adventure", include "mallet"
local function turret(x)  -- with a flag and a lit window
  return stroke(("M%g -100 V-196"):format(x), "#FFE9B8", 6) .. path(("M%g -196 h58 l-14 17 l14 17 h-58z"):format(x), "coral")
    .. group(clay { rim = 7, dark = .2 }, path(("M%g -20 L%g -116 L%g -20z"):format(x - 92, x, x + 92), "#8A5CF0"), rect(x - 70, -24, 140, 190, 10, "#7F8FD6"))
    .. path(("M%g 40 v-24 a20 20 0 0 1 40 0 v24z"):format(x - 20), "#FFE38A") .. shine(x, 20, 80, "#FFE38A", .35)
end
local roof = picture(1600, 860, move(0, 270, turret(236) .. turret(1364) .. times(11, function(i) return rect(i * 150 - 160, 0, 96, 70, 12, "#8F9FDC") end)
  .. rect(0, 44, 1600, 546, 0, down("#8E9CE2", "#B9C4F4")) .. rect(0, 44, 1600, 26, 0, "#7383CC")
  .. times(7, function(row) return times(13, function(i) return rect(i * 130 - 130 + row % 2 * 60, 74 + row * 74 - 74, 124, 68, 8, "#FFFFFF", 'opacity=".09"') end) end)
  .. oval(800, 300, 640, 150, "#5D3FB8") .. oval(800, 292, 640, 150, "#C9507C") .. oval(800, 292, 606, 134, "none", edge("#FFD873", 9)) .. oval(800, 292, 560, 116, glow("#FF9CB8", "#E0628C"))))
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
  node { pic = roof, y = -50 }, node { pic = picture(1000, 110, bunting(10, 14, 980, 30, 17), { pad = 6 }), y = 196 },
  node { y = -62, scale = 1.08, node { "npcPanel", run = { Containers = { arc = 160 } }, each(4, figure) },
    node { "hammer", off = true, run = { Anim = { clips = { za = { parts = { mallet = { turn = { 0, 0, .08, -20, .2, 66, .6, 0 } } } } } } },  -- a friend on a cloud swings it
      node { "mallet", x = 44, y = 30, node { pic = mallet(130), x = -18, y = 46, angle = 20 } },
      node { pic = "cloud", size = 116, x = 92, y = -4 }, node { pic = friend("strawberry", 100, { mood = "happy", arms = "hold", ground = false }), x = 92, y = 44 } } },
  parts.sparks("ParticleObj", { kind = 4 }),
}
