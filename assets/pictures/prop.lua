-- What children buy and wear: tools, faces, friends, frames. The file's name is the prop's code.
local size, middle = 200, 100
local props = {}

-- Faces: a coloured disc, and where the animal's head lies in it: { animal, size, x, y }
local faces = {
  { "lion", 164 }, { "rabbit-face", 158 }, { "panda", 150 }, { "penguin", 210, 0, 46 }, { "fox", 160 },
  { "elephant", 250, 48, 44 }, { "frog", 156 }, { "owl", 200, 0, 40 }, { "spouting-whale", 164, 2, 4 },
  { "hedgehog", 250, 74, -14 }, { "chipmunk", 280, 80, 62 }, { "sauropod", 440, 148, 140 }, { "koala", 164 },
  { "deer", 330, 104, 106 }, { "dolphin", 250, 38, 64 }, { "honeybee", 168, 0, 6 }, { "tiger-face", 160 },
  { "ewe", 320, 92, 84 }, { "crocodile", 170 }, { "hippopotamus", 270, 62, 10 }, { "giraffe", 480, 124, 136 } }
local tints = { "sun", "pink", "leaf", "sky", "coral", "teal", "grape" }
for number, face in ipairs(faces) do
  local tint = tints[(number - 1) % #tints + 1]
  props["QB_prop_head" .. number] = picture(size, size,
    '<clipPath id="disc"><circle cx="100" cy="100" r="98"/></clipPath>'
    .. circle(middle, middle, 98, down(light(tint, .7), light(tint, .35)))
    .. group('clip-path="url(#disc)"', art(face[1], middle + (face[3] or 0), middle + (face[4] or 4), face[2])))
end

for number, fruit in ipairs { "strawberry", "blueberry", "pear" } do  -- the map's friend
  props["QB_prop_skin" .. number] = friend(fruit, size, { mood = "happy", arms = "wave" })
end

-- Frames: rings that leave the face free.
local function ring(r, width, c) return circle(middle, middle, r, "none", edge(c, width)) end
local function around(count, r, make)
  return times(count, function(i)
    local a = (i - 1) * 2 * math.pi / count - math.pi / 2
    return make(middle + r * math.cos(a), middle + r * math.sin(a), i)
  end)
end
local function frame(shapes) return picture(size, size, shapes) end
props.QB_prop_photoframe1 = frame(group(clay { rim = 4 }, times(5, function(i)
  return ring(97 - 5.5 * i, 6, ({ "coral", "orange", "sun", "leaf", "sky" })[i])
end)))
props.QB_prop_photoframe2 = frame(group(clay { rim = 4 }, ring(80, 14, "grape")) .. around(8, 80, function(x, y, i)
  local r = i % 2 == 1 and 15 or 9
  return path(star_path(x, y + 1, r), "#FFD02E", edge("#FFD02E", 6) .. " " .. clay { rim = 2, shade = "#E05A00" })
end))
props.QB_prop_photoframe3 = frame(group(clay { rim = 4 }, ring(80, 12, "leaf")) .. around(10, 80, function(x, y, i)
  return art(i % 2 == 1 and "hibiscus" or "blossom", x, y, i % 2 == 1 and 40 or 30)
end))

-- Tools
local function little_star(x, y, r)
  return path(star_path(x, y, r), "#FFD02E", edge("#FFD02E", r * .5) .. " " .. clay { rim = 3, shade = "#E05A00" })
end
local bottle = "M82 34 H118 V78 C150 90 166 114 166 138 C166 170 140 186 100 186 C60 186 34 170 34 138 C34 114 50 90 82 78z"
props.QB_prop_tsys = picture(size, size,
  group(clay { rim = 8 }, path(bottle, down("#F2FBFF", "#BFE9FF"), edge("#D8F2FF", 8)))
  .. group(clay { rim = 6 }, path("M46 128 Q74 116 100 128 T154 128 C160 160 134 176 100 176 C66 176 40 160 46 128z",
    down("#FF9ECB", "grape")))
  .. little_star(100, 150, 15) .. circle(70, 108, 6, "grape", 'opacity=".5"') .. circle(122, 100, 5, "pink")
  .. oval(60, 122, 6, 16, "#FFFFFF", 'opacity=".8" transform="rotate(24 60 122)"')
  .. rect(76, 14, 48, 26, 10, "wood", clay { rim = 4 }))
props.QBprop_qbjbmfb = picture(size, size, 
  turn(40, 100, 100, rect(91, 84, 18, 112, 9, across("#7A4FD0", "#5A2FA8"), clay { rim = 4 })
    .. rect(91, 84, 18, 22, 8, "paper") .. rect(91, 174, 18, 22, 8, "paper"))
  .. little_star(126, 66, 42) .. little_star(44, 60, 17) .. little_star(160, 146, 17)
  .. circle(72, 30, 6, "pink") .. circle(176, 106, 6, "sky") .. circle(60, 100, 5, "paper"))
props.QB_prop_mkqbjp = picture(size, size, art("shield", 100, 100, 190) .. little_star(100, 96, 34))

return props
