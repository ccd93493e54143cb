-- Sixteen birds that are vegetables, by level; they look to the left. Drawn in a box of 80 x 80.
local green = "#3FA84E"
local function leaves(c, count, length)
  return times(count, function(i) return turn((i - (count + 1) / 2) * 28, 40, 22, oval(40, 22 - length / 2, 5, length / 2 + 2, c)) end)
end
local function ribs(c) return stroke("M40 19 V69 M30 21 Q20 44 30 67 M50 21 Q60 44 50 67", c, 2.2) end
local function root(c) return path("M30 62 L40 82 L50 62z", c) end

local birds = {  -- colour, half width, half height, what lies behind the body, what lies on it
  { "#A5683A", 26, 23, path("M26 28 L40 10 L54 28z", "#A5683A"), path("M17 54 Q40 46 63 54 Q56 68 40 67 Q24 68 17 54z", "#F1D3A0") },
  { "#B99AC9", 24, 26, leaves(green, 1, 12), stroke("M22 56 Q40 63 58 56 M28 65 Q40 69 52 65 M28 25 Q40 29 52 25", "#8C6AA6", 2.4) },
  { "#FF5648", 27, 24, "", path(star_path(40, 21, 13, .4), green) },
  { "#FFD33D", 20, 29, "", ribs("#F0A800") .. path("M19 46 Q20 76 40 74 Q60 76 61 46 Q54 66 40 68 Q26 66 19 46z", "#62C24F") },
  { "#F3FAE0", 23, 26, circle(25, 22, 13, "#7ED05E") .. circle(55, 22, 13, "#7ED05E") .. circle(40, 15, 14, "#96DE70"), ribs("#CFE6A8") },
  { "#FFF6F0", 27, 22, path("M30 28 Q38 18 37 6 H44 Q43 18 50 28z", "#F3E2D8"), ribs("#D9BFDA") },
  { "#FF8A2A", 20, 25, leaves(green, 3, 18) .. root("#FF8A2A"), stroke("M42 56 h14 M30 63 h12", "#D96410", 2.4) },
  { "#F6FBEA", 17, 27, leaves("#2E9E57", 3, 26), stroke("M34 70 l-4 8 M40 71 v8 M46 70 l4 8", "#D8C9A0", 2.4) .. path("M26 28 Q40 8 54 28z", "#A6DE82") },
  { "#8447CF", 22, 29, leaves(green, 1, 12), path("M22 28 Q40 2 58 28 L48 24 L40 30 L32 24z", green) },
  { "#FF6E9C", 25, 23, leaves("#55C065", 3, 18) .. root("white"), path("M20 57 Q40 51 60 57 Q52 68 40 67 Q28 68 20 57z", "white") },
  { "#FBEBD0", 21, 24, "", path("M8 30 Q10 4 40 4 Q70 4 72 30 Q40 36 8 30z", "#E8483F") .. circle(26, 19, 5, "white") .. circle(46, 13, 4, "white") .. circle(58, 23, 4, "white") },
  { "#EDF3C8", 17, 30, path("M28 26 L36 -4 L44 18 L54 -2 L53 28z", "#7DBE58"), stroke("M26 56 h28 M29 65 h22", "#B9CD80", 2.4) },
  { "#BDE8A6", 26, 22, turn(-26, 40, 30, oval(40, 10, 12, 16, "#1F8A4C")) .. turn(26, 40, 30, oval(40, 10, 12, 16, "#2BA05A")), ribs("#8ACB78") },
  { "#5FAF8A", 26, 25, path("M18 30 L22 10 L32 20 L40 4 L48 20 L58 10 L62 30z", "#9A62C0"), stroke("M22 56 q6 8 12 0 q6 8 12 0 q6 8 12 0", "#357E62", 2.6) },
  { "#F79A1E", 30, 23, rect(36, 10, 8, 14, 3, "#7A5A2A") .. path("M16 32 L14 12 L30 24z M64 32 L66 12 L50 24z", "ink"), ribs("#D2700A") },
  { "#E0203A", 19, 26, path("M26 58 Q36 86 68 76 Q54 70 56 54z", "#E0203A") .. stroke("M40 20 Q38 6 50 5", green, 5), path("M26 26 Q40 10 54 26z", green) },
}

return each(birds, function(bird)
  local c, rx, ry, behind, on = table.unpack(bird)
  local face = 40 - rx
  return {
    body = picture(80, 80, group(clay { rim = 3 }, behind, path(("M%g 40 l-13 6 l13 6z"):format(face + 3), "#FFB300", edge("#E88A00", 2)),
      oval(40, 44, rx, ry, c, edge(deep(c, .3), 1.6)), on) .. circle(face + 13, 39, 6.5, "white", edge("ink", 1)) .. circle(face + 11.5, 39, 3.6, "ink"), { pad = 10 }),
    wing = picture(32, 22, path("M2 10 Q14 -2 30 3 Q26 20 12 20 Q3 18 2 10z", deep(c, .2), edge("white", 1.6)), { pad = 2 }) }
end)
