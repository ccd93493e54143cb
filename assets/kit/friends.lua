-- The fruit friends: five characters drawn by one function, in any mood and pose.
--   friend("orange", 260, {mood = "happy", arms = "up"}) -> picture
-- Moods: smile happy cheer sad wow blink. Arms: down up wave point hold.

local apple = { 120, 52, 178, 74, 202, 134, 178, 192, 120, 214, 62, 192, 38, 134, 62, 74 }
local pear = { 120, 44, 158, 66, 172, 110, 196, 150, 176, 200, 120, 216, 64, 200, 44, 150, 68, 110, 82, 66 }
local berry = { 120, 54, 178, 62, 200, 108, 184, 164, 150, 202, 120, 214, 90, 202, 56, 164, 40, 108, 62, 62 }
local seeds = { { 66, 120 }, { 176, 118 }, { 82, 172 }, { 158, 174 }, { 120, 196 }, { 150, 84 }, { 94, 90 } }

local kinds = {
  orange = { shape = apple, top = "leaf", color = "#FF9A2E", cheek = "#FF6B4A", belly = "#FFC76B" },
  strawberry = { shape = berry, top = "crown", color = "#FF5C7A", cheek = "#E8305A", belly = "#FF93A8", seeds = seeds, shoulder = 66 },
  blueberry = { shape = apple, top = "star", color = "#5B8CFF", cheek = "#E86AB0", belly = "#94B8FF" },
  pear = { shape = pear, top = "leaf", color = "#B9DC3F", cheek = "#FF9B6B", belly = "#DDF08A", face = 138, shoulder = 65, shine = { 100, 80 } },
  plum = { shape = apple, top = "leaf", color = "#A46BF2", cheek = "#FF78B8", belly = "#C9A2FF" },
}

-- Degrees from hanging down: left, right
local poses = { down = { 22, 22 }, up = { 155, 155 }, wave = { 22, 155 }, point = { 22, 88 }, hold = { 60, 60 } }

local function laugh(x, y)
  return path(("M%g %g q0 30 26 30 q26 0 26 -30 q-26 7 -52 0z"):format(x - 26, y), "#8A2340")
    .. path(("M%g %g q16 -12 32 0 q-6 9 -16 9 q-10 0 -16 -9z"):format(x - 16, y + 21), "#FF7E93")
end
local mouths = {
  happy = laugh, cheer = laugh,
  sad = function(x, y) return stroke(("M%g %g q15 -16 30 0"):format(x - 15, y + 16), "#5A2340", 6) end,
  wow = function(x, y) return oval(x, y + 13, 11, 14, "#8A2340") .. oval(x, y + 20, 7, 5, "#FF7E93") end,
  smile = function(x, y) return stroke(("M%g %g q18 18 36 0"):format(x - 18, y + 3), "#5A2340", 6) end,
}
mouths.blink = mouths.smile

local function eye(mood, x, y)
  if mood == "cheer" then return stroke(("M%g %g q11 -16 22 0"):format(x - 11, y + 5), "#43214A", 7) end
  if mood == "blink" then return stroke(("M%g %g q11 8 22 0"):format(x - 11, y), "#43214A", 6) end
  return oval(x, y, 11, 15, down("#5B3560", "#2E1736"))
    .. circle(x - 3, y - 6, 4.2, "#FFFFFF") .. circle(x + 4, y + 6, 2, "#FFFFFF", 'opacity=".7"')
end

local function face(kind, mood)
  local y = kind.face or 128
  local tear = path(("M%g %g q-9 14 0 18 q9 -4 0 -18z"):format(76, y + 20), "#7FD3FF")
  return eye(mood, 92, y) .. eye(mood, 148, y)
    .. oval(68, y + 24, 15, 9, kind.cheek, 'opacity=".5"') .. oval(172, y + 24, 15, 9, kind.cheek, 'opacity=".5"')
    .. mouths[mood](120, y + 16) .. (mood == "sad" and tear or "")
end

local function leaf()
  return stroke("M120 58 q2 -16 8 -24", "#8A5A34", 8)
    .. group(clay { rim = 4 }, path("M124 44 C130 12 170 6 190 20 C182 50 150 60 124 44z", down("#8BE06A", "#3FB24C")))
    .. stroke("M130 42 Q152 34 176 24", "#2E9A45", 3, 'opacity=".6"')
end
local tops = {  -- what grows on the head, in front of the body
  leaf = function() return "" end,
  crown = function()
    local points = "M120 30 L132 48 L160 38 L156 58 L182 66 L154 76 L120 70 L86 76 L58 66 L84 58 L80 38 L108 48z"
    return group(clay { rim = 4 }, path(points, down("#8BE06A", "#3FB24C"), edge("#5CC75A", 8)))
  end,
  star = function(c)
    local dark = deep(c, 0.3)
    return group(clay { rim = 4 }, path(star_path(120, 56, 30, 0.6, 6), dark, edge(dark, 8)))
      .. circle(120, 56, 9, deep(c, 0.55))
  end,
}

local function limbs(kind, pose, skin, finish)
  local function arm(side, angle)
    local x = 120 + side * (kind.shoulder or 76)
    return turn(-side * angle, x, 140, oval(x + side * 4, 164, 14, 26, skin, finish))
  end
  local shoe = deep(kind.color, 0.16)
  return oval(94, 218, 21, 12, shoe, finish) .. oval(146, 218, 21, 12, shoe, finish)
    .. arm(-1, pose[1]) .. arm(1, pose[2])
end

local drawn = {}  -- in this scene

function friend(name, size, o)
  o = o or {}
  local kind = known(kinds, name, "friend")
  drawn[name] = true
  local mood = o.mood or "smile"
  known(mouths, mood, "mood")
  local skin = ball(light(kind.color, 0.38), kind.color, { deep(kind.color, 0.12), 1 })
  local soft, thin = clay { rim = 10, dark = 0.38, bright = 0.55 }, clay { rim = 5, dark = 0.4 }
  local ground = o.ground == false and "" or oval(120, 228, 66, 8, "#3A1A7A", 'opacity=".18" ' .. blur(3))
  local shine = kind.shine or { 84, 82 }
  local body = limbs(kind, known(poses, o.arms or "down", "pose"), skin, thin)
    .. (kind.top == "leaf" and leaf() or "")
    .. group(soft, path(curve(kind.shape), skin))
    .. oval(120, 184, 40, 20, kind.belly, 'opacity=".55" ' .. blur(5))
    .. turn(-32, shine[1], shine[2], oval(shine[1], shine[2], 20, 10, "#FFFFFF", 'opacity=".55" ' .. blur(2)))
    .. table.concat(each(kind.seeds or {}, function(at) return oval(at[1], at[2], 3.4, 5, "#FFE08A") end))
    .. tops[kind.top](kind.color)
  return picture(size, size, zoom(size / 240, ground .. body .. face(kind, mood)), { pad = size * 0.04 })
end

-- One who does not stand in the scene yet: the wanted one, if that may be
function another_friend(wanted)
  for _, name in ipairs { wanted, "orange", "plum", "pear", "blueberry", "strawberry" } do
    if not drawn[name] then return name end
  end
  return wanted
end
