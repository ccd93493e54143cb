local demo = include "demoPage"
return demo.page { title = "曲线 ScrollViewTest",
  run = { ScrollViewTest = { target = ref "rabbit", start = ref "here", ["end"] = ref "there" } },
  node { "here", pic = "carrot", size = 90, x = -440, y = -40 },
  node { "there", pic = "house", size = 160, x = 440, y = 120 },
  node { "rabbit", pic = "rabbit", size = 150, x = -440, y = -40 },
  demo.key { "moveBtn", text = "先冲过头", w = 280, x = -160, y = -190, button = "Move" },
  demo.key { "otherBtn", text = "换条曲线", w = 280, x = 160, y = -190, button = "MoveOtherwise" } }
