-- A bed of tall grass in the dinosaurs' forest, with signs at its rows and columns.
local indie_game, dinosaurs, burst = include "indiegame", include "dinosaurs", include "burst"

local function tuft(x, y) return stroke(("M%g %g l-7 -14 M%g %g v-19 M%g %g l7 -14"):format(x - 4, y, x, y, x + 4, y), "#2F9A48", 4.5) end
local grass = picture(88, 88, group(clay { rim = 4 }, rect(1, 1, 86, 86, 18, down("#9BE27A", "#5CC45C"))) .. tuft(27, 42) .. tuft(61, 52) .. tuft(37, 76))
local hollow = picture(88, 88, rect(3, 3, 82, 82, 18, down("#E2B87F", "#F7DFB2")))
local soil = picture(100, 100, rect(0, 0, 100, 100, 30, "#A9713F", drop(6, 6, .3)) .. rect(6, 6, 88, 88, 25, "#C48F58"), { pad = 18, slice = { 38, 38, 38, 38 } })
local bomb = picture(80, 80, stroke("M48 22 Q54 8 66 12", "wood", 4) .. path(star_path(68, 11, 10, .45, 7), "orange") .. circle(68, 11, 4, "sun")
  .. turn(28, 46, 24, rect(38, 18, 17, 12, 3, "soft")) .. circle(36, 49, 27, ball("#7A6FB0", "ink")) .. oval(26, 39, 7, 5, "white", 'opacity=".55"'))
local crater = picture(80, 80, path(star_path(40, 40, 37, .72, 9), "#6B4A5E") .. icon("close", 40, 40, 44, "orange"))
local board = picture(48, 48, rect(0, 0, 48, 48, 16, "paper", edge("wood", 3)), { pad = 3, slice = { 20, 20, 20, 20 } })

local function clues(name, lines, numbers)
  return node { name, off = true, each(lines, function()
    return node { "clue", pic = board, each(numbers, function() return label { text = "1", style = "head", font = 34 } end) }
  end) }
end

local templates = {
  node { "MapItem", size = 92, button = true, run = { MapItemT603L1 = { goName = "MapItem" } }, node { pic = hollow },
    node { "Bottom", x = 0 }, node { "Error", pic = crater, off = true }, node { "Mask", pic = grass }, focus(68, 68, 14) },
  node { "ZhaDan", run = { RecycleGo = { goName = "ZhaDan" } }, node { "blast", pic = burst(150), off = true },
    node { "picture", pic = bomb } },
  each(dinosaurs.names, function(name, kind)
    return dinosaurs.node { kind = kind, size = 82, nest = true, run = { RecycleGo = { goName = name } } }
  end) }

local cell = 92 * 1.35  -- on the guide's board, whose middle is at 0, -40
local function area(name, x, y, w, h, ...)
  return node { name, x = x, y = y, w = w, h = h, each({ ... }, function(more)
    return node { x = more[1] - x, y = more[2] - y, w = more[3], h = more[4] }
  end) }
end
local upper = -40 + cell / 2

return indie_game { theme = "forest", title = "寻找恐龙蛋", art = "sauropod", intro = "看数字，挖出所有的恐龙蛋！",
  levels = 100, stars = true, color = "leaf", result = { alwaysExit = true }, failure = { invitesRestart = true },
  voices = { T603L1Introduce = "数字是几，那排就有几个蛋，挖挖看！", T603L1Guide1 = "草里藏{cang2}着蛋和炸弹。",
    T603L1Guide2 = "左边两个一：这一行{hang2}有两个蛋，不挨{ai1}着。",
    T603L1Guide3 = "上面是二：这一列有两个蛋，挨{ai1}在一起。", T603L1Guide4 = "小心，挖到炸弹会少一颗爱心。" },
  sounds = { T603L1GameViewEnter = "EffectWhoosh", T603L1EggOpen = "EffectPop", T603L1Explode = "EffectBurst",
    T603L1Cry1 = "EffectChirp1", T603L1Cry2 = "EffectChirp2", T603L1Cry3 = "EffectChirp3", T603L1Cry4 = "EffectChirp4",
    T603L1Cry5 = "EffectChirp5" },
  templates = templates,
  guide = node { "GuideArea", x = 0,
    area("Guide1", 0, -40, 3 * cell + 44, 2 * cell + 44),
    area("Guide2", -269, upper, 136, 100, { -cell, upper, cell, cell }, { cell, upper, cell, cell }),
    area("Guide3", -cell, 142, 100, 86, { -cell, -40, cell, 2 * cell }),
    area("Guide4", 0, upper, cell, cell, { -529, 208, 190, 80 }) },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT603L1 = { longPrefabList = dinosaurs.names } },
    node { "Field", x = 0, node { "Soil", pic = soil }, node { "GroundMap", x = 0 }, clues("HorValueList", 5, 5), clues("VerticalValueList", 9, 3) },
    health { "hpList" },
    pill { id = "levelText", text = "第1关", w = 180, at = "top left", x = 236, y = -54 },
    pill { id = "timeText", text = "00:00", art = "alarm-clock", w = 200, at = "top right", x = -126, y = -54 },
    mascot { size = 170, friend = "plum", x = -550, y = -256 } } }
