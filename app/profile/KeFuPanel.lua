-- Help for parents. Each part shows only when the operators' column holds it.
local page = include "parentPage"

local function line(name) return node { name, w = 880, h = 44, off = true, page.text { "text", text = " ", font = 30, left = -440 } } end
local official = line "official"
official.h = 92
official[#official + 1] = button { "copy", text = "复制", w = 150, h = 72, touch = 88, font = 30, color = "sky", x = 350 }

return page.frame { says(), title = "帮助与客服", back = "backBtn", w = 1080, run = { KeFuPanel = {} },
  page.reading { w = 900, h = 510, x = -20, y = -50, gap = 12, official, line "phone", line "qq", line "wx",
    node { "question", w = 880, h = 10, off = true, run = { Picture = {} } },
    label { "answers", text = "正在打开…", font = 30, wrap = 880, align = "left", run = { Fit = {} } } },
  page.badge("复制成功") }
