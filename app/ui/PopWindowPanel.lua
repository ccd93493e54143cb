-- The message pop-up: one of the fruit friends tells it.
local function choice(name, caption, text, sign, x, color)
  local ink = color == "white" and "ink" or "white"
  return button { name, w = 280, x = x, y = -122, color = color, touch = 96, node { pic = icon_picture(sign, 48, ink), x = -96, y = 4 },
    label { caption, text = text, style = "button", x = 22, y = 4, color = ink, edge = color ~= "white" and { 4, deep(color, 0.5) } or false } }
end

return node { fill = true, run = { PopWindowPanel = {} }, shade {},
  panel { "sheet", w = 680, h = 400, r = 48, anim = "pop",
    node { "friend", pic = friend("orange", 190, { mood = "smile", arms = "wave", ground = false }), y = 232 },
    node { "sorryFriend", off = true, pic = friend("orange", 190, { mood = "wow", arms = "hold", ground = false }), y = 232 },
    label { "msg", text = "你好！", font = 36, wrap = 560, y = 42 },
    choice("btn_cancel", "txt_cancelBtn", "取消", "close", -154, "white"),
    choice("btn_confirm", "txt_confirmBtn", "确定", "check", 154, "leaf") } }
