-- Tablets on the mine's wall, and carts with what may follow: first things of a kind, then what grows, then what turns.
local puppet, treasure = include "puppets", include "treasure"
local Ring, FixedStartEnd, OfAKind = 0, 1, 2  -- questions
local Fixed, InQuestion = 0, 1                -- where the wrong answers come from

local function drawn(count, shapes) return each(count, function(i) return picture(130, 130, shapes(i)) end) end
local function kind(members, others) return { OfAKind, Fixed, pictures(members, 130), pictures(others, 130) } end

local gems = drawn(6, function(count)
  return times(count, function(i)
    local in_row = i <= 3 and math.min(count, 3) or count - 3
    return move(65 - in_row * 21.5 + (i - 1) % 3 * 43, count <= 3 and 44 or i <= 3 and 18 or 68, zoom(.43, treasure.crystal("sky")))
  end)
end)
local battery = drawn(6, function(count)
  return rect(52, 0, 26, 10, 3, "ink") .. rect(28, 8, 74, 120, 12, "ink") .. rect(34, 14, 62, 108, 7, "white")
    .. times(count, function(i) return rect(38, 121 - i * 17.3, 54, 14, 3, "leaf") end)
end)
local blossom = drawn(6, function(count)
  return times(count, function(i) return turn(i * 60 - 60, 65, 65, oval(65, 27, 16, 25, "coral", clay { rim = 3 })) end) .. circle(65, 65, 19, "sun")
end)
local arrow = drawn(8, function(i) return turn(i * 45, 65, 65, path("M65 10 L102 56 H78 V116 H52 V56 H28z", "orange", edge("#E0701E", 5))) end)
local wheel = drawn(6, function(lit)
  return circle(65, 65, 42, "none", edge("stone", 6)) .. times(6, function(i)
    return turn(i * 60, 65, 65, i == lit and circle(65, 23, 20, "coral", clay { rim = 3 }) or circle(65, 23, 11, "line"))
  end)
end)
local slice = drawn(8, function(lit)
  return times(8, function(i) return turn(i * 45, 65, 65, path("M65 65 V5 A60 60 0 0 1 107.4 22.6z", i == lit and "grape" or "#FFF0B8", edge("wood", 3))) end)
end)

local levels = {
  { kind({ "red-apple", "banana", "grapes", "strawberry", "pear", "watermelon" }, { "automobile", "running-shoe" }),
    kind({ "bus", "automobile", "fire-engine", "tractor", "delivery-truck", "taxi" }, { "rabbit", "birthday-cake" }),
    kind({ "dog", "cat", "cow", "pig", "horse", "elephant" }, { "scissors", "tulip" }) },
  each({ gems, battery, blossom }, function(list) return { FixedStartEnd, InQuestion, list } end),
  each({ arrow, wheel, slice }, function(list) return { Ring, InQuestion, list } end),
}

local tablet = picture(168, 176, group(clay { rim = 6, drop = 6 }, rect(0, 0, 168, 176, 28, "#8C7CCB")) .. rect(12, 12, 144, 150, 18, "paper"), { pad = 20 })
-- The slab on which they hang, with its chains
local slab = picture(800, 216, times(2, function(i) return stroke(("M%d 6 V-90"):format(i * 560 - 440), "#D69A5E", 9, 'stroke-dasharray="16 9"') end)
  .. group(clay { rim = 8, drop = 8 }, rect(0, 0, 800, 216, 40, "#6F5DB4")) .. rect(14, 12, 772, 184, 30, down("#4A398F", "#5B49A4"))
  .. times(2, function(i) return circle(i * 560 - 440, 6, 10, "sun") end), { pad = 92 })
local bob = { Anim = { clips = { xuanzhong = { y = { 0, 0, .2, 16, .5, 0 } } } } }
local function level(given, carts)
  return node { "level", x = -110, run = { T31L3Level = { qType = given[1], aType = given[2], qSpList = given[3], aSpList = given[4] } },
    node { pic = slab, y = 96 }, row { "Question", y = 96, gap = 22, each(4, function(i)
      return node { "caseSpine" .. i, pic = tablet, off = true, node { "questionSpine",
        i < 4 and node { "picture", size = 126, run = { Picture = {} } } or label { text = "?", style = "number", font = 110, color = "#E0701E", anim = "pulse" } } }
    end) },
    row { "Answer", y = -202, gap = 30, each(carts, function(i) return treasure.cart { "caseSpine" .. i, size = 164, off = true, run = bob } end) } }
end

local voices = { T31L3KuanggongCorrect = "变成小矿工啦！" }
local whirl = { bianshen = { mood = "glad", flip = { 0, 0, 1.4, 1080 }, scale = { 0, 1, 1, 1, 1.4, .3 }, armL = { 0, 0, .3, -110 }, armR = { 0, 0, .3, 110 } } }
local function mascot_of(given)
  voices["T31L3" .. given[1] .. "Change"], voices["T31L3" .. given[1] .. "Error"] = "变变变！", "不是这个哦！"
  return puppet { given[1], kind = given[2], size = 270, off = true, clips = whirl }
end
local mascots = each({ { "Xiaoxing", "bear" }, { "Vilmo", "robot" }, { "Guozai", "orange" } }, mascot_of)

return lesson {
  theme = "night", intro = "问号那里应该放哪一个？", friend = "plum", voices = voices,
  sounds = { T31L3QuestionEnter = "EffectPop", T31L3CorrectClick = "EffectDiu", T31L3ChangeEffect = "EffectReward",
    T31L3ClearGame = "EffectWhoosh", T31L3Error = "EffectHit" },
  treasure.cave(),
  node { "templates", off = true, each(levels, function(list, i)
    return node { "level" .. i .. "Template", each(list, function(given) return level(given, i == 1 and 3 or 4) end) }
  end) },
  node { "levelParent" },
  node { "renwu", x = 920, y = -170, node { "mascots", mascots }, puppet { "Kuanggong", kind = "miner", size = 270, off = true } },
  node { "correctEffect", off = true, run = { Particles = { kind = 0, count = 24 } } },
  node { "transEffect", x = 465, y = -170, off = true, run = { Particles = { kind = 4, count = 40 } } },
}
