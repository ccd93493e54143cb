-- A train carries things of one kind, and one that does not belong: three balls and a cob of corn ...
local stages = {
  { "soccer-ball", "basketball", "volleyball", "ear-of-corn" },
  { "ear-of-corn", "eggplant", "carrot", "running-shoe" },
  { "red-apple", "pear", "grapes", "broccoli" },
}
local tones = { "sky", "sun", "coral", "grape" }  -- of the wagons, which stay where they are
local function seat(i) return (i - 1) * 236 - 216 end

local function wheel(x)
  return circle(x, 96, 27, "ink") .. circle(x, 96, 19, "#F1ECFF") .. circle(x, 96, 7, "ink")
end
local function wagon(tone, i)
  return node { x = seat(i), y = -106, pic = picture(214, 124, rect(-26, 62, 40, 12, 6, "ink")
    .. group(clay { rim = 7, drop = 6 }, rect(8, 10, 198, 78, 18, down(light(tone, .2), tone)),
      rect(0, 0, 214, 22, 11, light(tone, .45)))
    .. wheel(56) .. wheel(158), { pad = 28 }) }
end
local rails = picture(1600, 56, rect(0, 12, 1600, 44, 0, "#E3C99A")
  .. times(27, function(i) return rect(i * 60 - 44, 10, 30, 26, 6, deep("wood", .25)) end)
  .. rect(0, 0, 1600, 14, 0, down("#D9D2F2", "#7F74B0")))
-- The crossing's garden, in front of the train
local garden = picture(1600, 260, rect(500, 62, 1100, 12, 5, "#FFFFFF") .. rect(500, 98, 1100, 12, 5, "#FFFFFF")
  .. times(24, function(i) return path(("M%g 130 v-76 l10 -14 l10 14 v76z"):format(i * 46 + 466), down("#FFFFFF", "#E4DAF6")) end)
  .. place({ { 560, 142, 90 }, { 860, 140, 70 }, { 1130, 144, 96 }, { 1380, 140, 80 } }, function(p) return bush(p[1], p[2], p[3]) end)
  .. place({ { 690, 116 }, { 752, 124 }, { 990, 118 }, { 1250, 122 } }, function(p) return art("sunflower", p[1], p[2], 70) end)
  .. blossoms { { 620, 150, 24 }, { 920, 152, 22 }, { 1060, 150, 24 }, { 1310, 152, 22 } })

return lesson {
  theme = "meadow", intro = "哪一个和大家不是一类？",
  sounds = { T7L4ChoiceItem = "EffectPop", T7L4ChoiceItemDisappear = "EffectWhoosh", T8L1Whistle = "EffectBell" },
  node { pic = rails, y = -194 }, node { pic = garden, y = -336 },
  each(tones, wagon),
  node { "engine", x = -474, y = -44, node { pic = "locomotive", size = 280, anim = "breathe" } },
  mascot { friend = "strawberry", x = -470, y = -270, size = 170, arms = "wave" },
  each(stages, function(things, stage)
    return node { "stage" .. stage, off = true, node { "choices", y = 30, each(things, function(thing, i)
      return node { "choice" .. i, x = seat(i), w = 210, h = 210, button = true, focus(200, 200, 60),
        node { thing, pic = thing, size = 176 } }
    end) } }
  end),
}
