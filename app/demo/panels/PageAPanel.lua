return include "page" { title = "PageA", color = "sky",
  keys = { { "openB", "打开 B" }, { "popC", "弹出 C" }, { "openD", "打开 D" }, { "rand", "换颜色" } },
  node { "image", pic = picture(160, 160, rect(0, 0, 160, 160, 30, "#FFFFFF")), x = -200, y = 10 },
  label { "text", text = "RGBA(0, 0, 0, 255)", x = 130, y = 10 } }
