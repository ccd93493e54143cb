return include "sheet" { says "得到的奖品，都放在这里！", w = 860, h = 540, title = "我的奖品", anim = "pop",
  node { "img", pic = "wrapped-gift", size = 190, y = 100 },
  label { "content", text = "还没有奖品", style = "head", font = 38, y = -36 },
  label { "place", text = "这座奖杯摆在“我的小天地”里，谁来都能看到！", font = 28, wrap = 620, y = -130, off = true },
  button { "gainBtn", text = "请家长领取", icon = "star", w = 340, y = -166, off = true },
  node { "address", off = true, label { "text", text = " ", font = 28, wrap = 760, y = -118 },
    label { "tips", text = " ", style = "note", font = 24, wrap = 780, y = -200 } } }
