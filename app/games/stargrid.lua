-- stargrid {theme =, intro =, pictures =, ship =, skies = {{5, 4, 3}, ...}}: the ship among its planets. A sky: width, height and
-- the number of its pictures. The ship points up.
local shine = picture(116, 116, circle(58, 58, 58, glow({ "#FFF6B8", .55, .95 }, { "#FFE14A", 1, 0 })))
local arrow = icon_picture("next", 34, "soft")

return function(t)
  local code = game_code()
  local function stars(sky, number)
    local width, height = sky[1], sky[2]
    return node { "theme" .. number, off = true, each(width * height, function(i)
      return node { tostring(i - 1), size = 88, scale = height > 4 and 1 or 1.2, x = ((i - 1) % width - (width - 1) / 2) * (height > 4 and 136 or 150),
        y = 20 - ((i - 1) // width - (height - 1) / 2) * (height > 4 and 92 or 116),
        node { "xingqiu_liang", pic = shine, off = true }, node { "xingqiu", pic = t.pictures[1], anim = "pop" }, focus(80, 80, 40) }
    end) }
  end
  local function legend(sky, number)
    return node { "ti" .. number, off = true, x = -30, each(sky[3], function(i)
      local x = (i - (sky[3] + 1) / 2) * 128
      return { node { "sort" .. i, pic = t.pictures[1], x = x }, node { pic = i < sky[3] and arrow or icon_picture("again", 40, "soft"), x = x + 66 } }
    end) }
  end
  return lesson {
    theme = t.theme, intro = t.intro, friend = "blueberry", fields = { starPictures = t.pictures },
    sounds = { T26L1FadeIn = "EffectPop", [code .. "TimukuangYidong"] = "EffectWhoosh", [code .. "Zhuanchang"] = "EffectWhoosh",
      [code .. "FeichuanZuoyouYidong"] = "EffectCardFly" },
    kids_of(t),
    node { "presetLine", off = true, pic = picture(100, 6, rect(0, 0, 100, 6, 0, "#FFFFFF", 'opacity=".25"')),
      node { "liang", off = true, pic = picture(100, 14, rect(0, 0, 100, 14, 0, "#FFE14A")) } },
    node { "tempLines", x = 0 }, each(t.skies, stars),
    node { "hongqi", off = true, node { pic = "triangular-flag", size = 84, x = 14, y = 26, anim = "sway" } },
    node { "feichuan", off = true, pic = t.ship, run = { Anim = {} } },
    panel { "tiban", w = 620, h = 108, y = -575, each(t.skies, legend) },
    mascot { friend = "blueberry", size = 160, x = -540, y = -260 },
    node { "front", run = { ScreenWipe = {} } },
  }
end
