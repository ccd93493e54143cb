-- Animals who play or tussle with the friends, and are drawn as they are: round, soft, in any of two moods.
--   local beast = include "beasts"
--   node { pic = beast("rhinoceros", 220) }, node { pic = beast("boar", 120, "sad") }
local thin = clay { rim = 5, dark = .36 }
local function both(shape) return shape .. group('transform="translate(240 0) scale(-1 1)"', shape) end
local function soft(...) return group(thin, ...) end
local function skin(c) return ball(light(c, .34), c, { deep(c, .14), 1 }) end
local function nostrils(y, apart, c) return both(oval(120 - apart, y, 5, 7, c)) end

-- Shapes in a box of 240, the feet at its lower edge. `behind` the body, `snout` on the face, `top` before all.
local beasts = {
  rhinoceros = { "#8FA6E6", eyes = 106,
    behind = both(soft(oval(66, 50, 19, 27, "#8FA6E6", 'transform="rotate(-24 66 50)"')) .. oval(66, 53, 9, 16, "#F3A9C4", 'transform="rotate(-24 66 53)"')),
    snout = soft(oval(120, 154, 55, 34, "#B9C8F5")) .. nostrils(164, 30, "#5A6BB0"),
    top = soft(path("M98 146 Q108 118 120 74 Q134 116 142 146 Q120 158 98 146z", down("#FFFFFF", "#FFE7BE"), edge("#FFF3DC", 5)))
      .. soft(path("M110 74 Q116 62 121 48 Q127 62 131 74 Q120 80 110 74z", down("#FFFFFF", "#FFE7BE"), edge("#FFF3DC", 4))) },
  bison = { "#B9784A", eyes = 118,
    behind = both(soft(path("M58 84 Q18 84 22 40 Q40 58 74 56z", down("#FFFFFF", "#FFDFA8"), edge("#FFF0CF", 7)))
      .. soft(oval(44, 104, 22, 12, "#B9784A", 'transform="rotate(-16 44 104)"'))),
    snout = soft(oval(120, 162, 46, 30, "#EFC59B")) .. nostrils(156, 22, "#7A4527"),
    top = soft(path("M60 96 Q50 56 86 54 Q96 30 122 40 Q150 28 158 54 Q192 58 180 96 Q164 84 152 96 Q136 82 120 98 Q104 82 88 96 Q76 84 60 96z", "#7A4A30", edge("#7A4A30", 6))) },
  boar = { "#C98B6B", eyes = 114,
    behind = both(soft(path("M52 92 L40 36 L94 58z", "#C98B6B", edge("#C98B6B", 12))) .. path("M58 78 L52 52 L78 62z", "#F3A9A0", edge("#F3A9A0", 6))),
    snout = soft(oval(120, 152, 38, 27, "#F5B5A3")) .. nostrils(150, 13, "#8A3F3A")
      .. both(soft(path("M78 172 Q66 158 72 138 Q86 148 92 166z", "#FFFFFF", edge("#FFF8E6", 4)))),
    top = soft(path("M84 70 L88 34 L104 50 L120 22 L136 50 L152 34 L156 70 Q120 54 84 70z", "#7A4A3C", edge("#7A4A3C", 8))) },
  dragon = { "#45BE8C", eyes = 108,
    behind = both(soft(path("M62 156 Q22 150 4 78 Q26 92 36 74 Q48 96 72 84z", "#8A7BF0", edge("#8A7BF0", 8)))
      .. soft(path("M80 66 Q56 44 60 12 Q88 26 104 56z", down("#FFFFFF", "#FFDFA8"), edge("#FFF0CF", 6)))),
    snout = soft(oval(120, 154, 50, 31, "#A9EBC6")) .. nostrils(146, 20, "#1F7A57"),
    top = soft(path("M92 68 L98 36 L110 52 L120 24 L130 52 L142 36 L148 68 Q120 54 92 68z", "#FF9F5A", edge("#FF9F5A", 8))) },
  monkey = { "#B5774C", eyes = 112,
    behind = soft(stroke("M184 196 Q236 200 228 150 Q222 118 204 132", "#9C6038", 13))
      .. both(soft(circle(38, 104, 27, "#B5774C")) .. circle(38, 106, 15, "#F5BDA0")),
    snout = soft(oval(93, 112, 33, 34, "#FBE0BE") .. oval(147, 112, 33, 34, "#FBE0BE") .. oval(120, 160, 55, 40, "#FBE0BE")) .. nostrils(148, 9, "#8A5030"),
    top = soft(path("M96 62 Q98 32 112 44 Q118 22 128 42 Q144 30 144 62 Q120 50 96 62z", "#8A5030", edge("#8A5030", 6))) },
  cat = { "#FFB65C", eyes = 118,
    behind = soft(stroke("M186 200 Q236 196 222 150 Q216 130 204 140", "#F09A3A", 15))
      .. both(soft(path("M58 96 L50 34 L104 58z", "#FFB65C", edge("#FFB65C", 14))) .. path("M66 80 L61 50 L88 62z", "#FFA6B8", edge("#FFA6B8", 6))),
    snout = soft(oval(120, 164, 42, 29, "#FFF1D8")) .. path("M110 148 h20 l-10 11z", "coral", edge("coral", 5))
      .. both(stroke("M66 156 L38 150 M66 168 L40 174", "#C9772A", 4)),
    top = stroke("M120 62 V84 M98 66 L102 84 M142 66 L138 84", "#E58A2E", 9) },
  rabbit = { "#F6F0FF", eyes = 124,
    behind = both(soft(oval(88, 38, 20, 48, "#F6F0FF", 'transform="rotate(-10 88 38)"')) .. oval(88, 40, 9, 34, "#FFB3CC", 'transform="rotate(-10 88 40)"')),
    snout = path("M111 152 h18 l-9 10z", "#FF7FA6", edge("#FF7FA6", 5)), top = "" },
  dog = { "#E0A468", eyes = 112,
    behind = soft(stroke("M188 196 Q224 184 222 152", "#B9743C", 17)),
    snout = soft(oval(120, 160, 46, 33, "#FFF1DC")) .. oval(120, 144, 15, 11, "ink"),
    top = both(soft(path("M78 58 Q34 44 22 96 Q22 134 46 132 Q66 112 78 58z", "#A9653A", edge("#A9653A", 5)))) },
  penguin = { "#5C78D8", eyes = 116, behind = "",
    snout = soft(oval(92, 122, 32, 36, "#FFFFFF"), oval(148, 122, 32, 36, "#FFFFFF"), oval(120, 168, 56, 42, "#FFFFFF"))
      .. soft(path("M98 144 Q120 132 142 144 Q132 166 120 170 Q108 166 98 144z", "#FF9A3C", edge("#FF9A3C", 4))), top = "" },
  squirrel = { "#D07A48", eyes = 116,
    behind = soft(path("M168 206 Q244 214 232 128 Q226 64 184 76 Q208 104 186 136 Q166 166 168 206z", "#B45F34", edge("#B45F34", 8)))
      .. both(soft(circle(66, 58, 20, "#D07A48")) .. circle(67, 60, 10, "#F7B79A")),
    snout = soft(oval(120, 164, 48, 32, "#FFE9CC")) .. oval(120, 149, 10, 8, "ink"),
    top = stroke("M120 56 V86 M100 60 V82 M140 60 V82", "#8A4526", 8) },
  scorpion = { "#F0813C", eyes = 128, low = true,
    behind = soft(table.concat(each({ { 176, 92, 25 }, { 194, 62, 22 }, { 186, 33, 19 }, { 160, 18, 16 } }, function(ring)
      return circle(ring[1], ring[2], ring[3], "#E06A28")
    end)), path("M150 4 Q120 2 112 38 Q134 40 152 30z", "#A9394A", edge("#A9394A", 6)))
      .. both(stroke("M56 178 Q28 176 18 202 M66 196 Q44 198 36 222", "#C9561E", 12) .. stroke("M58 150 Q34 146 30 122", "#E06A28", 17)
      .. soft(path("M30 128 Q-4 112 10 74 Q20 66 26 92 Q38 60 52 76 Q62 112 30 128z", "#F0813C", edge("#F0813C", 5)))),
    snout = "", top = "" },
}
local mouths = { smile = stroke("M102 190 q18 14 36 0", "#5A2340", 6), sad = stroke("M105 199 q15 -15 30 0", "#5A2340", 6) }
local function eye(x, y, mood)
  if mood == "sad" then return stroke(("M%g %g l16 8 l-16 8"):format(x - 8, y - 8), "#43214A", 6) end
  return oval(x, y, 11, 15, down("#5B3560", "#2E1736")) .. circle(x - 3, y - 6, 4.2, "#FFFFFF") .. circle(x + 4, y + 6, 2, "#FFFFFF", 'opacity=".7"')
