return include "sheet" { says "得到的奖品，都放在这里！", w = 720, h = 480, title = "我的奖品", anim = "pop", node { "img", pic = "wrapped-gift", size = 210, y = 74 },
  label { "content", text = "还没有奖品", style = "head", font = 38, y = -76 },
  label { "place", text = "这座奖杯摆在“我的小天地”里，谁来都能看到！", font = 28, wrap = 620, y = -150, off = true } }
