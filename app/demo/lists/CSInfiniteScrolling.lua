local demo = include "demoPage"
local bag = scroll { "bag", w = 800, h = 440, x = -170,
  panel { "cell", w = 120, h = 120, r = 24, button = true, run = { EnterButton = {} },
    label { "value", text = "0", style = "head" }, focus(104, 104, 20) } }
bag.run.CSInfiniteScrolling = { maxItemCount = 90, targetID = 60, space = { 16, 16 } }
return demo.page { title = "背包 CSInfiniteScrolling：点一下就丢掉", bag,
  column { x = 430, demo.key { "jumpBtn", text = "找到 60（空格）", w = 280, run = { EnterButton = {} } },
    demo.key { "addBtn", text = "添一件（P）", w = 280, run = { EnterButton = {} } } } }
