return include "gesture" { title = "长按 testLongPress", class = "testLongPress", how = "按住两秒",
  remove = "删除长按事件" }
