-- Asks before points are spent.
return dialog { says "要用宝石换吗？", w = 700, h = 420, title = "积分兑换", yes = "确定", no = "再想想", close = true,
  run = { PopIntegralShopCostIntegralPanel = { txt_title = ref "question", btn_yes = ref "yesBtn", btn_no = ref "noBtn" } },
  label { "question", text = "是否确定积分购买？", font = 36, wrap = 600, y = 92 },
  node { pic = "gem-stone", size = 76, x = -56, y = -4 },
  label { "txt_num", text = "0", style = "number", font = 60, align = "left", w = 160, x = 76, y = -4 } }
