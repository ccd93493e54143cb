local popUp = include "popUp"

local function line(name, caption, y, wrap)
  return node { name, y = y, label { text = caption, style = "note", align = "left", w = 90, h = 36, x = -180 },
    label { "text", text = " ", font = 28, align = "left", w = 350, h = 36, wrap = wrap, x = 50 } }
end
local places = { { "第一名", "1st-place-medal" }, { "第二名", "2nd-place-medal" }, { "第三名", "3rd-place-medal" },
  { "前十名", "sports-medal" } }

return popUp.sheet { says(), w = 920, h = 520, title = "我的奖品",
  fields = { infoObj = ref "content/2", editorBtn = ref "content/1", keepsake = ref "content/keepsake" },
  popUp.prize(-270, 20),
  label { "awardName", text = "赛季奖品", style = "head", font = 36, x = -270, y = -160 },
  node { "rank", x = 170, y = 140, each(places, function(place, number)
    return pill { tostring(number), text = place[1], art = place[2], w = 280, h = 80, font = 40, color = light("sun", .6), off = true }
  end) },
  node { "content", x = 170, y = -66,
    button { "1", text = "填写收奖地址", icon = "pen", w = 400, h = 104, color = "leaf", off = true },
    panel { "2", w = 500, h = 290, r = 32, color = "cloud", off = true,
      line("name", "收件人", 100), line("phone", "电话", 48), line("address", "地址", -46, 350) },
    label { "keepsake", text = "上个赛季你真棒！\n这是你赢来的。", wrap = 400, y = 10, off = true } } }