end

return function(name, size, mood)
  local beast = known(beasts, name, "beast")
  mood = mood or "smile"
  local c, y = beast[1], beast.eyes
  local fill, shoe = skin(c), deep(c, .2)
  local feet = both(soft(oval(92, 220, 24, 13, shoe)))
  local arms = beast.low and "" or both(soft(oval(38, 164, 15, 27, fill, 'transform="rotate(24 38 164)"')))
  local trunk = beast.low and { 120, 84, 176, 106, 196, 158, 168, 206, 120, 218, 72, 206, 44, 158, 64, 106 }
    or { 120, 50, 180, 70, 206, 134, 184, 194, 120, 218, 56, 194, 34, 134, 60, 70 }
  return picture(size, size, zoom(size / 240, oval(120, 230, 70, 8, "#3A1A7A", 'opacity=".18" ' .. blur(3)) .. beast.behind .. feet .. arms
    .. group(clay { rim = 10, dark = .36, bright = .55 }, path(curve(trunk), fill)) .. both(oval(58, y + 28, 15, 9, "coral", 'opacity=".4"'))
    .. beast.snout .. beast.top .. (mood == "sad" and both(eye(84, y, mood)) or eye(84, y) .. eye(156, y)) .. mouths[mood]), { pad = size * .05 })
end
