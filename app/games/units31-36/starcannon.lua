-- starcannon {title =, art =, ...}: a board of stars, the cannon that they load and the witch above it
local puppet, castle = include "puppets", include "units31-36/castle"

-- Each colour has its own number of points too, for children who tell colours apart less well.
local function star_of(given)
  local c, points, inner = given[1], given[2], given[3]
  return node { "star", run = { Anim = { clips = { sui = { scale = { 0, 1, .25, 1.5 }, alpha = { 0, 1, .25, 0 }, turn = { 0, 0, .25, 60 } } } } },
    node { "picture", pic = picture(80, 80, rect(0, 0, 80, 80, 16, down(light(c, .15), c), clay { rim = 4, dark = .3 })
      .. path(star_path(40, 41, 25, inner, points), light(c, .75), edge(light(c, .75), 5))) },
    node { "liang", off = true, anim = "pulse", pic = picture(84, 84, rect(3, 3, 78, 78, 16, "white", edge("white", 9) .. ' fill-opacity=".45"')) } }
end
local tray = picture(700, 616, rect(0, 0, 700, 616, 28, "#6A58B8", drop(8, 8, .3)) .. rect(9, 9, 682, 598, 20, "#35287A"), { pad = 22 })

local function barrel(c, star)
  return picture(110, 170, group(clay { rim = 7 }, path("M22 14 H88 L104 124 Q104 168 55 168 Q6 168 6 124z", c), rect(12, 0, 86, 28, 12, "sun"))
    .. path(star_path(55, 92, 24), star))
end
-- It fills with stars as the score nears its goal, which a child sees who cannot read the two numbers.
local loaded = node { "loaded", pic = barrel("#FFC933", "white"), run = { Picture = { fill = 3, filled = 0 } } }
local carriage = picture(190, 90, group(clay { rim = 5 }, rect(20, 14, 150, 50, 16, "wood"), circle(38, 54, 34, "coral"), circle(152, 54, 34, "coral"))
  .. circle(38, 54, 11, "paper") .. circle(152, 54, 11, "paper"), { pad = 6 })
local function barrel_plays(clip) return { parts = { barrel = clip } } end
local cannon = node { "paoDan", x = -351, y = -560, node { "barrel", pic = barrel("sky", "#FFE766"), y = 140, loaded }, node { pic = carriage, y = 66 },
  node { "paoDanBeAttack", y = 140, off = true, run = { Particles = { kind = 5, count = 20 } } },
  run = { Anim = { clips = { daiji = barrel_plays { scaleY = { 0, 1, 1, 1.03, 2, 1 } }, huai = barrel_plays { turn = { 0, 0, .4, 70 }, x = { 0, 0, .4, -40 } },
    kaipao = barrel_plays { scaleY = { 0, 1, .2, .75, .3, 1.15, .5, 1 }, scaleX = { 0, 1, .2, 1.2, .3, .92, .5, 1 } } } } } }

local battered = {
  daiji = { seconds = 2.4, y = 7 }, daiji_po = { mood = "sorry", seconds = 2.4, y = 7, head = 9 },
  beigongji_po = { mood = "sorry", y = { 0, 0, .1, 24, .6, 0 }, turn = { 0, 0, .1, 22, .6, 0 } },
  gongji_po = { mood = "sorry", armR = { 0, 0, .2, 150, .5, 0 } },
  siwang_po = { mood = "sorry", turn = { 0, 0, 1.2, 720 }, scale = { 0, 1, 1.2, .3 }, x = { 0, 0, 1.2, -160 }, alpha = { 0, 1, .8, 1, 1.2, 0 } } }

local function figure(name, art, caption, y, tone)
  return panel { w = 170, h = 112, r = 28, x = 538, y = y, node { pic = art, size = 38, x = -38, y = 32 },
    label { text = caption, style = "note", x = 20, y = 30 },
    label { name, text = "0", style = "number", font = 46, color = tone, y = -14 } }
end

return function(t)
  local ask = "一样的星星挨着，点两下就没啦！"
  return lesson {
    theme = "night", title = t.title, art = t.art, friend = "strawberry", intro = "消掉星星，打败女巫！", ask = ask,
    voices = { PrimaryIntroduceT32L4_1 = ask },
    sounds = { T32L4PoSui = "EffectClink", T32L4KaiPao = "EffectDrum", T32L4NvWuBeAttack = "EffectHit", T32L4NvWuDead = "EffectPKLose",
      T32L4NvWuAttack = "EffectGiggle" },
    castle.hall("#7F8FE0", 660, {}),
    node { "templates", off = true, label { "addScoreText", text = "+50", style = "button", font = 52, color = "sun" },
      node { "starPrefabList", each({ { "#C4202E", 5, .5 }, { "#FFD83A", 4, .45 }, { "#4DB868", 6, .6 }, { "#45AEFF", 8, .7 }, { "#6A2FC0", 3, .48 } }, star_of) } },
    node { "left", x = -70, cannon,
      puppet { "nvWang", kind = "witch", size = 180, x = -351, y = 400, clips = battered },
      node { "paoDanAttack", pic = "glowing-star", size = 70, off = true }, node { "nvWangAttack", pic = "high-voltage", size = 100, off = true },
      panel { "nvwushengming", w = 260, h = 40, r = 20, x = -351, y = 218,
        node { "xue1", y = 2, pic = picture(240, 22, rect(0, 0, 240, 22, 11, "coral")), run = { Picture = { fill = 1 } } } } },
    node { "smaller", x = -185, y = -30, scale = .92, node { pic = tray, x = 294, y = -28 },
      node { "StarParent", y = -1000, board { "board", cell = 84, node { "stars" } } } },
    figure("scoreText", "star", "得分", 60, "ink"), figure("targetScoreText", "trophy", "目标", -70, "#C2385A"),
    kids_of(t), node { "AddScoreParent" }, wipe { color = "grape" },
  }
end
