local demo = include "demoPage"
return demo.page { title = "模板加载 QBPrefabLoader", run = { QBPrefabDemo = {} },
  node { "root", y = 80 }, progress { "progress", y = -50, off = true },
  row { y = -150, demo.key { "abBtn", text = "从资源包" }, demo.key { "dataBtn", text = "从工程目录" } } }
