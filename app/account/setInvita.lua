-- The settings' page of invitations: include "account/setInvita", a node of 880 x 500.
return node { "InvitaPanel", w = 880, h = 500, run = { SetInvitaPanel = {} },
  node { pic = friend("orange", 170, { mood = "happy", arms = "wave" }), x = -110, y = 120 },
  node { pic = friend("blueberry", 170, { mood = "cheer", arms = "up" }), x = 110, y = 120 },
  label { text = "请小伙伴一起来玩，一起长本领！", style = "head", font = 34, y = -20 },
  button { "friendBtn", text = "邀请好友", w = 280, x = -160, y = -140, color = "leaf" },
  button { "momentsBtn", text = "分享到朋友圈", w = 280, font = 32, x = 160, y = -140, color = "sky" } }
