local demo = include "demoPage"
return demo.page { title = "时间戳 LuaTest",
  node { "balloon", pic = "balloon", size = 160, run = { LuaTest = {} } } }
