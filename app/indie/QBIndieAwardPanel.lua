return include "notice" ("QBIndieAwardPanel", "我的奖品", { w = 760, h = 440,
  node { "AwardImg", size = 240, x = -180, y = 10, run = { Picture = { keepShape = true } } },
  label { "GiftName", text = "奖品", style = "head", font = 36, x = -180, y = -140 },
  label { text = "恭喜获奖！", style = "head", x = 160, y = 60 },
  label { text = "这是你在上个赛季\n赢来的。", font = 30, x = 160, y = -30 } })
