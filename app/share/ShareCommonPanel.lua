-- Share the card of the whole course, and the day is checked in.
return dialog { says(), "ShareCommonPanel", title = "分享打卡", w = 800, h = 460, close = true, run = { ShareCommonPanel = {} },
  node { pic = friend("strawberry", 200, { mood = "cheer", arms = "wave" }), x = -240, y = 50 },
  label { text = "把学习卡片分享给家人和朋友，\n完成今天的打卡，得到积分！", align = "left", wrap = 480, x = 124, y = 50 },
  include("cardParts").buttons("shareFriend", "shareGroup", { y = -140 }) }
