local demo = include "demoPage"
return demo.page { title = "定时器 JvkTest001",
  run = { JvkTest001 = { showNum = { 4, 3 }, itemSize = { 100, 100 }, spaceSize = { 10, 10 } } },
  demo.note("三秒以后响一声", 0),
  piece({ sounds = { T36L2ZJAttack2 = "EffectHit" } }, scroll { "scrollRect", w = 430, h = 160, y = -130, node { "cells", size = 100 } }) }
