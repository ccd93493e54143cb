local demo = include "demoPage"
return demo.page { title = "缓动 TestMoveAnim", run = { TestMoveAnim = {} },
  node { "go", pic = "rabbit", size = 150, x = -440, y = 120 },
  demo.key { "moveBtn", text = "回到中间（P）", w = 280, y = -170, button = "Move" } }
