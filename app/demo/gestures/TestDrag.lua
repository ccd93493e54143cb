return include "gesture" { title = "拖拽 testDrag", class = "testDrag", how = "这块板没有手势，删除也不会出错",
  remove = "删除拖拽事件" }
