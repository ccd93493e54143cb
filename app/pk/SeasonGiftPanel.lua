local popUp = include "popUp"

local places = { { "第一名", "1st-place-medal" }, { "第二名", "2nd-place-medal" }, { "第三名", "3rd-place-medal" },
  { "前十名", "sports-medal" } }

return popUp.sheet { says(), w = 880, h = 480, title = "我的奖品",
  popUp.prize(-230, 30),
  label { "awardName", text = "赛季奖品", style = "head", font = 36, x = -230, y = -150 },
  node { "rank", x = 190, y = 70, each(places, function(place, number)
    return pill { tostring(number), text = place[1], art = place[2], w = 280, h = 80, font = 40, color = light("sun", .6), off = true }
  end) },
  label { text = "上个赛季你真棒！\n这是你赢来的。", wrap = 400, x = 190, y = -60 } }
