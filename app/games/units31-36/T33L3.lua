-- A calendar on the castle's wall, between the friend and the guard.
local puppet, castle = include "puppets", include "castle"
local days = { "日", "一", "二", "三", "四", "五", "六" }
-- Who cannot read the weekdays finds them by these colours, on the page and on the buttons.
local tones = { "coral", "orange", "sun", "leaf", "teal", "sky", "grape" }
local function tinted(i, w, h) return picture(w, h, rect(0, 0, w, h, 14, light(tones[i], .5))) end
local dx, dy, top = 84, 49, 88  -- of the cells; the first row's height

local voices = { PrimaryIntroduceT33L3_1 = "找到几号，再往上看，就知道是周几！" }
local function voice(number, text) voices["PrimaryIntroduceT33L3_" .. number] = text end
for i, words in ipairs { "第一个周六", "第二个周三", "第三个周四", "第四个周五" } do voice(i + 1, words .. "是几号？") end
for i, date in ipairs { "十七", "二", "五", "九", "十三", "十五", "十八", "二十四", "二十七" } do voice(i + 6, date .. "号是周几？") end
for i, day in ipairs(days) do voice(i == 1 and 22 or i + 14, "本月有多少个周" .. day .. "？") end

local page = picture(630, 372, rect(0, 4, 630, 368, 30, "#D9CFF5", drop(8, 8, .3)) .. rect(0, 0, 630, 364, 30, "paper")
  .. path("M0 62 V30 Q0 0 30 0 H600 Q630 0 630 30 V62z", down("#FF7E8C", "coral")) .. rect(0, 62, 630, 46, 0, "#FFEFD0")
  .. times(2, function(i) return rect(i * 390 - 279, -12, 18, 42, 9, "#FFE14A", edge("#E88A00", 3)) end)
  .. times(6, function(i) return rect(21 + i * dx - 1, 66, 2, 282, 0, "line") end), { pad = 24 })
local function bar(w, h) return picture(w, h, rect(0, 0, w, h, 16, "#FFE766", 'opacity=".7"')) end
local quiver = { Anim = { clips = { quiver = { scale = { 0, 1, .2, 2, .4, .8, .6, 1.8, .8, .9, 1, 1.6, 1.2, 1, 1.4, 1.35, 1.6, 1, 1.8, 1.15, 2, 1 } } } } }

local calendar = node { "questionPanel", y = 800, run = { QustionPanelT33L3 = {} }, node { "tiban", y = 18, node { pic = page, y = 34 },
  label { text = "2027年", style = "button", font = 38, align = "right", w = 180, h = 56, x = -92, y = 190, edge = { 4, deep("coral", .5) } },
  node { "yue", x = 74, y = 190, label { "Text", text = "1", style = "button", font = 44, align = "right", w = 80, h = 56, x = -42, edge = { 4, deep("coral", .5) } },
    label { text = "月", style = "button", font = 38, x = 24, edge = { 4, deep("coral", .5) } } },
  node { "Heng", each(5, function(i) return node { y = top - (i - 1) * dy - 4, pic = bar(7 * dx, dy - 4), off = true } end) },
  node { "Shu", each(7, function(i) return node { x = (i - 4) * dx, y = 14, pic = bar(dx - 6, 282), off = true } end) },
  each(days, function(_, i) return node { pic = tinted(i, 72, 40), x = (i - 4) * dx, y = 134 } end),
  node { "week", y = 135, each(days, function(day, i) return label { text = day, style = "head", font = 32, x = (i - 4) * dx } end) },
  node { "ban", each(35, function(i)
    return node { "cell", x = ((i - 1) % 7 - 3) * dx, y = top - (i - 1) // 7 * dy - 4, run = quiver, label { "Text", text = "1", style = "head", font = 38, color = "#4593FF" } }
  end) } } }

return lesson {
  theme = "museum", intro = "看日历，回答守卫的问题！", voices = voices,
  sounds = { T33L3GuardWalk = "EffectSteps", T33L3GuoZaiAttack = "EffectJump", T33L3GuardBeAttacked = "EffectHit", T33L3GuardDead = "EffectDrum",
    T33L3GuardAttack = "EffectWhoosh", T33L3GuoZaiBeAttacked = "EffectHit", T33L3AnswerEnter = "EffectTitleIn", T33L3AnswerHide = "EffectCardFly" },
  castle.hall("#E8A85C", 570),
  node { "fighters", y = -120, puppet { "guozai_spine", kind = "orange", size = 240, x = -535 },
    puppet { "shouwei_spine", kind = "guard", size = 240, x = 900, faces = -1 } },
  calendar,  -- who runs across does so behind it
  node { "answerPanel", y = -190, run = { AnswerPanelT33L3 = {} }, each(7, function(i)
    return card { "Button_" .. i, w = 98, h = 96, off = true, node { "day", pic = tinted(i, 72, 66), y = 6 },
      label { "Text", text = "日", style = "number", font = 48, y = 6 },
      label { "count", text = "4", style = "number", font = 56, color = "coral", y = 18, off = true } }
  end) },
  button { "SkipBtn", text = "跳过", icon = "next", w = 190, h = 88, font = 34, color = "white", y = -290, off = true },
}
