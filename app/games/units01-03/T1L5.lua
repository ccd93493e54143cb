-- Three pairs of animals on stages; the child picks the smaller or the bigger one.
local subjects = {  -- each animal's picture, its size, and how far below its middle the feet are
  { { "mouse", 134, .3 }, { "elephant", 404, .35 } }, { { "front-facing-baby-chick", 140, .43 }, { "cow", 380, .45 } },
  { { "sauropod", 384, .45 }, { "sauropod", 200, .45 } },
}

local function stage(c)
  local stripes = times(7, function(i)
    local x = 12 + (i - 1) * 46
    return path(("M%d 40 h23 v62 h-23z"):format(x), "#FFFFFF", 'opacity=".55"')
  end)
  return picture(340, 130, group(clay { rim = 7, drop = 9 },
    path("M4 36 V92 Q4 126 170 126 Q336 126 336 92 V36z", down(c, deep(c, .12))))
    .. '<clipPath id="side"><path d="M8 36 V90 Q8 120 170 120 Q332 120 332 90 V36z"/></clipPath>'
    .. group('clip-path="url(#side)"', stripes)
    .. oval(170, 38, 168, 36, down("#FFE27A", "#FFC233")) .. oval(170, 35, 150, 28, light(c, .62)), { pad = 24 })
end

local function option(animal, i, c)
  local art, size, feet = table.unpack(animal)
  local h = size * 2 * feet + 140  -- from the stage's foot to the animal's head
  local floor = -h / 2 + 87
  return node { "option_" .. i, x = i == 1 and -268 or 268, y = -310 + h / 2, w = 400, h = h, button = true,
    focus(384, h, 60), node { pic = stage(c), y = floor - 22 },
    node { "animal", pic = art, size = size, y = floor + size * feet, off = true } }
end

-- Between them a rule to measure with, above them flags
local function notch(i) return rect(10, i * 32 + 2, i % 2 == 1 and 40 or 24, 8, 4, "#C8853C") end
local rule = picture(76, 452, group(clay { rim = 6, drop = 8 },
  rect(0, 0, 76, 452, 26, down("#FFE89A", "#FFC94A"))) .. times(13, notch), { pad = 20 })
-- Which of the two is wanted: the one in colour
local function bears(big, small)
  return picture(124, 96, (big and art("teddy-bear", 42, 46, 78) or art("teddy-bear", 42, 46, 78, { flat = "#CFC5EC" }))
    .. (small and art("teddy-bear", 98, 64, 42) or art("teddy-bear", 98, 64, 42, { flat = "#CFC5EC" })))
end
local wish = panel { "wish", w = 146, h = 112, r = 28, y = 72, off = true, anim = "pop",
  node { "greater", pic = bears(true, false), y = 2, off = true }, node { "lesser", pic = bears(false, true), y = 2, off = true } }

local tones = { "coral", "sun", "leaf", "sky", "pink" }
local function flag(i)
  local along, tone = i / 20, tones[i % 5 + 1]
  return path(("M%g %g h52 l-26 50z"):format(i * 80 - 26, 10 + 172 * along * (1 - along)), tone, edge(tone, 6))
end
local flags = picture(1600, 120, stroke("M0 10 Q800 96 1600 10", "#FFFFFF", 6)
  .. group(drop(5, 4, .22), times(19, flag)), { pad = 10 })

return lesson {
  theme = "meadow", friend = "blueberry", intro = "比一比，谁大谁小？", ask = "谁更小？选一选！",
  voices = { PrimaryIntroduceT1L5_1 = "谁更小？选一选！", PrimaryIntroduceT1L5_2 = "谁更大？选一选！" },
  sounds = { T1L5In = "EffectPop" },
  node { pic = flags, y = 190 }, node { pic = rule, y = -84 },
  node { "strip", each(subjects, function(pair, i)
    return node { "subject_" .. i, x = (i - 1) * 1600, option(pair[1], 1, "pink"), option(pair[2], 2, "sky") }
  end) },
  wish,
  node { "sparkle", pic = "sparkles", size = 100, off = true, anim = "pop" },
}
