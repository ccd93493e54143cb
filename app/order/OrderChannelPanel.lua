-- How to pay.
local bubble = picture(120, 120, group(clay {}, oval(60, 54, 52, 42, "leaf"), path("M30 80 L20 108 L58 92z", "leaf"))
  .. times(3, function(i) return circle(12 + i * 24, 54, 7, "#FFFFFF") end), { pad = 8 })

local function way(name, text, pic, x)
  return panel { name, w = 210, h = 230, r = 34, color = "cloud", x = x, y = 26, button = true, focus(210, 230, 34),
    node { pic = pic, size = 120, y = 32 }, label { text = text, style = "head", font = 32, y = -68 } }
end

return node { fill = true, run = { OrderChannelPanel = { closeBtn = ref "cancelBtn" } }, shade {},
  panel { "sheet", w = 820, h = 470, r = 48, y = -20, anim = "pop",
    plate { text = "选择付款方式", w = 440, color = "sky", y = 232 },
    way("wxBtn", "微信", bubble, -246), way("aliBtn", "支付宝", "credit-card", 0), way("xiaoMiBtn", "小米", "mobile-phone", 246),
    button { "cancelBtn", text = "取消", h = 88, color = "white", y = -164 } } }
