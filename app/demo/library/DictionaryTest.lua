local demo = include "demoPage"
return demo.page { title = "字典 Test", run = { ["mirvat.Test"] = {} }, demo.note("字典的键写在下面", 0) }
