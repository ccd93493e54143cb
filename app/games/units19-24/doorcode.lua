-- doorcode {title =, art =}: three gates in the rock, one behind the other, with six lamps each, for the lesson and its challenge
local tones = { "coral", "sun", "leaf", "sky", "grape", "pink" }
local function lamp(c, i)
  return node { tostring(i), size = 124, button = true, focus(124, 124, 62),
    pic = picture(124, 124, group(clay { rim = 5, drop = 4 }, circle(62, 62, 60, "stone")) .. circle(62, 62, 48, ball(deep(c, .2), deep(c, .5))), { pad = 10 }),
    node { "Image", off = true, pic = picture(190, 190, circle(95, 95, 94, glow({ "#FFFFFF", .55, 1 }, { light(c, .4), 1, 0 }))
      .. circle(95, 95, 52, ball("#FFFFFF", light(c, .2))) .. path(star_path(95, 97, 30), "#FFFFFF")) } }
end
local roll = dice(22)
local function banner(x, y, c)
  return rect(x - 62, y - 8, 124, 12, 6, across("#C98A52", "#8A5636")) .. circle(x - 62, y - 2, 9, "#FFD34F") .. circle(x + 62, y - 2, 9, "#FFD34F")
    .. path(("M%g %g h96 v170 l-48 -34 l-48 34z"):format(x - 48, y + 4), across(light(c, .25), c, deep(c, .08), c, deep(c, .16)))
    .. path(("M%g %g h76 v136 l-38 -26 l-38 26z"):format(x - 38, y + 12), "none", edge(light(c, .6), 3)) .. path(star_path(x, y + 74, 28), "#FFE38A", edge("#FFE38A", 5))
end
local function ivy(x, seed)  -- hangs from above
  local leaves = dice(seed)
  return stroke(("M%g -130 q14 60 0 120 q14 90 -6 170 t8 130"):format(x), "#3E8F4C", 6) .. times(20, function(i)
    return oval(x + leaves() * 50 - 22, i * 21 - 134, 19, 13, i % 2 == 0 and "#5DB955" or "#7CCB72") end)
end
local function rock(top, foot)  -- up to a tablet's edge
  return picture(1600, 840, move(0, 120, path("M0 -120 H1600 V720 H1130 V250 Q1130 120 1000 120 H600 Q470 120 470 250 V720 H0z", down(top, foot))
    .. times(26, function(i)
      local x = roll() * 330 + (i % 2 == 0 and 20 or 1160)
      return rect(x, roll() * 680, 70 + roll() * 40, 44, 18, "#FFFFFF", 'opacity=".16"')
    end) .. banner(310, 190, "#5F8FE0") .. banner(1290, 190, "#5F8FE0") .. ivy(176, 5) .. ivy(1424, 9) .. ivy(1180, 3)
    .. path("M0 670 H470 V720 H0z M1130 670 H1600 V720 H1130z", down("#B4E39A", "#90D182"))  -- the lawn at its foot
    .. bush(192, 716, 130, "#6CC25A") .. bush(1230, 716, 120, "#6CC25A") .. bush(1380, 724, 180, "#4FAE57")
      .. stroke("M1130 720 V250 Q1130 120 1000 120 H600 Q470 120 470 250 V720", deep(foot, .25), 26)))
end
local function leaf(top, foot)
  return picture(680, 620, rect(0, 0, 680, 620, 0, down(top, foot))
    .. times(6, function(i) return rect(i * 97, 0, 5, 620, 2, deep(foot, .3)) end)
    .. group(clay { rim = 6, drop = 6 }, rect(80, 110, 520, 440, 40, "#4A3A86")) .. rect(120, 140, 440, 30, 15, "ink"))
end
local bolt = picture(64, 64, group(clay { rim = 3 }, rect(26, 0, 12, 64, 6, "sun"), rect(0, 26, 64, 12, 6, "sun"), circle(32, 32, 16, "orange")))
local looks = { { "#B9AEDD", "#8C80B4", "#E3AE72", "#B9773F" }, { "#9FDDB4", "#5FAE8A", "#B7C8EE", "#7F93C8" },
  { "#F7C59A", "#D98F62", "#FFE08A", "#E8AE3A" } }
local function door(look, n)
  return node { "ti" .. n, off = n > 1,
    node { "Content", y = -56, node { pic = leaf(look[3], look[4]) },
      node { "bolt", pic = bolt, y = 240, run = { Anim = { clips = { kai = { turn = { 0, 0, .8, 360 } } } } } },
      node { "progress", pic = picture(432, 22, rect(0, 0, 432, 22, 11, "sun")), y = 155 },
      grid { "nodes", columns = 3, gap = 34, y = -30, each(tones, lamp) },
      node { "liang", off = true, y = -20, node { pic = picture(520, 440, rect(0, 0, 520, 440, 40, "none", edge("sun", 8)), { pad = 6 }) },
        row { "typed", gap = 10, y = -186, each(12, function() return node { pic = picture(24, 24, circle(12, 12, 11, "#FFFFFF")) } end) } } },
    node { "Qianjing", node { y = 60, pic = rock(look[1], look[2]) } } }
end

return function(t)
  return lesson {
    theme = "forest", title = t.title, art = t.art, intro = "看好哪盏灯先亮！",
    voices = { PrimaryIntroduceT22L5_1 = "看好哪盏灯先亮！", PrimaryIntroduceT22L5_2 = "刚才哪盏灯先亮，就先点哪盏！" },
    sounds = { PrimaryIntroduceT22L5_tips = "EffectBell", PrimaryIntroduceT22L5_opendoor = "EffectLift" },
    node { "TiList", each(looks, door) }, mascot { "visitor", x = -480, y = -220, size = 210 },
  }
end
