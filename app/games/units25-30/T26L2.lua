-- The engine room. A wire swings from the battery through the switches, in turn above and below their row. Its third
-- part is flat, and so crosses the first where that is steep: the eye does not slip from one to the other.
local planets = include "planets"
local orders = { { "AB", "BA", "BA" }, { "ABC", "BCA", "CAB" }, { "BACD", "CDAB", "ABCD" } }
local row_y, battery_x = -124, -500

local function switch_x(letter, count) return 22 + (letter:byte() - 64 - (count + 1) / 2) * (count == 4 and 210 or 270) end
local function wire(name, order, wiring, k, c, width)
  local from = k == 1 and battery_x or switch_x(order:sub(k - 1, k - 1), #order)
  local to = switch_x(order:sub(k, k), #order)
  local swing = (k == 3 and 125 or math.min(110 + math.abs(to - from) * .18, 225)) * ((k + wiring // 3) % 2 == 1 and 1 or -1)
  return node { name, run = { DrawMesh = { scale = 1, width = width, color = c },
    BezierSpline = { points = { { from, row_y }, { from, row_y + swing }, { to, row_y + swing }, { to, row_y } } } } }
end

local function knob(c, sign)
  return picture(112, 112, circle(56, 56, 54, "#FFFFFF", clay { rim = 4, drop = 4 }) .. circle(56, 55, 43, ball(light(c, .4), c)) .. sign, { pad = 14 })
end
local off = knob("coral", stroke("M42 40 A21 21 0 1 0 70 40 M56 30 V54", "#FFFFFF", 8))
local on = knob("leaf", icon("check", 56, 55, 56, "white"))
local engine = picture(150, 110, group(clay { rim = 6, drop = 4 }, path("M4 14 L44 32 V78 L4 96z", "stone"), rect(34, 12, 112, 86, 36, "sky"))
  .. circle(96, 55, 32, "#FFFFFF") .. art("gear", 96, 55, 54), { pad = 14 })
local flame = picture(64, 56, path("M64 2 Q20 0 0 28 Q20 56 64 54z", "orange") .. path("M64 14 Q36 12 24 28 Q36 44 64 42z", "#FFE766"))
-- The ship that the engines drive: an open flap on its side shows the switches.
local wall = picture(1260, 430, group(clay { rim = 10, drop = 8 },
  path("M50 10 H1040 Q1252 40 1256 215 Q1252 390 1040 420 H50 Q4 420 4 374 V56 Q4 10 50 10z", down("#FFFFFF", "#E2DCF8", "#B9ACE6")))
  .. path("M1112 84 Q1216 110 1226 206 H1112z", down("#BFF0FF", "#5FC4F4"), edge("#8FB4EA", 8)) .. stroke("M1140 112 Q1182 132 1196 172", "#FFFFFF", 8, 'opacity=".8"')
  .. rect(1110, 250, 116, 16, 8, "coral") .. rect(1110, 280, 100, 12, 6, "sun")
  .. rect(30, 32, 1056, 366, 40, "#8FB4EA") .. rect(42, 42, 1032, 346, 32, down("#3A3990", "#25246A"))
  .. times(75, function(i) return circle(84 + (i - 1) % 15 * 68, 82 + (i - 1) // 15 * 67, 3, "#6E6CC8") end)
  .. times(4, function(i) return circle(i % 2 == 0 and 62 or 1054, i < 3 and 62 or 368, 8, "#8FB4EA") end), { pad = 20 })
local mount = picture(90, 40, path("M16 0 H74 L88 40 H2z", across("#FFFFFF", "#C9BEEE")))
local shining = picture(220, 220, circle(110, 110, 108, glow({ "#FFF27A", .3, 1 }, { "#FFE14A", 1, 0 })))

local function board(wirings, round)
  local ti, count = "ti" .. round, round + 1
  return node { ti, off = true, node { pic = wall, x = 0, y = -134 },
    node { "machines", each(count, function(i)
      return node { ti .. "jiqi" .. i, x = (i - (count + 1) / 2) * 240, y = 150, run = { Anim = {} },
        node { pic = mount, y = -62 }, node { "faguang", pic = shining, off = true, anim = "pulse" }, node { "flame", pic = flame, x = -100, off = true, anim = "pulse" },
        node { pic = engine }, node { "baozha", pic = planets.burst, size = 160, off = true, anim = "pop" } }
    end) },
    node { "xian", each(wirings, function(order, wiring)
      return node { ti .. "xian" .. wiring, off = true,
        each(count, function(k) return wire("wire", order, wiring, k, "#9FDEFF", 12) end),
        each(count, function(k) return wire(("Line%d_%d_%d"):format(round, wiring, k), order, wiring, k, "#FFC933", 13) end) }
    end) },
    node { "battery", pic = "battery", size = 130, x = battery_x, y = row_y },
    node { "switches", each(count, function(i)
      local letter = string.char(64 + i)
      return node { ti .. "Anniu" .. letter, x = switch_x(letter, count), y = row_y, size = 112, run = { Anim = {} },
        node { "OFF", pic = off }, node { "ON", pic = on, off = true }, focus(112, 112, 56) }
    end) } }
end

return lesson {
  theme = "space", intro = "从电池出发，顺着电线按开关！", friend = "pear",
  sounds = { T26L2YinqingChuxian = "EffectLift", T26L2AnniuChuxian = "EffectPop", T26L2Baozha = "EffectBurst",
    T26L2TimukuangTuichang = "EffectWhoosh" },
  planets.night "belt", each(orders, board), mascot { friend = "pear", size = 130, x = 556, y = 66 },
}
