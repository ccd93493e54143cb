local function line(name, title, y, value)
  return node { name, y = y, label { text = title, font = 28, color = "soft", align = "left", w = 440, h = 40 },
    label(piece(value, { "Value", text = " ", font = 28, align = "left" })) }
end
return include "notice" ("QBIndieAwardPanel", "我的奖品", { h = 490,
  panel { w = 330, h = 380, x = -264, y = -24, color = "cloud",
    node { "AwardImg", size = 240, y = 40, run = { Picture = { keepShape = true } } },
    label { "GiftName", text = "奖品", style = "head", font = 36, y = -134 } },
  node { "Keepsake", x = 184, off = true, label { text = "恭喜获奖！", style = "head", y = 40 },
    label { text = "这是你在上个赛季\n赢来的。", font = 30, y = -50 } },
  node { "NoAddress", x = 184, off = true,
    label { text = "恭喜获奖！", style = "head", y = 104 },
    label { text = "请爸爸妈妈填写收件地址，\n奖品才能寄到家里。", font = 30, y = 0 },
    button { "FillBtn", text = "填写地址", icon = "pen", w = 340, y = -138 } },
  node { "Address", x = 184, off = true, label { text = "奖品会寄到这里", style = "head", font = 38, y = 130 },
    node { "Content", x = 0, line("Name", "姓名：", 50, { x = 45, w = 350, h = 40 }), line("Phone", "电话：", -6, { x = 45, w = 350, h = 40 }),
      line("Address", "地址：", -62, { w = 440, h = 120, y = -40, wrap = 440 }) } } })
