
local tick = picture(76, 76, circle(38, 38, 36, "white", drop(3, 3, .3)) .. circle(38, 38, 31, "leaf") .. icon("check", 38, 38, 46, "white"))

local function day(number, x, y, w, h)
  local size = h > 200 and 170 or 84
  return panel { "awardpnl" .. number, w = w, h = h, r = 30, x = x, y = y, color = h > 200 and light("pink", .75) or "cloud",
    panel { "next", w = w, h = h, r = 30, color = light("sun", .35), off = true },
    label { text = "第" .. number .. "天", style = "head", font = 28, y = h / 2 - 30 },
    node { "pic", pic = coin { size = size }.pic, size = size, y = 2 },
    label { "des", text = " ", style = "head", font = 28, y = 32 - h / 2 },
    node { "mask", off = true, x = w / 2 - 28, y = h / 2 - 30, pic = icon_picture("lock", 30, "soft") },
    node { "got", pic = tick, x = w / 2 - 44, y = 0, off = true, anim = "pop" } }
end

return node { fill = true, run = { SignPanel = {} }, shade {},
  panel { "signin", w = 960, h = 600, r = 48, y = -26, anim = "pop",
    plate { text = "七天签到", w = 400, y = 300 },
    each(6, function(i) return day(i, -342 + (i - 1) % 3 * 216, 142 - (i - 1) // 3 * 198, 200, 184) end),
    day(7, 324, 43, 236, 382),
    node { "getBtn", w = 340, h = 92, y = -226, button = true, focus(340, 92, 40), node { "looks",
      button { "open", text = "签到", icon = "check", w = 340, h = 92, color = "leaf", button = false, anim = "pulse",
        says("点一下绿色的按钮，领今天的礼物吧！") },
      pill { "signed", text = "明天再来哦", w = 340, h = 92, font = 36, color = "cloud", off = true,
        says("今天的礼物领到啦，明天再来哦！") } } },
    round_button { "closeBtn", icon = "close", size = 88, x = 468, y = 288 } } }
