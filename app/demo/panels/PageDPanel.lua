return include "page" { title = "PageD", color = "pink",
  keys = { { "openA", "打开 A" }, { "openB", "打开 B" }, { "popC", "弹出 C" }, { "close", "关闭" } } }
