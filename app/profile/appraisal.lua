-- The settings' tab that leads to the store's rating.
return node { "AppraisalPanel", w = 880, h = 500, run = { AppraisalPanel = {} },
  stars { count = 3, size = 120, arch = 20, y = 120 },
  label { text = "孩子玩得开心吗？", style = "head", font = 36, y = -10 },
  button { "btnFeedback", text = "提点意见", w = 280, x = -160, y = -140, color = "white" },
  button { "btnPraise", text = "给个好评", w = 280, x = 160, y = -140, color = "leaf" } }
