local demo = include "demoPage"
return demo.page { title = "自动滚动 JvkTeset002", run = { JvkTeset002 = {} },
  scroll { "Scroll View", w = 600, h = 440, node { "Items", w = 600, h = 1600,
    demo.key { "Button", text = "往下滚", y = 700 },
    each({ "lion", "panda", "fox", "frog", "owl", "koala", "cow" }, function(animal, i)
      return node { pic = animal, size = 160, y = 700 - i * 200 }
    end) } } }
