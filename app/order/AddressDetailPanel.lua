-- Where goods and prizes go.
local parts = include "orderParts"

local function entry(one, i)
  return node { y = 236 - i * 88, parts.line { text = one[1], style = "note", font = 30, left = -480, wrap = 160 },
    parts.line { one[2], text = " ", left = -300, wrap = 820 } }
end

return parts.page { title = "我的地址", run = { AddressDetailPanel = {} },
  node { "content", off = true,
    each({ { "收件人", "nameText" }, { "手机号码", "phoneText" }, { "所在地区", "zoneText" }, { "详细地址", "addressText" } }, entry) },
  parts.notice { "notice", text = "正在加载…", y = 30 },
  button { "editorBtn", text = "编辑地址", icon = "pen", w = 320, color = "sky", y = -250 } }
