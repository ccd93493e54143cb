-- The settings' page on the account: include "account/accountInformation", a node of 880 x 500.
local function fact(y, title, name, text)
  return node { y = y, label { text = title, style = "head", font = 32, x = -400, align = "left", w = 0 },
    label { name, text = text, font = 30, x = -180, align = "left", w = 0, style = "note" } }
end
return node { "AccountInformationPanel", w = 880, h = 500, run = { AccountInformationPanel = {} },
  fact(200, "孩子昵称", "nickname", "小朋友"), fact(132, "学习号", "userId", "g1"),
  fact(64, "会员", "membership", "还不是会员"), fact(-4, "绑定账号", "bound", "还没有绑定"),
  button { "unbindBtn", text = "解除绑定", w = 200, h = 72, touch = 88, font = 28, x = 320, y = -4, color = "white" },
  label { "sharing", text = "两个孩子轮流用这台设备？", style = "note", font = 26, wrap = 800, y = -98 },
  button { "bindBtn", text = "绑定账号", w = 280, y = -196, color = "leaf" },
  button { "bindWXBtn", text = "再绑定微信", w = 280, x = -160, y = -196, color = "white" },
  button { "bindPhoneBtn", text = "再绑定手机号", w = 280, x = -160, y = -196, color = "white" },
  button { "logoutBtn", text = "退出登录", w = 280, x = 160, y = -196, color = "white" } }
