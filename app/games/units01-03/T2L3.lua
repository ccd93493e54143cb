-- A balance compares two fruits, which also lie on plates beside it to be chosen.
local subjects = { { "red-apple", "pineapple" }, { "watermelon", "strawberry" }, { "melon", "banana" } }
local sizes = { ["red-apple"] = 100, pineapple = 190, watermelon = 180, strawberry = 66, melon = 170, banana = 124 }

local pillar = picture(300, 520, group(clay { rim = 8, drop = 10 },
  path("M28 516 Q34 452 150 446 Q266 452 272 516z", down("#7AD0FF", "sky")),
  rect(134, 20, 32, 440, 14, across("#FFE27A", "#FFB52E"))), { pad = 24 })
local beam = picture(560, 84, group(clay { rim = 6, drop = 7 },
  path("M20 34 Q280 -6 540 34 Q552 44 540 54 Q280 34 20 54 Q8 44 20 34z", down("#FFE27A", "#FFB52E")))
  .. circle(280, 30, 25, "coral", edge("#FFFFFF", 6)), { pad = 20 })
local pan = picture(250, 260, stroke("M125 6 L18 204 M125 6 L232 204", "#B08CF0", 6)
  .. group(clay { rim = 7, drop = 8 }, path("M4 200 H246 Q236 254 125 254 Q14 254 4 200z", down("#FF9DB0", "coral")))
  .. circle(125, 8, 9, "#8A5CF0"), { pad = 20 })
local function hanging(i, art, shown)
  return node { "pan_" .. i, x = i == 1 and -236 or 236, node { pic = pan, y = -124 },
    node { "fruit", pic = art, size = sizes[art], y = -198 + .42 * sizes[art], touch = 120, off = not shown or nil } }
end

local plate = picture(214, 214, circle(107, 113, 105, deep("teal", .3), drop(8, 8, .3))
  .. circle(107, 107, 106, down("#FFFFFF", "#E9E2FA"))
  .. circle(107, 107, 92, "none", edge("teal", 7)) .. circle(107, 107, 74, down("#EDE7FB", "#FFFFFF")), { pad = 20 })
local tray = picture(304, 540, rect(0, 8, 304, 532, 56, deep("wood", .34), drop(12, 12, .3))
  .. rect(0, 0, 304, 528, 56, down(light("wood", .45), light("wood", .1)))
  .. rect(14, 14, 276, 500, 44, down(light("wood", .2), light("wood", .5))), { pad = 30 })
local function fold(i)
  local stripe = ("M%d 190 L%d 10 h34 l%d 180z"):format(i * 110 - 200, i * 100 - 60, i * 10 - 134)
  return path(stripe, "#FF9F6E", 'opacity=".22"')
end
local cloth = picture(1600, 190, rect(0, 0, 1600, 190, 0, down("#FFF3DC", "#FFD9A6"))
  .. rect(0, 0, 1600, 10, 0, "#FFFFFF") .. times(16, fold))
local function option(art, i)
  return node { "option_" .. i, x = -474, y = i == 1 and 82 or -170, w = 214, h = 214, button = true,
    focus(214, 214, 107), node { pic = plate }, node { "picture", pic = art, size = sizes[art], scale = .9, y = 4 } }
end

-- What is wanted: heavy as iron, or light as a feather
local iron = picture(96, 96, group(clay { rim = 5, drop = 3 }, path("M30 34 Q22 6 48 6 Q74 6 66 34 H56 Q62 16 48 16 Q34 16 40 34z", "#6B5A9E"),
  path("M24 32 H72 L88 88 Q88 92 84 92 H12 Q8 92 8 88z", "#8A78C4")) .. path(star_path(48, 64, 15), "sun"))
local wish = panel { "wish", w = 132, h = 120, r = 30, x = 154, y = -62, off = true, anim = "pop",
  node { "greater", pic = iron, off = true }, node { "lesser", pic = "feather", size = 96, off = true, anim = "float" } }

return lesson {
  theme = "kitchen", friend = "plum", intro = "看看天平，哪个水果更重，哪个更轻？", ask = "看看天平，哪个更重？",
  voices = { PrimaryIntroduceT2L3 = "看看天平，哪个更重？", PrimaryIntroduceT2L3_1 = "看看天平，哪个更轻？" },
  sounds = { T2L3Sink = "EffectDrag" },
  node { pic = cloth, y = -265 },
  node { "strip", each(subjects, function(fruits, i)
    return node { "subject_" .. i, x = (i - 1) * 1600,
      node { "balance", x = 154, y = 170, node { pic = pillar, y = -230 },
        hanging(1, fruits[1], i > 1), hanging(2, fruits[2], i > 1), node { "beam", pic = beam } },
      node { pic = tray, x = -474, y = -44 }, option(fruits[1], 1), option(fruits[2], 2) }
  end) },
  wish,
  mascot { friend = "pear", x = 530, y = -256, size = 170 },
  node { "sparkle", pic = "sparkles", size = 96, off = true, anim = "pop" },
}
