-- What the columns of the front page, the training page and the course page show. Each is as large as its tile; the
-- tile's name lies over its lower edge.
local units, levels = dofile("assets/tables/units.lua"), dofile("assets/tables/levels.lua")
local all = {}

local function ground(w, h, tint, floor)
  return '<clipPath id="in">' .. rect(0, 0, w, h, 26, "white") .. "</clipPath>" .. group('clip-path="url(#in)"',
    rect(0, 0, w, h, 0, down(light(tint, .8), light(tint, .45))), oval(w / 2, floor + h * .5, w * .8, h * .56, light(tint, .15)))
end

for number, unit in ipairs(units) do
  local _, _, figure, beside, tint = table.unpack(unit)
  all["unit" .. number] = picture(285, 230, ground(285, 230, tint, 126) .. art(beside, 208, 98, 78) .. art(figure, 116, 80, 124))
  for level, game in ipairs(levels[number]) do
    all["game" .. (number - 1) * 5 + level] = picture(224, 210, ground(224, 210, tint, 130) .. art(game[4], 112, 80, 118))
  end
end

-- The front page's cards
for name, card in pairs {
  free = { "leaf", "wrapped-gift" }, system = { "sky", "books" },
  train = { "orange", "flexed-biceps" }, course = { "grape", "puzzle-piece" },
  extra = { "pink", "television" }, game = { "teal", levels[2][1][4] }, unit = { "sun", units[3][3] },
} do
  all["front_" .. name] = picture(330, 350, ground(330, 350, card[1], 232) .. art("sparkles", 270, 56, 60)
    .. art(card[2], 176, 146, 200))
end

-- The course page: tabs, plain and chosen; large posters; small ways to other pages.
for name, tab in pairs { home = { "house", "sky" }, units = { "world-map", "leaf" }, games = { "puzzle-piece", "grape" },
  challenges = { "mountain", "coral" }, films = { "television", "teal" } } do
  for state, tint in pairs { [""] = light(tab[2], .66), _on = "sun" } do
    all["tab_" .. name .. state] = picture(168, 88, rect(0, 4, 168, 84, 38, deep(tint, .24))
      .. rect(0, 0, 168, 80, 38, down(light(tint, .3), tint)) .. art(tab[1], 46, 40, 68))
  end
end
all.order = picture(168, 88, rect(0, 4, 168, 84, 38, deep("pink", .24)) .. rect(0, 0, 168, 80, 38, down(light("pink", .7), light("pink", .45)))
  .. art("crown", 46, 38, 56))

for name, poster in pairs {
  task = { "sky", "lion", "glowing-star", "giraffe" }, battle = { "coral", "panda", "trophy", "tiger-face" },
  tower = { "grape", "rocket", "tokyo-tower", "balloon" },
} do
  all["poster_" .. name] = picture(680, 300, ground(680, 300, poster[1], 196) .. art("cloud", 80, 50, 90) .. art("cloud", 590, 44, 70)
    .. art(poster[2], 150, 156, 140) .. art(poster[3], 340, 122, 196) .. art(poster[4], 530, 156, 140))
end
for name, way in pairs {
  map = { "sky", "world-map" }, train = { "orange", "flexed-biceps" }, system = { "leaf", "books" }, challenge = { "grape", "mountain" },
  indie = { "teal", "joystick" }, extra = { "pink", "television" }, top = { "sun", "rocket" },
} do
  all["way_" .. name] = picture(285, 170, ground(285, 170, way[1], 96) .. art(way[2], 142, 60, 96))
end
all.films_extra = picture(386, 280, ground(386, 280, "pink", 160) .. art("television", 193, 108, 150))
all.card_child = picture(590, 200, ground(590, 200, "sky", 170) .. art("chart-increasing", 500, 100, 110))
all.card_rank = picture(590, 200, ground(590, 200, "sun", 170) .. art("2nd-place-medal", 180, 90, 90) .. art("trophy", 295, 78, 120)
  .. art("3rd-place-medal", 410, 90, 90))
all.motto = picture(900, 72, rect(0, 0, 900, 72, 36, "paper"))
return all
