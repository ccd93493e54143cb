local demo = include "demoPage"
return demo.page { title = "表格转代码 ParseLevelConfig", run = { ParseLevelConfig = {} },
  demo.note("读数据目录里的 Addressable.txt，写到旁边的 enemyCount.txt", 0) }
