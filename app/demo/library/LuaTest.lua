local demo = include "demoPage"
return demo.page { title = "时间戳 LuaTest",
  demo.note("世界时和本地时间的秒数写在下面", -160),
  node { "balloon", pic = "balloon", size = 160, run = { LuaTest = {} } } }
