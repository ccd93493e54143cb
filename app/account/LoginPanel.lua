-- The parents' page to keep a child's progress under an account: by WeChat, by telephone, or not yet.
local function worded(button)  -- its words depend on why the page is open
  button[2].name = "Text"
  return button
end
local function way(name, text, y, c, art_or_icon)
  return worded(button { name, text = text, icon = art_or_icon, w = 420, h = 100, y = y, color = c })
end
local function link(name, text, x)  -- a document to read
  return node { name, w = 142, h = 60, x = x, touch = 88, button = true, focus(142, 60, 20),
    label { text = text, font = 26, color = deep("sky", 0.5), style = "note" } }
end

return backdrop("meadow", { run = { LoginPanel = {} },
  node { pic = friend("strawberry", 230, { mood = "cheer", arms = "wave" }), x = -510, y = -150, anim = "hop" },
  node { pic = friend("orange", 230, { mood = "happy", arms = "up" }), x = 510, y = -150, anim = { 0.3, "hop" } },
  panel { "sheet", w = 680, h = 530, y = -30, r = 48,
    node { "ways", way("wechatBtn", "微信登录", 132, "leaf", "user"), way("phoneBtn", "手机号登录", 14, "sky", "pen"),
      way("guestBtn", "先逛一逛", -104, "white", "play") },
    node { "phoneView", off = true,
      input { "phone", hint = "11位手机号", kind = "digits", most = 11, w = 560, y = 132 },
      input { "code", hint = "6位验证码", kind = "digits", most = 6, w = 300, x = -130, y = 24 },
      button { "codeBtn", text = "获取", w = 240, x = 160, y = 24, h = 92, color = "sky" },
      button { "waysBtn", text = "返回", w = 240, x = -160, y = -100, color = "white" },
      worded(button { "confirmBtn", text = "登录", w = 240, x = 160, y = -100, color = "leaf" }) },
    node { "protocol", y = -217,
      toggle { "agree", x = -250, scale = 0.8, touch = 110 },
      label { text = "已阅读并同意", style = "note", font = 26, x = -100 },
      link("serviceBtn", "服务协议", 60), link("privacyBtn", "隐私协议", 210) } },
  ribbon { "heading", text = "家长登录", w = 420, y = 262, color = "sky" },
  label { "message", text = " ", font = 32, style = "button", edge = { 5, "ink" }, y = -326 },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  node { "loading", fill = true, solid = true, off = true,
    node { pic = friend("blueberry", 170, { mood = "happy", arms = "up" }), anim = "float" } } })
