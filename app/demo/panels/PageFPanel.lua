return include "page" { title = "PageF", color = "sky",
  keys = { { "openG", "打开 G" }, { "send", "请求" } },
  label { "text", text = "...", y = 10 } }
