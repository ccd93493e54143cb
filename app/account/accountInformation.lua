-- The settings' page on the account: include "account/accountInformation", a node of 880 x 500.
local function fact(y, title, name, text)
  return node { y = y, label { text = title, style = "head", font = 32, x = -400, align = "left", w = 0 },
    label { name, text = text, font = 30, x = -180, align = "left", w = 0, style = "note" } }
end
return node { "AccountInformationPanel", w = 880, h = 500, run = { AccountInformationPanel = {} },
  fact(190, "宝贝昵称", "nickname", "小朋友"), fact(110, "学习号", "userId", "g1"),
  fact(30, "会员", "membership", "还不是会员"), fact(-50, "绑定帐号", "bound", "还没有绑定"),
  button { "unbindBtn", text = "解除绑定", w = 200, h = 72, touch = 88, font = 28, x = 320, y = -50, color = "white" },
  button { "bindBtn", text = "绑定帐号", w = 280, x = -160, y = -180, color = "leaf" },
  button { "logoutBtn", text = "退出登录", w = 280, x = 160, y = -180, color = "white" } }
