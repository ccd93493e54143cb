-- The vouchers do not cover an exchange.
return node { fill = true, says(), run = { PopVMoneyNoEnoughPanel = { btn_vmoney = ref "yesBtn", closeBtn = ref "noBtn" } },
  dialog { title = "点券不够了", text = "请爸爸妈妈来看看吧。", yes = "去充值", no = "先不了" } }
