-- The fair's cabinet of prizes, and a counter with one of each kind.
local stage = include "stagecraft"

local prizes = pictures({ "teddy-bear", "soccer-ball", "kite", "automobile", "lollipop", "doughnut", "soft-ice-cream", "watermelon",
  "drum", "trumpet", "violin", "maracas" }, 104)
local wide, high = 128, 96
local cabinet = picture(552, 420, rect(0, 0, 552, 420, 26, "coral", clay { rim = 7, drop = 9 }) .. times(16, function(i)
  local x, y = 24 + (i - 1) % 4 * wide, 19 + (i - 1) // 4 * high
  return rect(x, y, wide - 8, high - 8, 12, deep("coral", .25)) .. rect(x, y + 4, wide - 8, high - 12, 12, "#FFF6E4")
end), { pad = 24 })
local function band(w, h) return picture(w, h, rect(0, 0, w, h, 14, "#FFE14A", 'opacity=".55"')) end  -- a row or column to look at
local counter = picture(900, 90, oval(450, 92, 446, 9, "#2F7A45", 'opacity=".35"') .. rect(20, 20, 860, 70, 0, "wood") .. rect(0, 0, 900, 30, 14, light("wood", .3), clay { rim = 4, drop = 4 }), { pad = 12 })
local trembling = { Anim = { clips = { refuse = { x = { 0, 0, .1, 10, .3, -9, .5, 7, .7, -6, .9, 5, 1.1, -4, 1.3, 3, 1.6, -2, 2, 0 } } } } }

return lesson {
  theme = "fair", intro = "横着竖着都不能一样，亮圈里放哪个？", friend = "strawberry",
  sounds = { T21L5BigIn = "EffectWhoosh", T21L5BigOut = "EffectWhoosh", T21L5EleIn = "EffectPop", T21L5To = "EffectDiu",
    T21L5SmallOut = "EffectCardFly" },
  fields = { prizes = prizes },
  node { "board", x = 1150, y = 36, pic = cabinet,
    node { "cross", off = true, anim = "fade", node { "row", y = 0, pic = band(500, 86) }, node { "column", x = 0, pic = band(118, 374) } }, node { "cells", each(16, function(i)
    return node { x = ((i - 1) % 4 - 1.5) * wide, y = (1.5 - (i - 1) // 4) * high + 1, off = true, anim = "pop",
      node { "picture", pic = prizes[1], size = 76 }, label { "QIson", text = "?", style = "head", font = 56, color = "grape" } }
  end) } },
  node { "guangquan", off = true, halo { size = 104 } },
  node { pic = counter, y = -322 }, mascot { friend = "strawberry", size = 190, x = -530, y = -240, arms = "point" },
  row { "ltArr", y = -262, gap = 36, each(4, function(i)
    return card { "btn" .. i, w = 148, h = 136, art = prizes[i], size = 100, off = true, run = trembling }
  end) },
  node { "front", off = true, node { "picture", pic = prizes[1], size = 84 } }, stage.flash { "spinePartical", pic = "sparkles" },
}
