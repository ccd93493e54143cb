-- The delivery address. A region is chosen on a sheet that lists them all.
local parts = include "orderParts"

local function heading(text, left, y) return parts.line { text = text, style = "head", font = 30, left = left, wrap = 140, y = y } end
local function dropdown(name, x)
  return button { name, w = 286, h = 88, color = "white", x = x, y = 26,
    label { "caption", text = "请选择", font = 26, wrap = 212, x = -22, y = 4 }, node { pic = icon_picture("down", 36), x = 104, y = 4 } }
end

local picker = node { "picker", fill = true, off = true, shade {},
  panel { w = 1100, h = 620, r = 48, y = -26,
    parts.list { "regionList", w = 1060, h = 530, y = -14, lines = 4, gap = 20,
      panel { "region", w = 230, h = 88, r = 28, color = "cloud", button = true, focus(230, 88, 28),
        panel { "chosen", w = 230, h = 88, r = 28, color = light("sun", .3), off = true },
        label { "name", text = "北京", font = 26, wrap = 212, y = 2 } } },
    plate { text = "选择地区", w = 380, color = "sky", y = 324 },
    round_button { "pickerCloseBtn", icon = "close", size = 88, x = 538, y = 300 } } }

return parts.page { title = "收货地址", over = { picker, parts.cover("loading", "正在保存…") },
  run = { AddAddressPanel = { dropdowns = { ref "dropdownSheng", ref "dropdownShi", ref "dropdownQu" } } },
  node { "form",
    heading("收件人", -540, 144), input { "shoujianren", hint = "姓名", most = 10, w = 376, x = -192, y = 144 },
    heading("手机号码", 36, 144), input { "phone", hint = "11位手机号", most = 13, w = 346, x = 357, y = 144 },
    heading("所在地区", -540, 26), dropdown("dropdownSheng", -237), dropdown("dropdownShi", 75), dropdown("dropdownQu", 387),
    heading("详细地址", -540, -106),
    input { "detailAddress", hint = "街道、门牌号", most = 50, lines = true, w = 910, h = 116, x = 75, y = -106 },
    parts.line { text = "地址用于订单；同城排行里，别的孩子会看到您所在的城市。", style = "note", font = 24, left = -540, wrap = 1080, y = -190 },
    parts.line { "message", text = " ", font = 28, color = "#B84A00", left = -540, wrap = 760, y = -250 },
    button { "saveBtn", text = "保存", icon = "check", w = 260, color = "leaf", x = 400, y = -250 } } }
