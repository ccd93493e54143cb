-- Right halves of figures, from the top of their axis to its foot. A ship: nose, middle, tail, and one on either side.
local halves = {
  cone = "L70 70 H0", dome = "Q70 -66 70 70 H0", spire = "L22 0 L70 30 V70 H0", round = "A70 70 0 0 1 0 70",
  box = "H64 V70 H0", waist = "H68 L28 0 L68 70 H0", gem = "L68 0 L0 70", bell = "H30 L70 70 H0", cup = "H70 L30 70 H0",
  fork = "H56 V70 L0 20", cross = "H26 V-26 H70 V26 H26 V70 H0", arrow = "L68 0 H30 V70 H0", steps = "H26 V-22 H48 V24 H70 V70 H0",
  hexagon = "H38 L70 0 L38 70 H0", anchor = "H24 V22 H70 V70 H0",
}
local ships = {
  { colour = "coral", "cone", "box", "fork", "round", "gem" },
  { colour = "sky", "dome", "hexagon", "bell", "arrow", "cross" },
  { colour = "orange", "spire", "waist", "steps", "cup", "anchor" },
}
local places = { { 0, 146 }, { 0, 0 }, { 0, -146 }, { -166, -110 }, { 166, -110 } }
local on_board = { { 80, 0 }, { -110, -176 }, { -110, 176 }, { 80, 176 }, { -110, 0 } }

local function half(name, fill, more) return path("M0 -70 " .. halves[name] .. "Z", fill, more) end
local function left(shape) return group('transform="scale(-1 1)"', shape) end
local function drawn(...) return picture(150, 150, move(75, 75, ...), { pad = 6 }) end
local function solid(name, c) return group(clay { rim = 6, dark = .3 }, half(name, down(light(c, .3), c), edge(c, 5))) end
local dashed = picture(84, 156, rect(3, 3, 78, 150, 10, "#FFF6B8", 'fill-opacity=".6" stroke="#F07A12" stroke-width="6" stroke-dasharray="14 9"'))
local hull = picture(520, 520, group(clay { rim = 8, drop = 6 },
  times(3, function(i) return rect(i * 166 - 112, 440, 80, 44, 12, "#8C80C4") end),  -- jets
  path("M180 250 Q90 262 20 300 Q4 308 4 330 V420 Q4 446 30 446 H490 Q516 446 516 420 V330 Q516 308 500 300 Q430 262 340 250z", down("#CFC4F4", "#AFA0E4")),
  path("M260 -20 Q364 50 364 180 V440 Q364 464 340 464 H180 Q156 464 156 440 V180 Q156 50 260 -20z", across("#E9E3FB", "#FFFFFF", "#FFFFFF", "#DDD4F6")))
  .. path("M260 -20 Q282 -4 302 18 Q260 34 218 18 Q238 -4 260 -20z", down("#FFD66B", "#F59A2E")) .. circle(260, -26, 9, "coral")
  .. times(8, function(i) return circle(i % 2 == 0 and 172 or 348, 130 + (i - 1) // 2 * 96, 4, "#B9AEDD") end), { pad = 36 })
local flame = picture(80, 130, path("M0 0 H80 Q80 70 40 130 Q0 70 0 0z", "orange") .. path("M18 0 H62 Q62 44 40 80 Q18 44 18 0z", "#FFE766"))

local function ship(s, number)
  return node { "feichuan_ti" .. number, off = true, y = -50, anim = "fade",
    node { "flames", off = true, each({ -166, 0, 166 }, function(x) return node { pic = flame, x = x, y = x == 0 and -280 or -250, anim = "pulse" } end) },
    node { pic = hull, y = -20 },
    node { "figures", each(s, function(name, i)
      return node { name, x = places[i][1], y = places[i][2], pic = drawn(left(solid(name, s.colour))),
        node { "xuxian", pic = dashed, x = 40, off = true },
        node { "shen", off = true, pic = drawn(left(solid(name, s.colour)), solid(name, s.colour), circle(0, 6, 12, "#FFF6B8")) } }
    end) } }
end
local function pieces(s, number)
  return node { "tiban_ti" .. number, off = true, each(s, function(name, i)
    local place = on_board[(i + number) % 5 + 1]
    return node { name, x = place[1], y = place[2] - 54, pic = drawn(solid(name, s.colour)), piece({ x = 34 }, focus(110, 150, 24)) }
  end) }
end

return lesson {
  theme = "space", intro = "飞船缺了一半，哪块能拼上？", friend = "strawberry",
  sounds = { T26L4TimukuangJinchang = "EffectWhoosh", T26L4TimukuangTuichang = "EffectWhoosh", T26L4ZhengqueLizi = "EffectGift",
    T26L4HuojianShengkong = "EffectLift" },
  node { "feichuan", x = -260, each(ships, ship) },
  node { "tiban", x = 1040, panel { w = 420, h = 570, x = 16, y = -56, color = "cloud" }, each(ships, pieces) },
  mascot { friend = "strawberry", size = 130, x = 74, y = -276 },  -- not on the tray, where it would look like a piece
  node { "huidazhengque_texiao", off = true, run = { Particles = { kind = 0, count = 40 } } },
}
