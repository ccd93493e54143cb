local demo = include "demoPage"
return demo.page { title = "脚本调试 GameTest", run = { GameTest = {} }, demo.note("从现在起，脚本从工程目录读取", 0) }
