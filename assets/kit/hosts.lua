-- What battles, the tower, the hall of games and their rankings are built from.

-- game_host{"host"}: where a mini-game is shown (app/gameshell/GameHost.h); while it loads, the friends wait by the
-- bar. It fills its parent; with `scale` it is a smaller window on a whole screen of 1280 x 720.
function game_host(t)
  local function waiting(kind, size, x, o)
    return node { pic = friend(kind, size, o), x = x, y = -30, anim = { o.after, "hop" } }
  end
  local isWindow = t.scale ~= nil
  return piece(t, { name = "host", fill = not isWindow, w = 1280, h = 720,
    run = { GameHost = { progressImg = ref "progress/bar/filled" }, Mask = isWindow and {} or nil },
    node { "gameView", fill = true },
    backdrop("meadow", { "loadingView", fill = true, run = { Picture = { covers = true } },
      waiting("strawberry", 190, -230, { mood = "happy", arms = "wave", after = 0 }),
      waiting("orange", 230, 0, { mood = "cheer", arms = "up", after = 0.25 }),
      waiting("blueberry", 190, 230, { mood = "happy", arms = "wave", after = 0.5 }),
      panel { "progress", w = 660, h = 150, y = -230, r = 44, off = true,
        label { "progressInfoTxt", text = "正在加载课程资源…", y = 28 },
        progress { "bar", w = 470, h = 30, x = -44, y = -28 },
        label { "progressTxt", text = "0%", style = "head", font = 32, x = 254, y = -28 } },
      pill { "message", text = "准备好了吗？", w = 820, h = 110, font = 48, y = 200, off = true },
      button { "retryBtn", text = "再试一次", icon = "again", w = 340, h = 116, font = 44, y = -240, color = "leaf",
        off = true } }) })
end

-- rank_row{"row", w = 940, tint = "#FFE9B8", ...}: a child in a ranking (app/account/RankRow.h): place, face, name,
-- city and score from the left. What a page adds (likes, a prize, a button) has the room beyond 680 units.
function rank_row(t)
  local w, h = t.w or 940, 96
  local left = -w / 2
  local sheet = picture(72, 72, rect(0, 0, 72, 72, 28, "white"), { slice = { 30, 30, 30, 30 } })
  local function medal(place, c)
    return node { tostring(place), off = true,
      pic = picture(68, 80, path("M14 0 H32 L38 30 H24z", "coral") .. path("M54 0 H36 L30 30 H44z", "sky")
        .. circle(34, 48, 30, deep(c, .25)) .. circle(34, 46, 29, down(light(c, .45), c), clay { rim = 3 })),
      label { text = tostring(place), style = "button", font = 34, y = -5, edge = { 4, deep(c, .6) } } }
  end
  local function sex(name, c, sign)
    return node { name, off = true,
      pic = picture(30, 30, circle(15, 15, 15, "white") .. circle(15, 15, 13, c) .. stroke(sign, "white", 2.4)) }
  end
  return piece(t, { w = w, h = h, pic = sheet, tint = "cloud", run = { RankRow = { oddColor = t.odd, evenColor = t.even } },
    node { "order", x = left + 62, medal(1, "sun"), medal(2, "#B7C3DE"), medal(3, "wood"),
      node { "4", off = true, pic = picture(56, 56, circle(28, 28, 28, deep("grape", .15))),
        label { "num", text = "4", style = "button", font = 30, edge = false } },
      label { "5", text = "11", style = "head", font = 32 } },
    avatar { "head", size = 76, x = left + 162 },
    node { "sex", x = left + 194, y = -26,
      sex("1", "sky", "M13 13 A4.2 4.2 0 1 0 13.1 13 M16 14 L21 9 M17 9 H21 V13"),
      sex("2", "pink", "M15 8 A4.2 4.2 0 1 0 15.1 8 M15 17 V23 M12 20 H18") },
    label { "name", text = "小朋友", style = "head", font = 30, align = "left", w = 250, h = 40, x = left + 347, y = 17 },
    label { "zone", text = "本地", style = "note", font = 24, align = "left", w = 250, h = 32, x = left + 347, y = -20 },
    node { pic = t.art or "brain", size = 46, x = left + 500 },
    label { "brain", text = "0", style = "head", font = 34, align = "left", w = 140, h = 44, x = left + 602 } },
    "w art odd even")
end
