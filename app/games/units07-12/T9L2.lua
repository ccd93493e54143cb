-- In the workshop a board comes down with a tool, and a belt stops two things above two boxes.
local props = include "props"
local steel, dark = "#B7C3DE", "#7F74B0"
local function slanted(...) return turn(40, 50, 50, props.drawing(...)) end

local drawings = {
  pliers = slanted(stroke("M46 46 Q26 70 34 102 M54 46 Q74 70 66 102", "coral", 12),
    path("M48 -4 Q32 8 34 34 Q38 52 50 52 Q62 52 66 34 Q68 8 52 -4 L54 22 H46z", steel)) .. turn(40, 50, 50, circle(50, 37, 5, dark)),
  trowel = slanted(stroke("M50 50 V70", dark, 7), path("M50 -8 L78 52 H22z", steel, edge(steel, 5)), stroke("M50 74 V102", "wood", 15)),
  axe = slanted(stroke("M54 6 V102", "wood", 12), path("M66 10 H44 L18 0 Q6 24 18 48 L44 34 H66z", steel)),
  fork = slanted(stroke("M36 0 V26 Q36 42 50 42 Q64 42 64 26 V0 M50 0 V60", steel, 7), stroke("M50 60 V102", "pink", 13)),
  drill = props.drawing(rect(0, 27, 30, 7, 3, dark), rect(20, 20, 16, 20, 4, steel), path("M58 44 H80 L86 82 H64z", "ink"),
    rect(32, 10, 64, 38, 14, "sun"), rect(52, 78, 44, 16, 6, "sun"), rect(50, 48, 10, 12, 3, "coral")) .. stroke("M72 22 H86 M72 32 H86", "ink", 3),
  wire = stroke("M6 78 Q20 86 30 78 M76 70 Q90 62 94 30", "#C9773A", 5) .. times(5, function(i)
    return oval(22 + i * 10, 54, 16, 28, "none", edge(i % 2 == 0 and "#E8964A" or "#C9773A", 5))
  end),
  nut = props.drawing(path("M30 14 H70 L92 50 L70 86 H30 L8 50z", steel, edge(steel, 5))) .. circle(50, 50, 21, dark) .. circle(50, 52, 15, "ink"),
  screw = props.drawing(path("M39 28 H61 V76 L50 98 L39 76z", steel), oval(50, 20, 29, 17, steel))
    .. stroke("M36 48 L64 41 M36 60 L64 53 M36 72 L64 65 M42 83 L60 78", dark, 4) .. stroke("M37 19 H63 M50 11 V27", "ink", 4.5),
  nail = times(2, function(i)
    return turn(i * 36 - 54, 50, 120, props.drawing(path("M45 16 H55 V74 L50 94 L45 74z", dark), oval(50, 15, 17, 7, dark)))
  end),
  holes = props.drawing(rect(2, 50, 96, 42, 6, "wood")) .. times(3, function(i) return oval(i * 28 - 6, 68, 8, 7, deep("wood", .7)) end)
    .. props.drawing(path("M44 4 H56 V52 L50 64 L44 52z", steel)) .. stroke("M44 28 L56 20 M44 40 L56 32 M44 52 L56 44", dark, 3.5),
}
local function shown(name, size) return node { name, pic = props.picture(drawings[name] or props.stock(name), size) } end

local tools = {  -- key, name, picture, what it is for, and what it is not for
  { "Laohuqian", "钳子", "pliers", "wire", "balloon" }, { "Sanjiaochan", "泥刀", "trowel", "brick", "socks" },
  { "Fuzi", "斧头", "axe", "wood", "light-bulb" }, { "Banshou", "扳手", "wrench", "nut", "yarn" },
  { "Qizi", "螺丝刀", "screwdriver", "screw", "candle" }, { "Chazi", "叉子", "fork", "spaghetti", "gear" },
  { "Chizi", "尺子", "straight-ruler", "memo", "egg" }, { "Dianzuan", "电钻", "drill", "holes", "cupcake" },
  { "Chuizi", "锤子", "hammer", "nail", "glasses" },
}
local apart = 227  -- each box from the middle

local flat = { glasses = -20 }  -- low pictures come down onto their tray
local function thing(name)
  local picture = shown(name, 148)
  picture.y = flat[name] or 14  -- in the sign it then stands in the middle
  return picture
end
local function pairs_of(tool)
  return each(2, function(variant)
    return node { "question" .. tool[1] .. variant, y = 58, off = true, node { "A", x = -apart, thing(tool[3 + variant]) },
      node { "B", x = apart, thing(tool[6 - variant]) } }
  end)
end

local pegboard = picture(480, 400, stroke("M70 0 V210 M410 0 V210", dark, 7) .. group(clay { rim = 6, drop = 8 }, rect(-10, 166, 500, 246, 28, "orange"))
  .. rect(2, 178, 476, 222, 18, "#FFF3D6") .. stroke("M228 282 v30 M213 297 h30", "orange", 8)
  .. rect(262, 186, 204, 208, 26, "white", 'stroke="#D69A5E" stroke-width="4" stroke-dasharray="12 10"'), { pad = 24 })
local belt = picture(1600, 50, rect(0, 0, 1600, 50, 0, down("#6B5A9E", "#4F3F8A")) .. rect(0, 44, 1600, 6, 0, "sun"))
local rollers = picture(1280, 24, times(16, function(i) return circle(i * 80 - 40, 12, 11, "#B9AEDD") .. circle(i * 80 - 40, 12, 4, "ink") end))
-- Beneath the things, also while its box is selected
local function tray(number)
  return node { x = (2 * number - 3) * apart, y = -148, pic = picture(250, 46, group(clay { rim = 5, drop = 5 }, oval(125, 22, 122, 21, "sun"))
    .. oval(125, 19, 96, 11, "#FFF3D6"), { pad = 12 }) }
end
local function box(number)
  return node { "xiangzi" .. number, x = (2 * number - 3) * apart, y = -96, w = 250, h = 290, button = true, focus(250, 204, 30) }
end

return lesson {
  theme = "factory", intro = "给工具找搭档！", friend = "pear", voices = each(tools, function(tool) return tool[2] .. "要和哪个一起用？" end),
  sounds = { T9L2CSD = "EffectEngine", T9L2TS = "EffectDrop", T9L2Zhengque = "EffectReward" },
  props.dressed(mascot { friend = "plum", x = -490, y = -76, size = 230, arms = "point" }, props.hard_hat),
  node { pic = belt, y = -172 }, tray(1), tray(2), box(1), box(2),
  node { x = 124, y = -280, scale = 1.9, node { "tiban", y = 492, node { scale = 1 / 1.9, x = -65.3, y = -20,
    node { pic = pegboard, y = 100 },
    each(tools, function(tool, i) return node { "tip" .. i .. tool[1], x = -120, off = true, shown(tool[3], 146) } end) } } },
  node { x = -640, node { "chuansongdai", x = 1920, y = -144,
    each(5, function(i) return node { pic = rollers, x = (i - 3) * 1280, y = -40 } end), each(tools, pairs_of) } },
  node { "daduilizi", pic = "sparkles", size = 190, off = true },
}
