-- A pasture seen from above. Each animal is drawn facing down, with an arrow on its back.
local function both(draw) return draw(-1) .. draw(1) end
local function ears(c, rx, ry, out, y, tilt)
  return both(function(s) return turn(s * tilt, 43 + s * out, y, oval(43 + s * out, y, rx, ry, c)) end)
end
local function snout(c, rx)
  return oval(43, 72, rx, 8, c) .. both(function(s) return circle(43 + s * rx * .4, 73, 1.7, deep(c, .5)) end)
end
local function horns(c, d) return both(function(s) return stroke(("M%d 48 "):format(43 + s * 10) .. d(s), c, 4) end) end

local animals = {  -- name, coat, what lies behind the head, what lies on it, its call
  { "Rabbit", "#FFFFFF", ears("#FFFFFF", 7, 17, 21, 45, 38) .. ears("#FFB3CC", 3, 11, 21, 45, 38), oval(43, 72, 4, 3, "pink"), "EffectJump" },
  { "Dinosaur", "#35B9A0", path("M35 14 L43 0 L51 14z", "#35B9A0"),
    snout("#8FE3C8", 13) .. path("M38 50 L43 39 L48 50z", "sun"), "EffectLift" },
  { "Cow", "#FFFDF8", oval(27, 26, 7, 9, "soft") .. oval(59, 36, 6, 7, "soft") .. ears("soft", 9, 5, 23, 56, 10),
    snout("#FFB9C4", 14) .. horns("#F2C14E", function(s) return ("q%d -1 %d -9"):format(s * 8, s * 8) end), "EffectHorn" },
  { "Pig", "#FFAFC4", ears("#F98AA9", 7, 10, 18, 48, 35), snout("#F77F9F", 10), "EffectGiggle" },
  { "Sheep", "#FFF6E2", times(9, function(i) return circle(43 + 21 * math.cos(i * .7), 31 + 20 * math.sin(i * .7), 8, "#FFF6E2") end)
    .. ears("#B9956F", 9, 5, 22, 58, 25), oval(43, 71, 9, 7, "#E4C7A4") .. circle(43, 46, 8, "#FFFFFF"), "EffectSob" },
  { "Horse", "#C98249", ears("#C98249", 5, 10, 15, 44, 25), snout("#F0CFA6", 11) .. oval(43, 47, 6, 10, "#6B3F2A"), "EffectSteps" },
  { "Chicken", "#FFF1D0", ears("#FFC98A", 8, 16, 24, 32, -12),
    path("M37 70 H49 L43 84z", "orange") .. oval(43, 48, 5, 10, "coral"), "EffectBeep" },
  { "Duck", "#FFDB45", ears("#FFC21F", 8, 16, 24, 32, -12), oval(43, 76, 12, 8, "orange"), "EffectSplash" },
  { "Fawn", "#E8A55C", ears("#E8A55C", 10, 5, 23, 55, -20), oval(43, 72, 8, 7, "#FFF1D9") .. oval(43, 75, 3.5, 2.5, "ink")
    .. horns("#8A5A36", function(s) return ("l%d -12 m%d 6 l%d 0"):format(s * 10, -s * 5, s * 9) end), "EffectClink" },
}

local function drawn(animal, walks, is_boss)
  local coat, stride, size = animal[2], walks and 6 or 0, is_boss and 2 or 1
  local legs = both(function(s)
    return oval(43 + s * 21, 17 + s * stride, 6, 8, deep(coat, .25)) .. oval(43 + s * 22, 43 - s * stride, 6, 8, deep(coat, .25))
  end)
  local body = group(clay { rim = 3, drop = 1.5, dark = .3, dim = .45 }, legs, circle(43, 8, 5, coat), oval(43, 31, 23, 24, coat), animal[3])
  local head = group(clay { rim = 3, drop = 1.5, dark = .3, dim = .4 }, oval(43, 61, 19, 18, coat))
  local eyes = both(function(s) return circle(43 + s * 9, 61, 3.4, "ink") .. circle(42 + s * 9, 60, 1.1, "white") end)
  local arrow = path("M39 15 H47 V24 H54 L43 36 L32 24 H39z", is_boss and "coral" or "grape", edge("white", 2))
  return picture(86 * size, 86 * size, zoom(size, body, arrow, head, animal[4], eyes), { pad = 4, detail = is_boss and .52 or .8 })
end
local templates, sounds = {}, { T604L3Bgm = "BGMGame1", T604L3Warning = "EffectError2", T604L3Boom = "EffectBell",
  T604L3Pass = "EffectFinishLevel", T604L3Lose = "EffectPKLose" }
