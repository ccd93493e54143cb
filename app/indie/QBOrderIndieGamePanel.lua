return include "question" ("QBOrderIndieGamePanel", { friend = "orange", mood = "happy", title = "免费的关卡玩完啦！",
  text = "请爸爸妈妈开通会员，就能接着玩。", left = { "btn_cancel", "下次再说" }, right = { "btn_confirm", "去开通" } })
