return include "page" { title = "PageE", color = "teal",
  keys = { { "openA", "打开 A" }, { "openB", "打开 B" }, { "openC", "弹出 C" }, { "openD", "打开 D" }, { "close", "关闭" } }, pop = true, y = -30 }
