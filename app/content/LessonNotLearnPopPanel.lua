-- A lesson that opens later: its picture, and what the parents should know. A child sees that the day is over.
local asleep = node { "tomorrow", y = -164, off = true,
  node { pic = friend("blueberry", 170, { mood = "blink", ground = false }), x = -150, y = 8 },
  node { pic = "zzz", size = 50, x = -76, y = 76 },
  pill { text = "明天见！", w = 300, h = 92, font = 42, color = "cloud", x = 104 },
  node { pic = "crescent-moon", size = 76, x = 292, y = 4 } }

return node { fill = true, run = { LessonNotLearnPopPanel = { gamePictures = include "levelArt".games(104) } }, shade {},
  panel { "bg", w = 860, h = 540, r = 48, anim = "pop",
    panel { w = 236, h = 236, r = 36, x = -272, y = 106, color = "cloud", node { "reviewImage", size = 190, pic = "lion" } },
    node { x = -178, y = 206, pic = picture(64, 64, circle(32, 33, 30, deep("grape", .3)) .. circle(32, 30, 30, "grape") .. icon("lock", 32, 29, 42, "white")) },
    label { "descText", text = "数一数打靶", style = "head", font = 42, x = 136, y = 200 },
    label { "introduceText", text = "今日课程已完成，明天再来看看吧。", font = 28, wrap = 500, align = "left", x = 136, y = 62 },
    asleep,
    button { "orderBtn", text = "开通会员", icon = "heart", w = 320, h = 104, font = 42, color = "orange", y = -182 },
    round_button { "backBtn", icon = "close", size = 88, x = 420, y = 258 } } }
