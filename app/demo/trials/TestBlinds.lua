local demo = include "demoPage"
return demo.page { title = "百叶窗 testbaiyechuang", run = { testbaiyechuang = {} },
  node { pic = "lion", size = 380, x = -160 },
  column { "slats", x = -160, gap = 0, each(10, function() return node { pic = picture(420, 42, rect(0, 0, 420, 42, 4, "wood")) } end) },
  column { x = 340, demo.key { "playBtn", text = "Play", button = "Play" }, demo.key { "normalBtn", text = "Normal", button = "Normal" } } }
