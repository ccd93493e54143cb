-- A unit before the child plays it: its five games, how well it did so far, and what it will win.
local units, art = dofile("assets/tables/units.lua"), include "levelArt"

local function game(n)
  return panel { "game" .. n, w = 164, h = 244, r = 34, anim = { n * .08, "pop" },
    panel { w = 132, h = 122, r = 24, y = 44, color = "cloud" },
    node { "picture", size = 104, y = 46, pic = "lion" },
    node { x = -56, y = 102, pic = picture(46, 46, circle(23, 24, 22, "#B85C00") .. circle(23, 21, 21, down("#FFB45E", "orange"))),
      label { text = tostring(n), style = "button", font = 28 } },
    label { "name", text = "数一数打靶", style = "head", font = 25, y = -56, wrap = 160 },
    node { "done", off = true, x = 56, y = 102, pic = picture(46, 46, circle(23, 23, 22, "leaf") .. icon("check", 23, 23, 34, "white", 8)) } }
end
local function prize(name, x, ...)
  return node { name, x = x, { ... }, label { "name", text = "勋章", style = "note", font = 24, y = -62 } }
end

return backdrop("meadow", {
  says "按绿色的按钮，开始吧！",
  run = { DayTaskPanel = { gamePictures = art.games(104), giftPictures = art.gifts(92) } },
  round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64 },
  ribbon { "introduceTitle", id = "introduceTitleTxt", text = "第1单元  欢乐动物园", w = 600, y = 294 },
  panel { "radar", w = 370, h = 556, x = -431, y = -56,
    label { "dayTaskIntroduceTxt", text = units[1][2], style = "head", font = 27, wrap = 330, y = 214 },
    radar { "scores", size = 100, x = 4, y = -44 },
    node { "questionImg", y = -44, pic = picture(96, 96, circle(48, 48, 46, "white", 'opacity=".9"')),
      label { text = "?", style = "number", font = 62, color = "grape" } } },
  row { "games", x = 190, y = 82, gap = 8, each(5, game) },
  panel { "prizes", w = 392, h = 214, x = -40, y = -226, r = 40, color = "#FFF3CC",
    label { "prizesText", text = "学完就能得到", style = "head", font = 28, y = 80 }, prize("medal", -88, node { y = 6, pic = include "medal"(100, nil, "coral") },
      node { "picture", size = 44, y = -5, pic = "elephant" }), prize("gift", 96, node { "picture", size = 92, y = 6, pic = "lion" }) },
  node { pic = friend("strawberry", 160, { mood = "cheer", arms = "up" }), x = 238, y = -240, anim = "hop" },
  button { "startBtn", text = "开始", icon = "play", w = 244, h = 120, font = 50, color = "leaf", x = 470, y = -226, anim = "pulse" },
})
