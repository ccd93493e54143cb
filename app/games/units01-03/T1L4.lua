-- A claw machine: the monkey thinks of a fruit, and the child lets the claw fetch it.
local fruits = { { "red-apple", "苹果" }, { "pear", "梨" }, { "tangerine", "橘子" }, { "lemon", "柠檬" },
  { "peach", "桃子" }, { "strawberry", "草莓" }, { "pineapple", "菠萝" }, { "watermelon", "西瓜" }, { "grapes", "葡萄" },
  { "kiwi-fruit", "猕猴桃" }, { "banana", "香蕉" }, { "melon", "甜瓜" } }
local art, wishes, voices = {}, {}, {}
for i, fruit in ipairs(fruits) do
  art[i], wishes[i] = fruit[1], "小猴想吃" .. fruit[2] .. "，快抓" .. fruit[2] .. "！"
  voices["T1L4Fruit" .. i] = wishes[i]
end

-- The machine: lamps on top, a lit window, the chute below it
local W, H = 880, 590
local function lamp(i)
  return circle(40 + (i - 1) * 80, 33, 12, i % 2 == 1 and "#FFF3B0" or "#FFFFFF", edge("#FFC933", 5))
end
local function spark(p) return path(star_path(p[1], p[2], p[3]), "#FFFFFF", 'opacity=".13"') end
local cabinet = picture(W, H, rect(0, 8, W, H - 8, 54, deep("coral", .38), drop(12, 12, .32))
  .. rect(0, 0, W, H - 12, 54, down("#FF8E9C", "coral")) .. times(11, lamp)
  .. rect(28, 64, W - 56, 416, 34, deep("coral", .3)) .. rect(34, 70, W - 68, 404, 28, down("#5A48B8", "#9C86EE"))
  .. table.concat(each({ { 120, 190, 34 }, { 290, 130, 20 }, { 440, 220, 40 }, { 610, 150, 24 }, { 770, 210, 36 } },
    spark))
  .. rect(34, 92, W - 68, 16, 8, down("#FFFFFF", "#B9ADE6"))
  .. path("M34 428 H846 V446 Q846 474 818 474 H62 Q34 474 34 446z", down("#FFDD7A", "#F0A93A"))
  .. rect(330, 502, 220, 56, 26, deep("coral", .5)) .. rect(338, 510, 204, 46, 20, down("#3E2A78", "#5A48B8"))
  .. times(4, function(i)
    return path(star_path(({ 90, 190, 690, 790 })[i], 530, 24), down("#FFE98A", "sun"), edge("#FFC933", 6))
  end), { pad = 30 })
local glass = picture(812, 404,
  path("M130 0 H250 L90 404 H0 V330z M300 0 H340 L180 404 H140z", "#FFFFFF", 'opacity=".09"'))

-- The claw: two arms that hang from a hub and close round the fruit
local function arm(side)
  local bent = side < 0 and "M66 12 Q6 46 18 92 Q24 116 46 124" or "M14 12 Q74 46 62 92 Q56 116 34 124"
  return node { side < 0 and "arm_left" or "arm_right", angle = side < 0 and -16 or 16, node { x = side * 26, y = -56,
    pic = picture(80, 136, group(clay { rim = 5, drop = 5 }, stroke(bent, "#F1ECFF", 17)), { pad = 12 }) } }
end
local hub = picture(76, 76, group(clay { rim = 6, drop = 5 }, circle(38, 38, 36, down("#FFE27A", "#FFB52E")))
  .. circle(38, 38, 13, "#FFF8DC"), { pad = 12 })
local cable = picture(14, 420, rect(0, 0, 14, 420, 7, across("#FFFFFF", "#B9ADE6")))
local trolley = picture(120, 44,
  group(clay { rim = 5, drop = 5 }, rect(0, 0, 120, 44, 18, down("#62C4FF", "sky"))), { pad = 12 })

-- Faces that make the fruit glad to be found, or sorry to be the wrong one
local function face(mouth)
  local function eye(x)
    return circle(x, 26, 15, "#FFFFFF", edge("ink", 4)) .. circle(x, 28, 8, "ink") .. circle(x + 3, 24, 3, "#FFFFFF")
  end
  return picture(100, 76, eye(28) .. eye(72) .. mouth, { pad = 6 })
end
local glad = path("M34 50 H66 Q64 72 50 72 Q36 72 34 50z", "#E0405A", edge("#3D2C6B", 4))
local sorry = stroke("M36 66 Q50 50 64 66", "#3D2C6B", 6)

local stand = picture(172, 40, group(drop(5, 4, .3), oval(86, 20, 84, 18, down("#FFFFFF", "#E3D8FA"))), { pad = 12 })
local lit = picture(172, 40, oval(86, 20, 92, 26, "none", 'stroke="#FFE14A" stroke-width="24" opacity=".6" ' .. blur(6))
  .. oval(86, 20, 90, 24, "none", edge("ink", 17)) .. oval(86, 20, 90, 24, "none", edge("#FFD91F", 10)), { pad = 40 })
local function fruit(size, y)  -- the game says which
  return node { "picture", w = size, h = size, y = y, run = { Picture = {} } }
end
local function slot(i)
  return node { "location_" .. i, x = 130 + (i - 2.5) * 196, y = -88, w = 186, h = 210, button = true,
    node { "focus", off = true, pic = lit, y = -70 }, node { pic = stand, y = -70 },
    node { "fruit", size = 136, fruit(136),
      node { "sorry", pic = face(sorry), y = -14, off = true } } }
end

local thought = picture(232, 214, group(drop(8, 8, .3),
  path("M60 170 a46 46 0 0 1 -22 -84 a58 58 0 0 1 84 -66 a52 52 0 0 1 78 46 a46 46 0 0 1 -14 92 a60 60 0 0 1 -126 12z",
    "paper"))
  .. circle(104, 212, 17, "paper") .. circle(92, 246, 11, "paper"), { pad = 56 })
local rays = picture(400, 400, path(star_path(200, 200, 196, .82, 18), "#FFD94F", edge("#FFD94F", 8))
  .. circle(200, 200, 150, glow({ "#FFFFFF", .3, 1 }, { "#FFF3B0", 1, 1 })))

return lesson {
  theme = "fair", friend = "strawberry", intro = "看看小猴想吃什么，用爪子抓出来！",
  voices = voices, sounds = { T1L4In = "EffectPop", T1L4Move = "EffectMove2", T1L4Claw = "EffectDiu" },
  fields = { fruits = pictures(art, 150), wishes = wishes },
  node { "machine", x = 130, y = -50, pic = cabinet },
  node { "fruits_locations", each(4, slot) },
  node { "window", x = 130, y = -27, w = 812, h = 404, run = { Mask = {} },
    node { "claw", x = -294,
      node { "hand", y = 118, node { pic = cable, y = 226 }, node { "hold", y = -92 }, arm(-1), arm(1),
        node { pic = hub } },
      node { pic = trolley, y = 172 } },
    node { pic = glass } },
  node { "monkey", pic = include "beasts" ("monkey", 250), x = -478, y = -214, anim = "breathe" },
  node { "wish", x = -490, y = 76, node { pic = thought }, fruit(128, 6) },
  node { "success", x = 130, y = -20, off = true, node { pic = rays, anim = "spin" },
    fruit(210), node { pic = face(glad), scale = 1.4, x = 10, y = -24 } },
}