for _, animal in ipairs(animals) do
  sounds["T604L3" .. animal[1]] = animal[5]
  for _, is_boss in ipairs { false, true } do
    local name = animal[1] .. (is_boss and "Boss" or "")
    templates[#templates + 1] = node { name, pic = drawn(animal, false, is_boss),
      run = { AnimalT604L3 = { goName = name, speed = 12, moveSprite = drawn(animal, true, is_boss) } } }
  end
end

local function tuft(x, y) return stroke(("M%d %d l-5 -9 m5 9 v-12 m0 12 l5 -9"):format(x, y), "#6FBF55", 3.4) end
local grass = { picture(86, 86, rect(0, 0, 86, 86, 0, "#A5DE7E") .. tuft(20, 26) .. tuft(66, 72)),
  picture(86, 86, rect(0, 0, 86, 86, 0, "#92D36E") .. tuft(62, 24) .. times(5, function(i) return turn(i * 72, 20, 66, circle(20, 61, 3.2, "#FFFFFF")) end) .. circle(20, 66, 3, "sun")) }
local roll = dice(604)
local pasture = picture(1600, 720, lawn("#6FC465", 4) .. times(70, function(i)
    local x, y = roll() * 1600, roll() * 520
    if i % 4 > 0 then return stroke(("M%.0f %.0f l-4 -10 m8 10 l3 -11"):format(x, y * 1.38), "#55A953", 3) end
    return art(i % 8 == 0 and "blossom" or "tulip", x, y, 34)
  end) .. oval(150, 640, 190, 110, "#8FD8F2", edge("#E9DDA6", 14)) .. stroke("M60 620 q14 -8 28 0 M150 660 q14 -8 28 0 M190 600 q14 -8 28 0", "white", 5, 'opacity=".6"'), { detail = .7 })
local function face(word, c)
  return picture(112, 112, group(clay { rim = 6, drop = 5 }, circle(56, 56, 55, c))
    .. art(word, 56, 54, 80, c == "line" and { flat = "stone" } or nil), { pad = 14 })
end
local function power(name, word, t)
  return node(piece(t, { name, pic = face(word, "line"), run = { Touch = {} },
    node { "Time", label { "Text", text = "15", style = "button", font = 46 } } }))
end

return include "indiegame" {
  levels = 30, color = "leaf", pass = { "T604L3Pass", "T604L3NpcPass" }, lose = { "T604L3Lose", "T604L3NpcLose" },
  theme = "farm", title = "动物快快跑", art = "ewe", remote = { ["点动物，它就往前跑。铃铛亮了，拖到草地上！"] = "点动物，它就往前跑。铃铛亮了，放到草地上！" }, intro = "点一点，让动物都跑出去！", sounds = sounds,
  voices = { T604L3NpcGuide = "点动物，它就往前跑。铃铛亮了，拖到草地上！",
    T604L3NpcPass = "动物都跑出去啦！", T604L3NpcLose = "时间到了，再试一次吧！" },
  templates = { templates,
    node { "Dizz", pic = "dizzy", size = 100, run = { RecycleGo = { goName = "Dizz" } } },
    node { "ExplodeEffect", pic = "musical-notes", size = 130, run = { RecycleGo = { goName = "ExplodeEffect" }, Anim = {} } } },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT604L3 = { levelText = ref "UI/Level/Text", timeValueText = ref "UI/Time/Text", scoreText = ref "UI/Score/Text",
      mapGrid = ref "MapGrid", animalsGroup = ref "Animals", rotateBtn = ref "RotateBtn", explodeBtn = ref "ExplodeBtn",
      explodeIcon = ref "ExplodeIcon", mapItemBgList = grass,
      rotateEnableSprite = face("cyclone", "sun"), explodeEnableSprite = face("bell", "sun") } },
    node { pic = pasture, fill = true, run = { Picture = { covers = true } } },
    node { "Map", x = -60, y = -50, panel { "Fence", w = 620, h = 450, r = 14, color = "#F4E3B2", y = -2 },
      node { "MapGrid", each(91, function()
        return node { "MapItem", pic = grass[1], run = { MapItemT604L3 = {}, Button = {} }, focus(72, 72, 10) }
      end) },
      node { "Animals" } },
    node { "UI", fill = true,
      pill { "Level", art = "world-map", text = "1", w = 160, at = "top", x = -280, y = -50 },
      pill { "Time", art = "alarm-clock", text = "70", w = 180, font = 34, at = "top", x = -60, y = -50 },
      pill { "Score", art = "glowing-star", text = "0", w = 180, at = "top", x = 170, y = -50 },
      power("RotateBtn", "cyclone", { x = 572, y = 20, off = true }), power("ExplodeBtn", "bell", { x = 572, y = -250 }),
      node { "ExplodeIcon", pic = "bell", size = 96, off = true } } },
}
