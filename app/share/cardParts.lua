-- What the learning card is made of, on the screen and as a picture; LearningCard fills it by these names.
local card = {}

function card.head(name, size, t)
  local function disc(d, more) return picture(d, d, circle(d / 2, d / 2, d / 2, "white", more), { pad = more and 12 }) end
  return piece(t, node { pic = disc(size + 16, drop(4, 4, .3)), node { size = size, run = { Mask = { image = disc(size) } },
    node { name, pic = friend("strawberry", size, { ground = false }), size = size } } })
end
function card.title(unit_name, font, t)  -- the unit stands in the gap of the sentence
  return piece(t, node { label { "unitTitleLabel", text = " ", style = "head", font = font },
    label { unit_name, text = " ", style = "head", font = font * 1.1, color = "#D9480F", x = font * 1.25 } })
end
function card.figure(name, caption, w)
  return panel { w = w, h = 120, r = 28, color = "cloud", label { name, text = "0", style = "number", font = 48, y = 20 },
    label { text = caption, style = "note", font = 24, y = -30 } }
end
function card.invitation(t)
  return piece(t, panel { "invitation", w = 380, h = 72, r = 36, color = "#FFF0C2", off = true,
    label { text = "我的邀请码", font = 28, x = -84 },
    label { "InviteCode", text = " ", style = "head", font = 36, color = "#B34A00", x = 82 } })
end

function card.sky(w, h)
  local roll = dice(5)
  return picture(w, h, rect(0, 0, w, h, 0, down("#5DB8FF", "#BFE9FF", "#FFF3C4")) .. times(26, function(i)
    return path(star_path(roll() * w, roll() * h * .7, 7 + i % 4 * 3), "#FFFFFF", edge("white", 4) .. ' opacity=".55"')
  end) .. oval(w * .2, h + 40, w * .6, 200, "#8FDC7A") .. oval(w * .85, h + 50, w * .6, 190, "#62C86A"))
end

function card.tall(class)
  return node { pic = card.sky(720, 1558), run = { [class] = {} },
    label { text = "我在脑力小世界", style = "title", font = 72, edge = { 8, "#1B5FA8" }, y = 676 },
    panel { w = 640, h = 1030, r = 48, y = -10 }, card.head("headImage", 160, { y = 505 }),
    label { "nameLabel", text = "小朋友", style = "head", y = 376 }, card.title("currentUnitLabel", 38, { y = 310 }),
    stars { "stars", size = 84, arch = 10, y = 218 }, radar { "Radar", size = 140, y = -30 },
    row { y = -280, gap = 20, card.figure("dayLabel", "学习天数", 180), card.figure("unitsLabel", "学习单元", 180),
      card.figure("brainLabel", "综合学习力", 180) },
    label { "targetLabel", text = " ", font = 28, align = "left", wrap = 560, y = -430 },
    card.invitation { y = -596 }, label { text = "每天学一点，进步看得见", style = "head", font = 30, y = -700 },
    node { pic = friend("orange", 190, { mood = "happy", arms = "up" }), x = -270, y = -660 },
    node { pic = friend("strawberry", 180, { mood = "cheer", arms = "wave" }), x = 270, y = -664 } }
end

function card.buttons(friend_name, moments_name, t)
  return piece(t, row { gap = 32, button { friend_name, text = "分享给好友", w = 280, color = "leaf" },
    button { moments_name, text = "分享到朋友圈", w = 300, color = "sky" } })
end

return card
