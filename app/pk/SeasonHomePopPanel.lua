local function place(number, x, height, c)
  local step = picture(236, height, rect(0, 0, 236, height, 22, down(light(c, .4), c), clay { rim = 5 }))
  return node { "item" .. number, x = x, y = -150 + height, off = true,
    node { pic = step, y = -height / 2, label { text = tostring(number), style = "button", font = 52, edge = { 5, deep(c, .55) } } },
    avatar { "head", size = 116, y = 108 }, label { "name", text = " ", style = "head", font = 30, y = 24 } }
end

return include("popUp").sheet { says "上次比赛的前三名，看看是谁！", w = 860, h = 590, title = "上赛季前三名", fields = { rankItemArr = ref "items" },
  pill { id = "season", text = "S", w = 130, h = 60, font = 34, color = light("sun", .5), x = -330, y = 230 },
  node { "items", place(1, 0, 170, "sun"), place(2, -250, 120, "#B7C3DE"), place(3, 250, 84, "wood") },
  button { "rankBtn", text = "看排行榜", icon = "chart", w = 320, y = -218 } }
