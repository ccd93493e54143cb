-- The certificate of an achievement. The sheet is as large as the picture that is saved of it.
local w, h = 861, 598
local function corner(x, y) return path(star_path(x, y, 15), "#FFD02E", edge("#E88A00", 4)) end
local sheet = picture(w, h, rect(0, 0, w, h, 0, down("#FFD75E", "#F5A623"))
  .. rect(20, 20, w - 40, h - 40, 20, down("#FFFDF4", "#FFF1CF"))
  .. rect(36, 36, w - 72, h - 72, 12, "none", edge("#EDB94A", 3))
  .. corner(38, 38) .. corner(w - 38, 38) .. corner(38, h - 38) .. corner(w - 38, h - 38)
  .. circle(w / 2, 206, 58, "white", edge("#EDB94A", 4)))

return backdrop("party", { solid = true, run = { AwardCertificatePanel = {} }, confetti { count = 90, clear = 470 },
  node { "certificate", pic = sheet, x = -50, anim = "pop", run = { AwardCertificate = {} },
    label { text = "荣 誉 证 书", style = "head", font = 64, color = "#C2385A", y = 206 },
    node { "jiangzhuang", pic = include("rosette")("coral"), x = -300, y = 150 },
    node { size = 104, y = 93, run = { Mask = { image = picture(104, 104, circle(52, 52, 52, "white")) } },
      node { "head", pic = friend("strawberry", 104, { ground = false }), size = 104 } },
    label { "neckName", text = "小朋友", style = "head", font = 40, y = 2 },
    label { "title", text = "恭喜获得   “记忆大师”   称号", style = "head", font = 44, color = "#B34A00", y = -64 },
    label { text = "认真完成了", font = 28, x = -140, y = -140 },
    label { "titleName", text = '"记忆"', style = "head", font = 32, color = "#C2385A", x = 0, y = -140 },
    label { text = "方面的练习", font = 28, x = 140, y = -140 },
    label { text = "特发此证，以资鼓励！", font = 28, y = -186 },
    label { "date", text = "2026年1月1日", style = "note", font = 24, x = -80, y = -234 },
    label { text = "脑力小世界", style = "note", font = 24, x = 80, y = -234 },
    node { "stamp", size = 150, x = 296, y = -170, angle = -10 },
    node { "qrCode", size = 124, x = -304, y = -160, run = { Picture = {} } },
    label { "qrCaption", text = "扫码看报告", style = "note", font = 24, x = -304, y = -240, off = true } },
  round_button { "mBackeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  skin_friend { own = true, size = 200, mood = "happy", arms = "up", x = 506, y = -70, anim = "hop" },
  button { "mSaveBtn", text = "保存到相册", font = 32, w = 216, color = "leaf", x = 498, y = -246 },
  toast { "popUp", text = "已保存到相册", w = 940, x = -130, off = true } })
