return include "page" { title = "PageC", color = "sun",
  keys = { { "openA", "打开 A" }, { "openB", "打开 B" }, { "openD", "打开 D" }, { "openE", "弹出 E" }, { "close", "关闭" } }, pop = true, y = 30 }
