-- A lesson that opens later: its picture, and what the parents should know.
return node { fill = true, run = { LessonNotLearnPopPanel = { gamePictures = include "levelArt".games(104) } }, shade {},
  panel { "bg", w = 820, h = 500, r = 48, anim = "pop",
    node { "lesson",
      panel { w = 236, h = 236, r = 36, x = -254, y = 76, color = "cloud", node { "reviewImage", size = 190, pic = "lion" } },
      node { x = -160, y = 176, pic = picture(64, 64, circle(32, 33, 30, deep("grape", .3)) .. circle(32, 30, 30, "grape") .. icon("lock", 32, 29, 42, "white")) },
      label { "descText", text = "数一数打靶", style = "head", font = 40, x = 134, y = 172 },
      label { "introduceText", text = "今日课程已完成，明天再来看看吧。", font = 28, wrap = 480, align = "left", x = 134, y = 34 } },
    button { "orderBtn", text = "开通会员", icon = "heart", w = 320, h = 104, font = 42, color = "orange", y = -168 },
    round_button { "backBtn", icon = "close", size = 88, x = 402, y = 240 } } }
