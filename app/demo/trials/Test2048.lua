local demo = include "demoPage"
return demo.page { title = "平台回复 Test2048", run = { Test2048 = {} }, demo.note("读到的内容写在下面", 0) }
