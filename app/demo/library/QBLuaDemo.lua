local demo = include "demoPage"
return demo.page { title = "脚本启动 QBLuaMgr",
  demo.note("脚本准备好以后，进度条就会消失"),
  node { "loading", run = { Loading = { DebugMode = false } },
    progress { "slider", w = 700, label { "tips", text = "初始化中...", y = 60 } } } }
