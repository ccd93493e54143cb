-- A friend's room in the morning, at noon and in the evening, beside a cupboard with a bottle for each.
local props = include "props"

local function hills(c) return path("M0 190 Q70 150 150 196 Q230 160 300 186 V260 H0z", c) end
local skies = {  -- 300 x 260, in the window and on the label
  zao = rect(0, 0, 300, 260, 0, down("#FFC9D6", "#FFE9B0")) .. path(star_path(150, 180, 110, .66, 14), "#FFD65C")
    .. circle(150, 180, 62, "#FF7A45") .. hills("#8FD977") .. art("rooster", 244, 190, 100),
  zhong = rect(0, 0, 300, 260, 0, down("#4FB4FF", "#C9EEFF")) .. art("sun", 150, 84, 150) .. hills("#6FCB62"),
  wan = rect(0, 0, 300, 260, 0, down("#27357F", "#5470C8")) .. art("crescent-moon", 150, 96, 130) .. art("star", 50, 60, 36)
    .. art("star", 250, 110, 30) .. hills("#364E9C"),
}
local function sky(time, x, y, scale)
  return '<clipPath id="pane"><rect width="300" height="260" rx="26"/></clipPath>'
    .. move(x, y, zoom(scale, group('clip-path="url(#pane)"', skies[time])))
end

local function table_with(x, y, ...)
  return node { x = x, y = y, pic = picture(420, 240, group(clay { rim = 5, drop = 4 }, stroke("M50 30 V230 M370 30 V230", "wood", 20),
    rect(0, 0, 420, 130, 16, "#FF9AA8")), { pad = 14 }), each({ ... }, function(food, i)
    return node { pic = food, size = 92, x = (i - 1.5) * 320, y = 156 }
  end) }
end
local bed = node { x = -300, y = -190, pic = picture(520, 150, group(clay { rim = 6, drop = 4 }, rect(0, 0, 520, 110, 30, "#8FA8F5"),
  rect(0, 0, 520, 30, 15, "white"), rect(-14, 20, 30, 130, 12, "wood"), rect(504, 20, 30, 130, 12, "wood"))
  .. times(5, function(i) return path(star_path(i * 90 - 10, 68, 16), "#FFE27A") end), { pad = 24 }) }

local times_of_day = {
  { "zao", "早上", wall = "#FFF0D6", window = 50, mouth = { 0, 47 }, things = table_with(0, -130, "glass-of-milk", "bread") },
  { "zhong", "中午", wall = "#FFF9E0", window = 50, mouth = { -3, -10 }, things = table_with(0, -186, "cooked-rice", "pot-of-food") },
  { "wan", "晚上", wall = "#C9C4F0", window = 540, mouth = { -253, -40 }, things = bed },
}
local function room(t)
  local time = t[1]
  return node { time, off = true,
    node { x = -170, pic = picture(920, 650, group(clay { rim = 7, drop = 8 }, rect(0, 0, 920, 650, 40, "white"))
      .. rect(16, 16, 888, 614, 28, t.wall) .. path("M16 520 H904 V602 Q904 630 876 630 H44 Q16 630 16 602z", "#E9B57C")
      .. group(drop(4, 4), rect(t.window - 12, 46, 354, 310, 34, "white")) .. sky(time, t.window, 58, 1.1), { pad = 24 }) },
    pill { text = t[2], w = 170, h = 70, font = 42, x = t.window - 465, y = -50 },
    mascot { friend = "pear", size = 280, x = t.mouth[1], y = t.mouth[2] + 30 }, t.things }
end
local function bottle(t, i)
  local glass = group(clay { rim = 5, dark = .25, drop = 3 }, rect(10, 30, 140, 156, 26, "white"), rect(34, 4, 92, 32, 10, "teal"))
  return node { t[1] .. "Daan", x = 480, y = (2 - i) * 217, size = 190, button = true, off = true, focus(180, 186, 26),
    node { pic = picture(160, 190, glass .. sky(t[1], 23, 42, .38), { pad = 10 }) },
    label { text = t[2], style = "head", font = 32, y = -66 } }
end

local function wall(c, floor) return node { pic = props.room(c, floor) } end
return props.on(props.surgery(), lesson {
  theme = "classroom", intro = "现在该吃哪一瓶药？", friend = "blueberry",
  sounds = { T7L4MoBG = "EffectMeadow", T7L4MiddBG = "EffectForest", T7L4NightBG = "EffectPond", T7L4BigPicEnter = "EffectWhoosh",
    T7L4ChoiceItem = "EffectPop", T7L4AllQuit = "EffectDiu", T7L4ChoiceItemDisappear = "EffectCardFly" },
  node { "bgs", run = { Backgrounds = {} }, wall("#CDF1E8", "#A9D4F2"), wall("#FFDDE6", "#F5C9A0"), wall("#D6E6FF", "#B9E3C9") },
  node { x = 24, y = -54, scale = .85, each(times_of_day, room),
    node { "daankuang", x = 480, pic = props.shelves("teal"), off = true, anim = "fade" },
    node { "answers", each(times_of_day, bottle) },
    each({ "yaoZaoshang", "yaoZhongwu", "yaoWanshang" }, function(name) return node { name, pic = "pill", size = 84, off = true } end) },
})
