-- Nine little dinosaurs and their eggs, each kind in a colour and with a sign of its own.
-- dinosaurs.node { kind =, size = }: a node with the clips "dan" (the egg), "chusheng" (it hatches), "idle" and "stand".
local function eye(x, y) return circle(x, y, 4.6, "white") .. circle(x + 1, y, 2.8, "ink") end
local function smile(x, y) return stroke(("M%g %g q4 4 8 0"):format(x, y), "ink", 1.8) end
local function legs(c) return rect(32, 72, 12, 22, 5, deep(c, .15)) .. rect(54, 72, 12, 22, 5, deep(c, .15)) end
local function four_legged(c) return legs(c) .. path("M30 54 Q14 66 3 58 Q8 80 34 80z", c) .. oval(48, 64, 27, 19, c) end
local function head(c, x, y) return oval(x, y, 17, 14, c) .. eye(x + 2, y - 3) .. smile(x + 4, y + 5) end
local function two_legged(c, behind)
  return (behind or "") .. legs(c) .. path("M36 56 Q18 72 3 62 Q10 86 42 82z", c) .. oval(49, 62, 20, 23, c)
    .. oval(56, 66, 10, 15, light(c, .6)) .. stroke("M62 54 l11 4", deep(c, .15), 6)
end
local function spikes(c, points)
  return times(#points, function(i) return path(("M%g %g l7 -17 l7 17z"):format(points[i][1], points[i][2]), c, edge(c, 3)) end)
end

local kinds = {
  { "JiaLong", "#F0503C", function() return circle(50, 58, 13, "white") end,
    function(c) return circle(7, 58, 8, deep(c, .3)) .. four_legged(c) .. path("M21 64 Q26 38 50 40 Q70 42 72 64z", deep(c, .3))
      .. circle(36, 55, 4, "sun") .. circle(48, 48, 4, "sun") .. circle(60, 55, 4, "sun") .. head(c, 80, 64) end },
  { "JianLong", "#3FB552", function() return path("M50 42 L66 71 H34z", "white", edge("white", 3)) end,
    function(c) return spikes("orange", { { 20, 56 }, { 33, 48 }, { 47, 47 }, { 59, 53 } }) .. four_legged(c) .. head(c, 81, 64) end },
  { "JiLong", "#2F8FF0", function() return stroke("M29 52 q10 -9 21 0 t21 0 M28 68 q11 -9 22 0 t22 0", "white", 6) end,
    function(c) return two_legged(c, path("M16 66 Q10 26 50 30 V66z", "coral")) .. oval(60, 28, 17, 15, c) .. oval(78, 33, 17, 8, c) .. eye(62, 24) .. smile(72, 34) end },
  { "LiangLong", "#F5B400", function() return path(star_path(50, 59, 19, .5), "white", edge("white", 2)) end,
    function(c) return four_legged(c) .. stroke("M62 60 Q72 46 72 22", c, 15) .. head(c, 78, 18) .. circle(40, 56, 4, deep(c, .2)) .. circle(52, 60, 3, deep(c, .2)) end },
  { "SanJiaoLong", "#8A5CF0", function() return path("M50 39 L66 58 L50 77 L34 58z", "white") end,
    function(c) return four_legged(c) .. oval(68, 48, 17, 23, "pink") .. path("M72 46 l4 -22 l6 22z M82 48 l9 -19 l0 22z", "paper", edge("#E8D9B0", 1.5)) .. head(c, 79, 58) end },
  { "SheJingLong", "#12B5B0", function() return path("M56 41 A18 18 0 1 0 66 68 A15 15 0 0 1 56 41z", "white") end,
    function(c) return turn(-30, 34, 86, oval(34, 86, 14, 6, deep(c, .2))) .. turn(30, 62, 86, oval(62, 86, 14, 6, deep(c, .2)))
      .. path("M26 66 L3 72 L28 82z", c) .. oval(46, 73, 26, 14, c) .. stroke("M60 70 Q76 56 66 30", c, 13) .. head(c, 74, 26) end },
  { "YiLong", "#FF74B4", function() return icon("heart", 50, 58, 44, "white") end,
    function(c) return path("M46 50 L2 34 Q8 66 44 72z M54 50 L98 44 Q88 70 56 72z", deep(c, .2)) .. stroke("M45 80 V92 M56 80 V92", deep(c, .3), 5)
      .. oval(50, 64, 14, 20, c) .. path("M44 26 L24 14 L42 38z", deep(c, .2)) .. path("M62 26 L92 36 L62 41z", "sun") .. circle(53, 32, 15, c) .. eye(57, 29) end },
  { "ZhongTouLong", "#9A6238", function() return stroke("M50 44 V72 M36 58 H64", "white", 9) end,
    function(c) return two_legged(c) .. circle(60, 20, 15, "#FFE0A8") .. head(c, 65, 32) end },
  { "BaWangLong", "#FF8F3A", function() return stroke("M28 62 l11 -10 l11 12 l11 -12 l11 10", "white", 6) end,
    function(c) return two_legged(c) .. rect(44, 8, 48, 34, 15, c) .. path("M66 32 l4 7 l4 -7 l4 7 l4 -7 l4 7 l3 -7z", "white") .. eye(64, 19) end },
}

local shell = "M50 6 C72 6 86 42 86 62 C86 84 70 96 50 96 C30 96 14 84 14 62 C14 42 28 6 50 6z"
local function drawn(size, shapes) return picture(size, size, zoom(size / 100, group(clay { rim = 3 }, shapes)), { pad = 4 }) end
local function still(value) return { 0, value, .1, value } end

local dinosaurs = { names = each(kinds, function(kind) return kind[1] end) }

function dinosaurs.egg(kind, size)
  local _, c, sign = table.unpack(kinds[kind])
  return drawn(size, path(shell, down(light(c, .25), c), edge("white", 4)) .. sign())
end
function dinosaurs.baby(kind, size) return drawn(size, kinds[kind][4](kinds[kind][2])) end

function dinosaurs.node(t)  -- { kind = 1 to 9, size =, nest = true: it keeps sitting in half of its shell }
  local name, size = kinds[t.kind][1], t.size
  local half = t.nest and node { pic = drawn(size, path("M16 70 l11 8 l11 -8 l12 9 l12 -9 l11 8 l11 -8 C84 88 70 98 50 98 C30 98 16 88 16 70z", "#FFF3D6", edge("#E8C98E", 2))) }
  local clips = {
    dan = { parts = { egg = { alpha = still(1) }, baby = { alpha = still(0) } } },
    stand = { parts = { egg = { alpha = still(0) }, baby = { alpha = still(1) } } },
    idle = { loop = true, parts = { egg = { alpha = still(0) }, baby = { y = { 0, 0, .5, size / 20, 1, 0 } } } },
    chusheng = { parts = {
      egg = { turn = { 0, 0, .1, 14, .25, -14, .4, 14, .5, 0 }, alpha = { 0, 1, .5, 1, .6, 0 } },
      baby = { scale = { 0, 0, .5, 0, .8, 1.2, 1, 1 } } } } }
  local run = { Anim = { clips = clips } }
  for class, fields in pairs(t.run or {}) do run[class] = fields end
  return node { t[1] or name, size = size, run = run,
    node { "egg", pic = dinosaurs.egg(t.kind, size) },
    node { "baby", x = 0, node { pic = dinosaurs.baby(t.kind, size), y = t.nest and size * .06 or 0 }, half } }
end

return dinosaurs
