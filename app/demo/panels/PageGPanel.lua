return include "page" { title = "PageG", color = "leaf",
  keys = { { "send", "请求" }, { "send2", "不绑定" }, { "close", "关闭" } },
  label { "text", text = "...", y = 50 }, label { "text2", text = "...", y = -20 } }
