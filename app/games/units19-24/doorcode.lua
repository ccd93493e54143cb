-- doorcode {title =, art =}: three gates in the rock, one behind the other, with six lamps each, for the lesson and its challenge
local tones = { "coral", "sun", "leaf", "sky", "grape", "pink" }
local function lamp(c, i)
  return node { tostring(i), size = 124, button = true, focus(124, 124, 62),
    pic = picture(124, 124, group(clay { rim = 5, drop = 4 }, circle(62, 62, 60, "stone")) .. circle(62, 62, 48, ball(deep(c, .2), deep(c, .5))), { pad = 10 }),
    node { "Image", off = true, pic = picture(190, 190, circle(95, 95, 94, glow({ "#FFFFFF", .55, 1 }, { light(c, .4), 1, 0 }))
      .. circle(95, 95, 52, ball("#FFFFFF", light(c, .2))) .. path(star_path(95, 97, 30), "#FFFFFF")) } }
end
local roll = dice(22)
local function rock(top, foot)
  return picture(1600, 720, path("M0 0 H1600 V720 H1130 V250 Q1130 120 1000 120 H600 Q470 120 470 250 V720 H0z", down(top, foot))
    .. times(26, function(i)
      local x = roll() * 330 + (i % 2 == 0 and 20 or 1160)
      return rect(x, roll() * 680, 70 + roll() * 40, 44, 18, "#FFFFFF", 'opacity=".16"')
    end) .. stroke("M1130 720 V250 Q1130 120 1000 120 H600 Q470 120 470 250 V720", deep(foot, .25), 26))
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
    node { "Qianjing", pic = rock(look[1], look[2]) } }
end

return function(t)
  return lesson {
    theme = "forest", title = t.title, art = t.art, intro = "记住灯亮的顺序！",
    voices = { PrimaryIntroduceT22L5_1 = "记住灯亮的顺序！", PrimaryIntroduceT22L5_2 = "按刚才的顺序点灯！" },
    sounds = { PrimaryIntroduceT22L5_tips = "EffectBell", PrimaryIntroduceT22L5_opendoor = "EffectLift" },
    node { "TiList", each(looks, door) }, mascot { "visitor", x = -480, y = -220, size = 210 },
  }
end
