-- Eight molehills on a lawn, and a board with three rings.
local stage = include "stagecraft"

local patterns = pictures({ "sun", "crescent-moon", "red-heart", "droplet", "four-leaf-clover", "maple-leaf", "tulip",
  "sunflower", "cherry-blossom", "mushroom", "rainbow", "snowflake", "balloon" }, 150)
local heights = { -138, -194, -138, -99, -103, -77, -129, -77 }

local fur = "#A9744A"
local mole = picture(130, 240, group(clay { rim = 8 }, circle(24, 24, 13, fur), circle(106, 24, 13, fur), rect(6, 4, 118, 260, 58, fur))
  .. oval(65, 68, 27, 20, "#FFE2B8") .. circle(43, 46, 6, "ink") .. circle(87, 46, 6, "ink") .. oval(65, 59, 11, 8, "#FF7E93")
  .. rect(57, 72, 16, 12, 3, "#FFFFFF") .. oval(65, 196, 36, 60, "#F3D0A0") .. oval(10, 140, 12, 17, "#FFD0B0") .. oval(120, 140, 12, 17, "#FFD0B0"), { pad = 6 })
local ouch = picture(130, 40, rect(28, 2, 74, 30, 12, fur) .. stroke("M34 8 l16 9 l-16 9 M96 8 l-16 9 l16 9", "ink", 5))
local hole = picture(150, 50, oval(75, 25, 74, 24, "#8A5A34") .. oval(75, 23, 63, 16, "#43214A"))
local rim = picture(150, 34, path("M1 0 Q75 30 149 0 Q146 32 75 32 Q4 32 1 0z", "#B98352"))
local function plate(t)
  return piece(t, panel { w = 108, h = 108, r = 26, node { "picture", pic = patterns[1], size = 84, y = 2 } })
end
local function molehill(y, i)
  return node { "btn" .. i, x = (i - 4.5) * 152, y = y, w = 140, h = 220, button = true, node { pic = hole, y = -100 },
    node { w = 156, h = 290, y = 32, run = { Mask = {} }, node { y = -32,
      stage.actor { "dishu_spine", y = -262, clips = { beida = { y = { 0, 0, .15, 0, .25, -30, .6, 0 } } },
        node { pic = mole, y = -8 }, stage.flash { "ouch", pic = ouch, y = 64 }, plate { "pai", y = -36 } } } },
    node { pic = rim, y = -117 }, node { "crown", y = 116 }, focus(130, 226, 50) }
end
local lawn = picture(1600, 750, move(0, 150, path("M0 50 Q400 -10 800 30 T1600 30 V600 H0z", down("#C4EE92", "#86D66E", "#62C25C"))
  .. stroke("M0 58 Q400 -2 800 38 T1600 38", "#FFFFFF", 7, 'opacity=".45"') .. tree(206, 76, 150) .. tree(1400, 70, 130) .. bush(1290, 62, 100)
  .. times(5, function(i) return path(("M-10 %g Q400 %g 800 %g T1610 %g v44 Q1200 %g 800 %g T-10 %gz"):format(i * 96 + 30, i * 96 - 12, i * 96 + 20, i * 96 + 22, i * 96 + 62,
    i * 96 + 64, i * 96 + 74), "#FFFFFF", 'opacity=".09"') end)
  .. times(16, function(i) return grass(170 + i * 173 % 1260, 130 + i * 67 % 330, 26 + i * 7 % 16, "#4FAE55") end)
  .. blossoms { { 190, 200, 26 }, { 560, 150, 22 }, { 1010, 120, 22 }, { 1420, 190, 28 }, { 330, 440, 28 }, { 720, 452, 26 }, { 1180, 440, 30 }, { 870, 430, 24 } }))
local mallet = picture(150, 130, group(clay { rim = 5, drop = 3 }, rect(50, 56, 100, 18, 9, "wood"), rect(0, 14, 66, 104, 20, "coral"),
  rect(0, 52, 66, 26, 0, "sun")), { pad = 10 })

return lesson {
  theme = "meadow", intro = "看好这三张图，谁先谁后！", voices = { "刚才先出来哪个，就先打哪个！" },
  sounds = { T21L3Hit = "EffectHit", T21L3Jiao = "EffectJump", T21L3KuangShow = "EffectWhoosh", T21L3KuangHide = "EffectCardFly",
    T21L3ImgShow = "EffectPop", T21L3ImgMove = "EffectDrag", T21L3ImgCorrect = "EffectReward" },
  fields = { shaps = patterns },
  node { pic = lawn, y = -116 }, mascot { size = 150, x = -490, y = 140, arms = "point" },
  node { "dishus", each(heights, molehill) },
  node { "board", scale = 0, pic = stage.board(520, 160),
    each(2, function(i) return node { pic = icon_picture("next", 28, "orange", 9), x = i * 160 - 240, y = 4 } end),
    node { "ShapSpines", y = 4, each(3, function(i) return node { pic = patterns[1], size = 108, x = i * 160 - 320, off = true, anim = "pop" } end) },
    node { "yuanhuans", y = 4, off = true, each(3, function(i)
      return slot { size = 108, x = i * 160 - 320, halo { "yuanhuan_spine", size = 112, off = true }, plate { "held", off = true } }
    end) } },
  plate { "flying", off = true },
  node { "chuiziSpine", off = true, node { pic = mallet, x = 42, y = 40 },
    run = { Anim = { clips = { animation = { turn = { 0, -50, .15, 0, .4, -30 }, y = { 0, 50, .15, 0, .4, 30 }, alpha = { 0, 1, .4, 1, .6, 0 } } } } } },
}
