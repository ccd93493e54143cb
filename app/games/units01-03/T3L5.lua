-- Foods fall in four columns; the child catches them on the plate in the order of the recipe, from the bottom upwards.
local w, h = 176, 84  -- of every layer's picture

local function layer(...) return picture(w, h, group(clay { rim = 5, dark = .35, drop = 4 }, ...), { pad = 12 }) end
local bun = { "#FFD089", "#F2A24A" }
local seeds = { 52, 30, 74, 20, 98, 24, 122, 32, 66, 40, 92, 38, 114, 46, 40, 46 }
local frill = "M8 38 q8 -10 20 -6 h120 q12 -4 20 6 q2 10 -8 12"
  .. times(6, function(i) return i % 2 == 1 and " q-12 16 -24 2" or " q-12 -10 -24 0" end) .. " q-10 2 -8 -14z"
local foods = {  -- by name: picture and height
  fanqie = { layer(rect(10, 27, 82, 30, 13, "#F0524B"), rect(84, 27, 82, 30, 13, "#F0524B"),
    rect(22, 35, 58, 11, 5, "#FFA493"), rect(96, 35, 58, 11, 5, "#FFA493")), 24 },
  mianbaodi = { layer(path("M8 26 H168 V36 Q168 60 140 60 H36 Q8 60 8 36z", down(bun[1], bun[2])),
    rect(8, 23, 160, 9, 4, "#FFE9BF")), 32 },
  mianbaoding = { layer(path("M8 66 Q8 12 88 12 Q168 12 168 66 Q168 72 160 72 H16 Q8 72 8 66z", down(bun[1], bun[2])),
    times(#seeds // 2, function(i) return oval(seeds[2 * i - 1], seeds[2 * i], 6, 4, "#FFF4D6") end)), 56 },
  roubing = { layer(rect(8, 23, 160, 38, 19, down("#B56A42", "#7C3F28")), times(7, function(i)
    return oval(i * 21 + 4, 33 + i % 3 * 9, 5, 3, "#6B3220", 'opacity=".55"')
  end)), 33 },
  rulao = { layer(path("M6 34 H170 L150 44 H132 L112 62 L92 44 H60 L44 54 L30 44 H18z", "#FFC928",
    edge("#FFC928", 5))), 10 },
  shengcai = { layer(path(frill, down("#8EDB4F", "#4FB43C"))), 16 },
}
local kinds = { "fanqie", "mianbaodi", "mianbaoding", "roubing", "rulao", "shengcai" }
local recipes = {
  { "mianbaodi", "shengcai", "roubing", "shengcai", "mianbaoding" },
  { "mianbaodi", "roubing", "fanqie", "rulao", "mianbaoding" },
  { "mianbaodi", "shengcai", "roubing", "fanqie", "rulao", "mianbaoding" },
}

local lane = 204
local function column(i) return (i - 2.5) * (lane + 8) + 138 end

local plate = picture(200, 46, group(clay { rim = 6, drop = 8 }, rect(46, 22, 108, 22, 10, "#E8405A"),
  path("M0 4 H200 Q190 36 150 36 H50 Q10 36 0 4z", down("#FF8E9C", "coral")), rect(-2, 0, 204, 12, 6, "#FFFFFF")),
  { pad = 16 })

-- Each food comes down a clear glass chute, out of a hood of its own colour; the kitchen shows behind it
local function chevron(i) return stroke(("M72 %d l30 24 l30 -24"):format(i * 130 - 40), "#7FA6E8", 9, 'opacity=".3"') end
local stripe = picture(lane, 640, rect(0, 0, lane, 640, 34, down({ "#DCEBFF", 0, .92 }, { "#F4FAFF", 1, .72 }))
  .. rect(20, 30, 14, 560, 7, "#FFFFFF", 'opacity=".8"') .. rect(lane - 30, 30, 7, 560, 3, "#FFFFFF", 'opacity=".7"')
  .. rect(3, 3, lane - 6, 634, 31, "none", edge("#9CC4FF", 6)) .. times(4, chevron))
local function hood(c)
  return picture(lane + 6, 64, group(clay { rim = 6, drop = 6 },
    path(("M14 0 H%g L%g 46 Q%g 58 %g 58 H18 Q0 58 2 46z"):format(lane - 8, lane + 4, lane + 6, lane - 12), down(light(c, .3), c)))
    .. times(3, function(i) return circle(i * 54 - 5, 26, 9, "#FFF3C0", edge(deep(c, .2), 4)) end), { pad = 12 })
end
local beam = picture(lane, 640, rect(6, 6, lane - 12, 628, 28, down({ "#FFF3B0", 0, 0 }, { "#FFF3B0", 1, .4 }))
  .. rect(3, 3, lane - 6, 634, 31, "none", edge("sun", 8)), { pad = 4 })

local lit = picture(226, 62, rect(14, 0, 212, 62, 20, "#FFF0A8", edge("sun", 5))
  .. path("M0 12 L30 31 L0 50z", "orange", edge("orange", 8)), { pad = 6 })
local tick = picture(40, 40, circle(20, 20, 19, "leaf", edge("#FFFFFF", 3)) .. icon("check", 20, 20, 30, "white", 9),
  { pad = 2 })

-- The burger of a round, its layers apart, from the bottom upwards
local function recipe(layers, number)
  return node { "ti" .. number, scale = 1.2, off = true, anim = "enter", each(layers, function(name, i)
    return node { y = (i - (#layers + 1) / 2) * 68, node { "next", pic = lit, x = -4, off = true },
      node { "picture", pic = foods[name][1], x = 12, scale = .92 },
      node { "done", pic = tick, x = -94, off = true, anim = "pop" } }
  end) }
end

return lesson {
  theme = "kitchen", friend = "strawberry",
  intro = "点一点，移动盘子！", remote = { ["点一点，移动盘子！"] = "按左右方向键，移动盘子！" }, ask = "左边亮着什么，就用盘子接什么！",
  voices = { "别的不要接，快躲开！" },
  sounds = { T3L5HambegFall = "EffectDiu", T3L5DiskHitFood = "EffectHit", T3L5Move = "EffectDrag" },
  fields = { foods = each(kinds, function(name) return foods[name][1] end),
    heights = each(kinds, function(name) return foods[name][2] end),
    recipes = each(recipes, function(layers)
      return each(layers, function(name)
        for i, kind in ipairs(kinds) do if kind == name then return i - 1 end end
      end)
    end) },
  panel { "zuoce", x = -468, y = -44, w = 320, h = 532, r = 44, each(recipes, recipe) },
  each(4, function(i)
    return node { "Button_" .. i, x = column(i), y = -60, w = lane, h = 640, pic = stripe, solid = true,
      run = { Touch = {} } }
  end),
  node { "beam", x = column(1), y = -60, pic = beam },
  node { y = -60, w = 1280, h = 628, run = { Mask = {} },  -- foods show in their lanes alone
    node { y = 60, each(4, function(i)
      return node { "shiwu_" .. i, x = column(i), y = 500, pic = foods.mianbaodi[1] }
    end) } },
  each({ "coral", "orange", "leaf", "pink" }, function(c, i) return node { pic = hood(c), x = column(i), y = 222 } end),
  node { "panzi", x = column(1), y = -296, pic = plate, run = { BurgerTray = {} }, each(6, function(i)
    return node { "ceng" .. i, pic = foods.mianbaodi[1], off = true }
  end) },
}
