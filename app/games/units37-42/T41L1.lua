-- A picture turns on by a quarter from place to place; one place is empty.
local animals = { "fish", "rocket", "snail", "kite", "duck", "key", "crocodile", "ice-cream", "trumpet", "whale" }
local shown = pictures(animals, 150)
shown[11] = picture(150, 150, circle(75, 78, 62, deep("grape", .3))
  .. circle(75, 72, 62, down(light("grape", .3), "grape")) .. circle(76, 106, 8, "#FFFFFF")
  .. stroke("M52 56 q2 -26 24 -26 q23 0 23 21 q0 14 -14 21 q-9 5 -9 15", "#FFFFFF", 12))
local board = picture(920, 250, rect(0, 6, 920, 244, 56, deep("sky", .3), drop(10, 10, .3))
  .. rect(0, 0, 920, 240, 56, down(light("sky", .35), "sky"))
  .. rect(14, 12, 892, 212, 46, down("#F3FAFF", "#D9EEFF")))
local lips = { "coral", "sun", "leaf" }

return include "layers" (lesson {
  theme = "museum", intro = "看看图形是怎么转的！", ask = "画在转圈，问号那里是哪一张？",
  voices = { T41L1Guide1 = "看一看，画是怎么转的！", T41L1Guide2 = "选对的那张画，按确定键！",
    T41L1Guide3 = "点对的那张画！" },
  sounds = { T41L1Enter = "EffectCardTurn" },
  fields = { topicsTextures = shown },
  node { "board", y = 92, pic = board },
  row { "panel", y = 96, gap = 26, each(4, function(i)
    return slot { "slot" .. i, size = 186, node { "banner", size = 150, pic = shown[1], off = true } }
  end) },
  row { "btns", y = -186, gap = 44, each(3, function(i)
    return card { "btn" .. i, w = 214, lip = lips[i], node { "banner", size = 150, y = 6, pic = shown[1] } }
  end) },
  node { "mimile_spine", x = -520, y = -206, run = { Anim = {} }, mascot { friend = "strawberry", size = 210, arms = "point" } },
  node { "dadui_TX", y = 96, off = true, run = { Particles = { kind = 1, count = 40 } } },
})
