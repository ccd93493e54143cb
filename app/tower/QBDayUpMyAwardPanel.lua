return include "sheet" { w = 860, h = 540, title = "我的奖品", anim = "pop",
  node { "goods", node { "img", pic = "wrapped-gift", size = 190, y = 100 },
    label { "content", text = "还没有奖品", style = "head", font = 36, y = -36 } },
  button { "gainBtn", text = "请家长领取", w = 320, y = -166, off = true },
  node { "address", off = true, label { "text", text = " ", font = 28, wrap = 760, y = -118 },
    label { "tips", text = " ", style = "note", font = 24, wrap = 780, y = -200 } } }
