return include "question" ("QBOrderIndieGamePanel", { friend = "orange", mood = "happy", title = "免费的关卡玩完啦！",
  say = "免费的关卡玩完啦，请爸爸妈妈来帮忙！", text = "给家长：开通会员后，所有关卡都能玩。", left = { "btn_cancel", "下次再说", "home" }, right = { "btn_confirm", "去开通", "star" } })
