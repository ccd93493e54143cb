-- A long table in the museum's treasury, with jars that are all alike. A pearl is thrown into one of them.
local guided, pottery = include "guided", include "pottery"
local solid = guided.solid

local clay_tone = "#E89A5A"
local body = solid(210, 220, path("M56 16 H154 L146 44 Q210 70 204 132 Q198 196 150 218 H60 Q12 196 6 132 Q0 70 64 44z", clay_tone),
  oval(105, 17, 56, 15, light(clay_tone, .3)), oval(105, 17, 44, 9, deep(clay_tone, .7)),
  stroke("M16 116 " .. ("l15 -16 l15 16 "):rep(6), "#FFF0C9", 8), stroke("M14 146 Q105 164 196 146", "teal", 12))
local pearl = picture(84, 84, circle(42, 42, 40, ball("#FFFFFF", "#8FE6FF", "#37A6F7")) .. oval(30, 26, 12, 8, "white"))
local rays = picture(260, 260, path(star_path(130, 130, 128, .6, 12), glow({ "#FFFFFF", 0, 1 }, { "#FFE766", .6, .9 }, { "#FFE766", 1, .2 })))

local function jar(number)
  return node { "guanzi" .. number, y = -90, w = 210, h = 220, button = true, off = true,
    node { "guang_spine", pic = rays, off = true, anim = "spin" }, node { "qiu_spine", pic = pearl, off = true },
    node { "qian", pic = body }, pottery.shards { color = clay_tone, clips = { "posui" } }, focus(206, 226, 50) }
end

local table_top = picture(1600, 370, rect(0, 0, 1600, 150, 0, down("#F7B3CB", "#F09ABA")) .. rect(0, 150, 1600, 220, 0, "#E383A8")
  .. times(14, function(i) return path(("M%d 156 q10 110 -12 214 h34 q14 -110 0 -214z"):format(i * 120 - 70), "#D06F96", 'opacity=".55"') end) .. rect(0, 146, 1600, 10, 0, "#FFD873")
  .. times(20, function(i) return path(("M%d 156 h80 l-40 44z"):format(i * 80 - 80), "#FFD873") end))
return guided.lesson {
  theme = "museum", friend = "blueberry", intro = "盯住宝珠，看它藏进哪个罐子！", voices = { T15L4Ask = "宝珠在哪个罐子里？敲开它！" },
  sounds = { T15L4GuanziChuxian = "EffectWhoosh", T15L4QiuFei = "EffectDiu", T15L4GuanziHuanwei = "EffectCardFly", T15L4DasuiWuping = "EffectCrash",
    T15L4QiuFaguang = "EffectGift" },
  guided.hall(pottery.plinth(580, 280)), node { pic = table_top, y = -295 },
  mascot { friend = "blueberry", size = 170, x = -130, y = 156, arms = "point" },
  node { "qiu", pic = pearl, off = true, anim = "pop" },
  node { "guanzis", run = { Containers = { arc = 70 } }, each(4, jar) }, pottery.hammer { "cursor1", scale = .8 },
}
