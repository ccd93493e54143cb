-- A friend's room in the morning, at noon and in the evening, beside a cupboard with a bottle for each.
local props = include "props"

local function hills(c) return path("M0 190 Q70 150 150 196 Q230 160 300 186 V260 H0z", c) end
local skies = {  -- 300 x 260, in the window and on the label
  zao = rect(0, 0, 300, 260, 0, down("#FFC9D6", "#FFE9B0")) .. path(star_path(150, 180, 110, .66, 14), "#FFD65C")
    .. circle(150, 180, 62, "#FF7A45") .. hills("#8FD977") .. art("rooster", 56, 186, 100, { flip = true }),
  zhong = rect(0, 0, 300, 260, 0, down("#4FB4FF", "#C9EEFF")) .. art("sun", 150, 84, 150) .. hills("#6FCB62"),
  wan = rect(0, 0, 300, 260, 0, down("#27357F", "#5470C8")) .. art("crescent-moon", 150, 96, 130) .. art("star", 50, 60, 36)
    .. art("star", 250, 110, 30) .. hills("#364E9C"),
}
local function sky(time, x, y, scale)
  return '<clipPath id="pane"><rect width="300" height="260" rx="26"/></clipPath>'
    .. move(x, y, zoom(scale, group('clip-path="url(#pane)"', skies[time])))
end

local function table_with(x, y, ...)
  return node { x = x, y = y, pic = picture(490, 240, group(clay { rim = 5, drop = 4 }, stroke("M50 30 V230 M440 30 V230", "wood", 20),
    rect(0, 0, 490, 130, 16, "#FF9AA8")), { pad = 14 }), each({ ... }, function(food, i)
    return node { pic = food, size = 78, x = i * 74 + 73, y = 150 }
  end) }
end
local bed = node { x = -300, y = -190, pic = picture(520, 150, group(clay { rim = 6, drop = 4 }, rect(0, 0, 520, 110, 30, "#8FA8F5"),
  rect(0, 0, 520, 30, 15, "white"), rect(-14, 20, 30, 130, 12, "wood"), rect(504, 20, 30, 130, 12, "wood"))
  .. times(5, function(i) return path(star_path(i * 90 - 10, 68, 16), "#FFE27A") end), { pad = 24 }) }

local times_of_day = {
  { "zao", "早上", wall = "#FFE2B8", rug = "teal", lamp = "sun", window = 50, mouth = { 0, 47 }, mother = -184, things = table_with(-35, -130, "glass-of-milk", "bread") },
  { "zhong", "中午", wall = "#D3EFD0", rug = "orange", lamp = "coral", window = 50, mouth = { -3, -10 }, mother = -184, things = table_with(-35, -186, "cooked-rice", "pot-of-food") },
  { "wan", "晚上", wall = "#B9B2EA", rug = "pink", window = 540, mouth = { -253, -40 }, mother = -470, things = bed },
}

-- The room behind the card's edge: papered, with a board along the floor, and a rug
local function furnished(t)
  local far = t.window < 300 and 806 or 250  -- beside the window
  return '<clipPath id="room"><rect x="16" y="16" width="888" height="614" rx="28"/></clipPath>'
    .. group('clip-path="url(#room)"', rect(0, 0, 920, 520, 0, down(light(t.wall, .4), t.wall)),
      times(10, function(i) return rect(i * 96 - 66, 0, 40, 520, 0, deep(t.wall, .1), 'opacity=".3"') end),
      rect(0, 440, 920, 80, 0, deep(t.wall, .12)), rect(0, 434, 920, 9, 0, "#FFFFFF", 'opacity=".9"'),
      times(7, function(i) return rect(i * 134 - 118, 456, 118, 46, 8, "#FFFFFF", 'opacity=".35"') end),
      rect(0, 512, 920, 130, 0, down("#EDBE88", "#D99A63")), rect(0, 508, 920, 12, 0, "#FFFFFF"),
      times(9, function(i) return path(("M%g 520 h4 L%g 640 h-8z"):format(460 + (i - 5) * 110, 460 + (i - 5) * 150), "#A8683C", 'opacity=".25"') end),
      rug(t.window < 300 and 594 or 330, 586, 250, t.rug), landscape(far, 150, 124, 96, "#E0A566"),
      t.lamp and lamp(628, 96, t.lamp) or "", potted(t.window < 300 and 92 or 840, 540, 130, "coral"))
end
local apron = group(clay { rim = 4, dark = .2 }, path("M62 172 Q120 192 178 172 Q178 208 150 222 H90 Q62 208 62 172z", "#FF9AB8"), rect(100, 194, 40, 20, 8, "white"))
  .. art("ribbon", 172, 66, 58)
local function room(t)
  local time = t[1]
  return node { time, off = true,
    node { x = -170, pic = picture(920, 650, group(clay { rim = 7, drop = 8 }, rect(0, 0, 920, 650, 40, "white"))
      .. furnished(t)
      .. group(drop(4, 4), rect(t.window - 12, 46, 354, 310, 34, "white")) .. sky(time, t.window, 58, 1.1), { pad = 24 }) },
    pill { text = t[2], w = 170, h = 70, font = 42, x = t.window - 465, y = -50 },
    props.dressed(mascot { friend = "pear", size = 290, x = t.mother, y = t.mouth[2] + 50, by_itself = false, arms = "point" }, apron),
    mascot { friend = "pear", size = 210, x = t.mouth[1], y = t.mouth[2] + 22 }, t.things }
end
local function bottle(t, i)
  local glass = group(clay { rim = 5, dark = .25, drop = 3 }, rect(10, 30, 140, 156, 26, "white"), rect(34, 4, 92, 32, 10, "teal"))
  return node { t[1] .. "Daan", x = 480, y = (2 - i) * 217, size = 190, button = true, off = true, focus(180, 186, 26),
    node { pic = picture(160, 190, glass .. sky(t[1], 23, 42, .38), { pad = 10 }) },
    label { text = t[2], style = "head", font = 32, y = -66 } }
end

local function wall(c, floor) return node { pic = props.room(c, floor) } end
return props.on(props.surgery(), lesson {
  theme = "classroom", intro = "妈妈来喂药啦，现在该拿哪一瓶？", friend = "blueberry",
  voices = { T7L4OnlyFromParents = "药要大人给，才能吃！" }, sounds = { T7L4MoBG = "EffectMeadow", T7L4MiddBG = "EffectForest", T7L4NightBG = "EffectPond", T7L4BigPicEnter = "EffectWhoosh",
    T7L4ChoiceItem = "EffectPop", T7L4AllQuit = "EffectDiu", T7L4ChoiceItemDisappear = "EffectCardFly" },
  node { "bgs", run = { Backgrounds = {} }, wall("#CDF1E8", "#A9D4F2"), wall("#FFDDE6", "#F5C9A0"), wall("#D6E6FF", "#B9E3C9") },
  node { x = 24, y = -54, scale = .85, each(times_of_day, room),
    node { "daankuang", x = 480, pic = props.shelves("teal"), off = true, anim = "fade" },
    node { "answers", each(times_of_day, bottle) },
    each({ "yaoZaoshang", "yaoZhongwu", "yaoWanshang" }, function(name) return node { name, pic = "pill", size = 84, off = true } end) },
})
