-- A young eagle looks from its cloud at a heap of cubes on a lawn, and has taken three photographs from above.
local cubes = include "cubes"
local lawn = picture(520, 360, rect(0, 0, 520, 360, 40, down(light("wood", .3), "wood"), drop(8, 8, .3))
  .. rect(14, 14, 492, 328, 28, down("#EAF8FF", "#E4F7D4")), { pad = 24 })
local gaze = picture(200, 110, stroke("M10 60 Q110 -10 170 70", "soft", 6, 'stroke-dasharray="2 14"')
  .. path("M152 70 L184 58 L182 96z", "soft"))
local lookout = picture(190, 190, art("cloud", 95, 130, 180) .. art("young-eagle", 95, 76, 132), { pad = 6 })

return lesson {
  theme = "meadow", intro = "从上面往下看，是哪一个？", friend = "blueberry",
  sounds = { T34L4AnswerEnter = "EffectPop", T34L4AnswerOut = "EffectPop", T34L4BigTextureEnter = "EffectWhoosh",
    T34L4QuestionOut = "EffectWhoosh" },
  node { "stand", x = 11, y = -236, node { "RawImage", pic = lawn, x = -1100, y = 300, cubes { "mainView", side = 56, y = 4 },
    node { pic = gaze, x = -230, y = 116 }, node { pic = lookout, x = -380, y = 62, anim = "float" } } },
  mascot { friend = "blueberry", x = 500, y = -220, size = 200 },
  row { "tiban", y = -233, gap = 40, each(3, function(i)
    return card { "view" .. i, w = 196, off = true, lip = "leaf", cubes { "view", side = 48, y = 6 } }
  end) },
}
