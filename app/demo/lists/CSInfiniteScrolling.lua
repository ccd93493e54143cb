local demo = include "demoPage"
local bag = scroll { "bag", w = 816, h = 440, x = -170,
  demo.cell({ 136, 136, 104, 104 }, { "cell", run = { EnterButton = {} }, label { "value", text = "0", style = "head" } }) }
bag.run.CSInfiniteScrolling = { maxItemCount = 90, targetID = 60 }
return demo.page { title = "背包 CSInfiniteScrolling：点一下就丢掉", bag,
  column { x = 430, demo.key { "jumpBtn", text = "找到 60（空格）", w = 280, run = { EnterButton = {} } },
    demo.key { "addBtn", text = "添一件（A）", w = 280, run = { EnterButton = {} } } } }
