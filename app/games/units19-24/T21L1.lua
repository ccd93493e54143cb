-- A booth at the fair: seven tumbler dolls on its shelf, and an equation on its counter.
local stage = include "stagecraft"

local function doll(c)
  return picture(136, 200, group(clay { rim = 7, drop = 4 }, circle(68, 134, 66, c), circle(68, 50, 42, c), circle(68, 8, 8, "sun"))
    .. oval(68, 54, 30, 26, "#FFE6CF") .. circle(57, 50, 4, "ink") .. circle(79, 50, 4, "ink") .. stroke("M61 62 q7 7 14 0", "#8A2340", 3)
    .. circle(48, 61, 5, "#FFA6A6") .. circle(88, 61, 5, "#FFA6A6") .. circle(68, 138, 46, "paper"), { pad = 12 })
end
local looks = each({ "coral", "sky", "leaf", "orange", "pink" }, doll)

-- Only a tablet shows how it stands on the lawn.
local shade = picture(1240, 60, oval(620, 30, 600, 22, "#2F7A45", 'opacity=".35"'), { detail = .5 })
local tufts = picture(1240, 70, times(9, function(i) return grass(i * 140 - 80, 44 + i % 2 * 10, 34 + i % 3 * 8, "#5DB955") end), { pad = 4 })
local booth = picture(1160, 620, rect(20, 30, 1120, 330, 0, down("#5B49B8", "#8573DE"))
  .. rect(0, 20, 28, 360, 8, "wood") .. rect(1132, 20, 28, 360, 8, "wood")
  .. times(16, function(i) return path(("M%g 0 h72.5 v30 a36 30 0 0 1 -72.5 0z"):format((i - 1) * 72.5), i % 2 == 0 and "#FFFFFF" or "coral") end)
  .. rect(10, 340, 1140, 280, 0, down("#F2C58C", "wood")) .. rect(-10, 314, 1180, 36, 14, "#C98A52", clay { rim = 5, drop = 6 }), { pad = 24 })
local sights = picture(130, 130, circle(65, 65, 54, "none", edge("ink", 13)) .. circle(65, 65, 54, "none", edge("#FFD91F", 7))
  .. times(4, function(i) return turn(90 * i, 65, 65, rect(60, -4, 10, 26, 5, "#FFD91F", edge("ink", 3))) end), { pad = 8 })
local puff = picture(170, 170, times(6, function(i) return turn(60 * i, 85, 85, circle(85, 40, 36, "#FFFFFF")) end) .. circle(85, 85, 40, "#FFFFFF"))

local function number(name, text) return label { name, text = text, style = "head", font = 68, y = 2 } end
local function gap(i)
  return panel { w = 140, h = 140, r = 70, x = (i - 2.5) * 250, anim = "pop", number("actionNum" .. i, "?"), halo { "ring" .. i, size = 176, off = true } }
end
local function sign(i, text, name)
  return node { x = (i - 2) * 250, anim = "pop", label { name, text = text, style = "head", font = 84 } }
end

return lesson {
  theme = "fair", intro = "缺哪个数？点不倒{dao3}翁！",
  sounds = { T21L1TumblerView = "EffectPop", T21L1NumCardView = "EffectCardTurn", T21L1Hit = "EffectHit",
    T21L1NumCardFall = "EffectDrop", T21L1ChangeLevel = "EffectReward" },
  fields = { dollsSprits = looks, actionNums = each(3, function(i) return ref("actionNum" .. i) end),
    rings = each(3, function(i) return ref("ring" .. i) end) },
  node { pic = shade, y = -346 }, node { pic = booth, y = -34 }, node { pic = tufts, y = -356 },
  node { "dolls", y = 60, each(7, function(i)
    return node { "doll" .. i, x = (i - 4) * 154, w = 136, h = 200, button = true, off = true,
      node { y = -38, anim = i % 3 == 1 and "sway" or nil, node { "picture", pic = looks[1], y = 38 } },
      label { "num", text = "1", style = "head", font = 54, y = -36 } }
  end) },
  node { "arithmeticCards", y = -210, gap(1), sign(1, "+", "firstSign"), gap(2), sign(2, "+", "secondSign"), gap(3), sign(3, "=", "equals"),
    panel { w = 150, h = 140, x = 375, color = "#FFE9A0", anim = "pop", number("result", "10") } },
  mascot { "host", size = 160, x = -546, y = -262, arms = "point" },
  node { "bulleyeObj", pic = sights, off = true }, stage.flash { "smoke", pic = puff },
  panel { "flyQuan", w = 104, h = 104, r = 52, off = true, label { "num", text = "1", style = "head", font = 54 } },
}
