-- The desktop's window for payments. It says plainly that no money moves.
return node { fill = true, run = { HostCashier = {} },
  node { "window", fill = true, off = true, shade {},
    panel { "sheet", w = 860, h = 500, r = 48, y = -16, anim = "pop",
      ribbon { text = "请家长确认付款", w = 460, y = 244, color = "sky" },
      label { "goods", text = "年卡", style = "head", font = 36, y = 142 },
      label { "amount", text = "268.00元", style = "number", font = 72, color = deep("coral", .2), y = 62 },
      panel { w = 740, h = 76, r = 38, color = "cloud", y = -38,
        label { text = "本机模拟付款，不会真的扣款", font = 30 } },
      label { "remark", text = "“模拟拒付”可以试试付款被拒绝的情形", style = "note", font = 24, y = -102 },
      row { y = -176, gap = 28,
        button { "cancelBtn", text = "取消", w = 220, color = "white" },
        button { "refuseBtn", text = "模拟拒付", w = 240, color = "white" },
        button { "payBtn", text = "付款", w = 240, color = "leaf" } } } } }
