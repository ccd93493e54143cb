-- search_boards {title =, art =, ...}: for FindPictureGame. Three places to search: a toy shop, the bottom of the sea,
-- and the forest where the gem lies. A thing: its picture, place, size and turn.
local toys = {}
for i, toy in ipairs { "teddy-bear", "kite", "drum", "robot", "yo-yo", "locomotive", "soccer-ball", "rocket",
  "puzzle-piece", "trumpet", "automobile", "nesting-dolls", "basketball", "airplane", "game-die", "crayon",
  "sailboat", "guitar", "wrapped-gift", "helicopter", "abacus", "bus", "volleyball", "violin" } do
  toys[i] = { toy, -420 + (i - 1) % 8 * 134, 150 - (i - 1) // 8 * 190, 100 }
end
local sea = {
  { "dolphin", -380, 170, 110, 15 }, { "jellyfish", -200, 120, 90 }, { "tropical-fish", -40, 190, 88 }, { "whale", 170, 150, 120 },
  { "blowfish", 380, 100, 90 }, { "squid", 540, 40, 96, -20 }, { "turtle", -420, 10, 100 }, { "fish", -150, -20, 88, 10 },
  { "shark", 130, -10, 120 }, { "shrimp", 330, -50, 88 }, { "octopus", -290, -120, 104 }, { "seal", 10, -150, 100 },
  { "anchor", 500, -170, 100, 20 }, { "crab", -440, -270, 92 }, { "spiral-shell", -190, -280, 88 }, { "lobster", 60, -290, 96, -60 },
  { "old-key", 230, -200, 88 }, { "oyster", 380, -290, 88 } }
local wood = {
  { "owl", -400, 150, 92 }, { "butterfly", 80, 170, 88, 20 }, { "bird", -82, 208, 88 }, { "chipmunk", 370, 110, 90 },
  { "honeybee", -240, 30, 88 }, { "deer", 120, -30, 140 }, { "hedgehog", -330, -112, 92 }, { "fox", 320, -90, 104 },
  { "turtle", -215, -290, 92 }, { "rabbit", 90, -200, 96 }, { "lady-beetle", 290, -280, 88, -30 }, { "frog", 520, -250, 124 },
  { "gem-stone", 483.7, -70.5, 88 } }

local function drawn(things)  -- on a picture of 1280 x 720
  return table.concat(each(things, function(it) return art(it[1], 640 + it[2], 360 - it[3], it[4], { angle = -(it[5] or 0) }) end))
end
local function strewn(words, count, seed, top, smallest, largest)
  local roll = dice(seed)
  return times(count, function(i)
    return art(words[i % #words + 1], 140 + (i * 197) % 1110 + roll() * 30, top + roll() * (690 - top), smallest + roll() * (largest - smallest))
  end)
end
-- The ground lies where it does in the theme, and goes on below for a taller screen.
local function place(theme, ground, shapes)
  return picture(1600, 960, rect(0, 0, 1600, 960, 0, ground) .. move(-267, -83, zoom(4 / 3, themes[theme]())) .. move(160, 120, shapes),
    { detail = .9 })
end

local shop = picture(1600, 960, rect(0, 0, 1600, 960, 0, down("#FFE9D2", "#FFD9B8")) .. move(160, 120,
  times(20, function(i) return rect(i * 80 - 200, -120, 40, 960, 0, "white", 'opacity=".28"') end),  -- the shop's wallpaper
  rect(140, 150, 1116, 730, 28, down(light("wood", .2), "wood")), times(3, function(i)
    local top = i > 1 and i * 190 - 54 or 158  -- the uppermost is lower: the clock is above it
    return rect(156, top, 1084, i * 190 + 72 - top, 12, down("#FFF1DC", "#FFFAF0")) .. rect(140, i * 190 + 72, 1116, 18, 6, deep("wood", .2))
      .. times(i < 3 and 16 or 0, function(j) return path(("M%d %d h40 l-20 28z"):format(100 + j * 68, i * 190 + 94), j % 2 == 0 and "pink" or "sun") end)
  end), times(4, function(i)  -- drawers, which a taller screen shows
    local x = i * 271 - 107
    return rect(x, 744, 255, 110, 16, deep("wood", .14)) .. rect(x + 6, 748, 243, 96, 12, light("wood", .12)) .. circle(x + 127, 796, 12, "sun")
  end)))
local function lit(things)  -- blue fish stand out from the sea
  return table.concat(each(things, function(it) return it[3] > -200 and shine(640 + it[2], 360 - it[3], it[4] * .8, "#C9F0FF", .7) or "" end))
end
local bottom = place("deep", "#F0C983", strewn({ "coral", "herb", "rock" }, 16, 3, 560, 80, 130) .. strewn({ "bubbles" }, 12, 5, 130, 40, 70)
  .. lit(sea) .. drawn(sea))
local glade = place("forest", "#4FA95A", art("deciduous-tree", 260, 270, 380) .. art("evergreen-tree", 560, 307, 384)
  .. art("deciduous-tree", 1020, 290, 400)
  .. stroke("M176 262 Q240 248 306 262", "#8A5A34", 13) .. stroke("M946 300 Q1010 288 1078 300", "#8A5A34", 13) .. rock(1124, 520, 150) .. strewn({ "tulip", "herb", "mushroom", "blossom", "four-leaf-clover", "fallen-leaf" }, 42, 9, 470, 46, 80)
  .. drawn { table.unpack(wood, 1, #wood - 1) } .. bush(960, 548, 130))

local tick = picture(44, 44, circle(22, 22, 21, "leaf", edge("white", 2)) .. icon("check", 22, 22, 32, "white"))
-- Beside a thing that is not sought, while it shakes its head.
local again = picture(52, 52, circle(26, 26, 25, "orange", edge("white", 3)) .. icon("again", 26, 26, 38, "white"))
local function ring(c, size) return circle(size / 2, size / 2, size / 2 - 8, "none", edge("white", 15)) .. circle(size / 2, size / 2, size / 2 - 8, "none", edge(c, 9)) end

local function ti(number, ground, things, more)
  return node { "ti" .. number, off = number > 1 or nil, node { "BG", pic = ground, solid = true, more },
    node { "Btns", each(things, function(it)
      return node { it[1], pic = it[1], x = it[2], y = it[3], size = it[4], angle = it[5], solid = true }
    end) },
    node { "strip", x = 16, panel { "tiban", w = 100, h = 440, r = 26, x = -900, y = -20, each(4, function(i)
      return node { "slot" .. i, y = 267 - i * 106, node { "picture", pic = things[1][1], size = 84 },
        node { "Correct", pic = tick, x = 24, y = -24, off = true, anim = "pop" } }
    end) } } }
end

return function(t)
  return lesson {
    title = t.title, art = t.art, theme = "forest", intro = "找出左边的四样东西！", ask = "找出左边的四样东西！",
    voices = { PrimaryIntroduceT35L4 = "找出左边的四样东西！" }, sounds = { T35L4Found = "EffectBell" },
    node { "tiList", ti(1, shop, toys), ti(2, bottom, sea),
      ti(3, glade, wood, node { "BaoShi", pic = "gem-stone", size = 88, x = 483.7, y = -70.5 }) },
    node { "FindImg", each(4, function() return node { pic = picture(132, 132, ring("coral", 132)), run = { Picture = { fill = 5, filled = 0 } } } end) },
    node { "huidazhengque_texiao", off = true, run = { Particles = { count = 14 } } }, node { "copies" },
    node { "notThis", off = true, node { pic = again, x = 42, y = 40, anim = "pop" } },
    node { "guangquan_lv", pic = picture(116, 116, ring("leaf", 116)), off = true }, kids_of(t),
    node { "HuanChangStill", run = { ScreenWipe = {} } },
  }
end
