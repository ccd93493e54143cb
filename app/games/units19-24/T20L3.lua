-- A treasure cave: stone cards hide diamonds, and a golden bar takes those that are found.
local stage, vista = include "stagecraft", include "vista"

local cuts = {  -- outline in a box of 100, and colour
  { "M24 16 H76 L96 42 L50 92 L4 42z", "sky" }, { "M30 6 H70 L84 22 V78 L70 94 H30 L16 78 V22z", "leaf" },
  { "M50 90 C-4 54 10 10 34 12 Q46 13 50 26 Q54 13 66 12 C90 10 104 54 50 90z", "#F5402F" },
  { star_path(50, 54, 48, .56), "sun" }, { "M50 8 L94 88 H6z", "grape" }, { "M50 8 a42 42 0 1 0 .1 0z", "pink" },
}
local diamonds = each(cuts, function(cut)
  local outline, c = table.unpack(cut)
  return picture(100, 100, path(outline, down(light(c, .15), deep(c, .1)), edge(deep(c, .35), 4))
    .. group('transform="translate(22 24) scale(.56)"', path(outline, light(c, .5), edge(light(c, .75), 4)))
    .. path(star_path(66, 34, 12, .3, 4), "#FFFFFF"), { pad = 4 })
end)

local function crystals(x, y, size, c)
  return move(x, y, zoom(size / 100, shine(0, -50, 110, c, .4), place({ { -30, 62, -18 }, { 34, 70, 16 }, { 0, 100, 0 } }, function(p)
    return turn(p[3], 0, 0, path(("M%g 0 V%g L%g %g L%g %g V0z"):format(p[1] - 17, -p[2] + 22, p[1], -p[2], p[1] + 17, -p[2] + 22), across(light(c, .6), c, deep(c, .25))),
      path(("M%g 0 V%g L%g %g V0z"):format(p[1] - 17, -p[2] + 22, p[1] - 4, -p[2] + 8), "#FFFFFF", 'opacity=".35"'))
  end)))
end
local function prop(x) return rect(x, 60, 44, 560, 8, across("#C98A52", "#9A6238")) .. rect(x + 8, 60, 5, 560, 2, "#FFFFFF", 'opacity=".25"') end
local cave = vista("cave", rect(0, 0, 1600, 720, 0, glow("#9C8AF0", "#5A48B4", "#33267A"))
  .. faint(.5, path("M160 640 Q190 330 330 300 Q420 290 440 430 L470 640z M1440 640 Q1420 320 1280 300 Q1180 300 1160 440 L1130 640z", "#3A2C86"))
  .. times(16, function(i) return path(("M%d 0 h110 l-55 %dz"):format(i * 104 - 130, 50 + i * 47 % 70), "#2F236E", edge("#2F236E", 14)) end)
  .. prop(206) .. prop(1350) .. rect(150, 44, 1300, 40, 10, down("#D69A5E", "#9A6238")) .. lamp(326, 146, "orange") .. lamp(1274, 146, "orange")
  .. path("M0 620 Q400 570 800 606 T1600 596 V720 H0z", down("#9C88D8", "#7460B8"))
  .. crystals(534, 604, 50, "#7FD8FF") .. crystals(450, 612, 70, "#FF9DD0") .. crystals(1160, 612, 76, "#7FE8C8")
  .. art("rock", 1340, 580, 140) .. art("pick", 1320, 500, 100))
local back = picture(130, 130, rect(0, 0, 130, 130, 24, down("#F2C58C", "wood"), clay { rim = 6, drop = 5 })
  .. rect(12, 12, 106, 102, 16, "none", edge(deep("wood", .2), 3)) .. art("key", 65, 63, 62, { flat = deep("wood", .25) }), { pad = 14 })
local front = picture(130, 130, rect(0, 0, 130, 130, 24, "paper", clay { rim = 5, dark = .25, drop = 5 }), { pad = 14 })

local function board_of(size)
  local columns, rows = table.unpack(size)
  return grid { columns = columns, gap = 14, scale = rows == 2 and 1.35 or 1.05, each(columns * rows, function(i)
    return node { "kapai" .. i, size = 130, button = true, off = true, anim = "pop", node { "beimian", pic = back },
      node { "face", pic = front, off = true, node { "picture", pic = diamonds[1], size = 96, y = 2 } }, focus(124, 124, 24) }
  end) }
end
local function bar(pairs)
  return panel { w = pairs * 92 + 30, h = 104, color = "sun", off = true, row { "slots", gap = 12, y = 2, each(pairs, function()
    return slot { size = 80, node { "picture", pic = diamonds[1], size = 64, off = true, anim = "pop" } }
  end) } }
end

return lesson {
  theme = "night", intro = "翻开卡片，找出一样的钻{zuan4}石！", fields = { diamond = diamonds },
  sounds = { T20L3CardUp = "EffectPop", T20L3Card = "EffectCardTurn", T20L3CardExit = "EffectCardFly",
    T20L3CorrectEffect = "EffectReward", T20L3DiamondMove = "EffectClink" },
  cave, mascot { size = 190, x = -540, y = -240 },
  node { "level", y = 30, each({ { 4, 2 }, { 5, 2 }, { 4, 3 } }, board_of) },
  stage.flash { "particleEffect", pic = "sparkles", size = 380, y = 10 },
  node { "kacao", y = -276, each({ 4, 5, 6 }, bar) },
}
