return include "page" { title = "PageB", color = "leaf",
  keys = { { "openA", "打开 A" }, { "popC", "弹出 C" }, { "openD", "打开 D" }, { "close", "关闭" } } }
