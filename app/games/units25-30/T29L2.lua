local fleet, puppet, planets = include "fleet", include "puppets", include "planets"
local places = { { 235, -148 }, { 357, -83 }, { 492, -167 } }

local function aiming(up) return { armL = { 0, 0, .2, -up, .4, -up, .5, 0 }, x = { 0, 0, .3, 0, .36, 10, .5, 0 } } end
local function number(name, x, align) return label { name, text = "0", style = "number", font = 60, x = x, y = 4, w = 90, align = align } end
local function robot(place, i)
  local aside = i == 1 and -32 or 0  -- of the next one's head
  return node { "jixiebing" .. i, x = place[1], y = place[2], off = true,
    puppet { "figure", kind = "robot", size = 170, y = 60, faces = -1, clips = { gongji1 = aiming(70), gongji2 = aiming(100),
      siwang = { mood = "sorry", turn = { 0, 0, .5, -85 }, alpha = { 0, 1, .6, 1, 1.1, 0 } },
      beigongji = { armL = { 0, 0, .1, -110, .6, -110, .8, 0 }, armR = { 0, 0, .1, 110, .6, 110, .8, 0 }, head = { 0, 0, .2, 12, .4, -12, .6, 0 } } } },  -- wards it off, unhurt
    panel { "kuang", w = 250, h = 100, x = aside, y = 236 - place[2] - 148 + (i == 2 and 50 or 0), off = true, anim = "pop",
      node { x = -aside, y = -58, pic = picture(40, 26, path("M0 0 H40 L20 26z", "paper")) }, number("Text1", -78, "right"), number("jiajian", 0, "center"), number("Text2", 78, "left") } }
end
local function robot_bullets(place, i)
  return each({ fleet.bolt(70, 20, "coral"), picture(40, 40, circle(20, 20, 20, ball("#FFFFFF", "#FF4FA0"))) }, function(pic, kind)
    return node { ("jixiebing%dzidan%d"):format(i, kind), pic = pic, x = place[1] - 70, y = place[2] + 50 + kind * 12, off = true, run = { Body = {}, T29L2Zidan = {} } }
  end)
end
local function fighter(name, kind)
  return node { name, x = -961, y = -123, off = true, run = { Body = { extent = { 130, 260 } } }, puppet { "figure", kind = kind, size = 200, y = 70,
    clips = { gongjiA = { up = { 0, 0, .3, -.05, .8, 1.6 }, alpha = { 0, 1, .5, 1, .8, 0 } }, gongjiB = { up = { 0, .8, .15, 0 }, armR = { 0, 160, .2, 50, .6, 0 } } } } }
end

local function answer_line(digits)
  return node { "answerLine" .. digits, off = true, label { "Text", text = "", style = "number", font = 76, w = digits * 50, y = 10, align = digits > 1 and "left" or "center" },
    node { "blanks", y = -36, each(digits, function(i) return node { x = (i - (digits + 1) / 2) * 52, pic = picture(44, 9, rect(0, 0, 44, 9, 4, "orange")) } end) } }
end
local charge = picture(34, 11, rect(0, 0, 34, 11, 5, "coral"))
local lightning = picture(839, 90, times(2, function(i)
  return stroke("M6 45 L110 14 L200 72 L320 16 L410 76 L530 20 L630 70 L730 22 L833 45", i == 1 and "sun" or "#FFFFFF", i == 1 and 18 or 7)
end), { pad = 8 })
local moon = picture(1600, 460, path("M0 60 Q800 -40 1600 60 V460 H0z", down("#C9C2EE", "#9A8FD6"))
  .. stroke("M0 66 Q800 -34 1600 66", "#FFFFFF", 9, 'opacity=".3"') .. times(16, function(i)
    local x, y, r = i * 263 % 1560 + 20, 76 + i * 89 % 340, 22 + i * 17 % 40
    return oval(x, y, r, r * .3, "#8378C4", 'opacity=".8"') .. oval(x, y + r * .07, r * .84, r * .22, "#A79CE0")
      .. oval(x, y + 2, r, r * .3, "none", 'stroke="#E9E2FF" stroke-width="2.5" opacity=".5"')
  end) .. rock(220, 110, 100, "#B3A8E4") .. rock(1390, 116, 120, "#B3A8E4") .. rock(1300, 100, 50, "#C4BAEE"))

local base = picture(440, 130, planets.dome(120, 124, 76, "sky") .. planets.dome(232, 124, 48, "pink") .. planets.dome(350, 126, 60, "teal"), { pad = 10 })

local sounds = fleet.sounds("T29L2", { JixiebingZoulu = "Steps", RenwuZoulu = "Steps", XiaoxingJiguang = "Diu", YunyunShandian = "Spray", GuozaiGongji = "Hit", Yanwu = "Jump",
  XiaoxingSiwang = "Sob", YunyunSiwang = "Sob", GuozaiSiwang = "Sob", Baozha = "Burst", JixiebingJiguang = "Beep", Zhuanchang = "Whoosh" })
for _, who in ipairs { "TDSS", "BDSS", "ZZSS" } do
  for i, effect in ipairs { "Hit", "Drum", "Drop", "Clink" } do sounds["T29L2" .. who .. i - 1] = "Effect" .. effect end
end

return lesson {
  theme = "space", intro = "算一算，等于几？按数字！", sounds = sounds,
  fleet.night "giant", node { pic = base, x = -70, y = 4 }, node { pic = moon, y = -260 },
  robot(places[2], 2), robot(places[1], 1), robot(places[3], 3),
  fighter("xiaoxing_spine", "duck"), fighter("yunyun_spine", "rabbit"), fighter("guozai_spine", "orange"),
  each(places, robot_bullets), node { "xiaoxingBulletPreset", pic = fleet.bolt(110, 26, "sun"), x = -380, y = -60, off = true }, node { "bullets", x = 0 },
  node { "yunyunBullet", x = -410, y = -100, off = true, run = fleet.moves { shandian = { scaleY = { 0, .3, .1, 1, .2, -1, .3, 1, .4, -1, .5, 1, .6, -1, .8, .1 } } },
    node { pic = lightning, x = 420 } },
  fleet.blast("baozhaTexiao", 240), node { "effects", x = 0 },
  -- The robot says the sum, and the hero what it makes.
  panel { "huidakuang", w = 230, h = 124, x = -400, y = 138, off = true, node { x = -30, y = -70, pic = picture(40, 26, path("M0 0 H40 L20 26z", "paper")) },
    label { text = "=", style = "number", font = 64, x = -66, y = 6 }, node { x = 34, answer_line(1), answer_line(2) } },
  panel { "shengmingBan", w = 56, h = 372, r = 26, x = -840, y = 50, run = { HealthCells = {} }, node { pic = "red-heart", size = 44, y = 158 },
    node { "cells", x = 0, each(22, function(i) return node { y = i * 14 - 178, node { "full", pic = charge } } end) } },
  panel { "tiban", w = 1240, h = 126, y = -557, color = "#5B4B9A", keypad { "pad", y = 2, run = { NumberPad = {} } } },
  node { "front", run = { ScreenWipe = {} } },
}
