-- The pictures of all prizes: a medal bears its unit's figure, an achievement is a shield, a gift is the thing itself.
local prizes, levels = dofile("assets/tables/prizes.lua"), dofile("assets/tables/levels.lua")
local tones = { "coral", "sky", "leaf", "grape", "teal", "pink" }
local size = 200

local function medal(figure, c)
  return picture(size, size, path("M48 4 H90 L116 70 H78z", deep(c, .2)) .. path("M152 4 H110 L84 70 H122z", c)
    .. circle(100, 122, 74, down("#FFE36B", "#FFB300"), clay { rim = 5, shade = "#E05A00" })
    .. circle(100, 122, 58, down("#FFF3C4", "#FFFDF0"), edge("#F0A21A", 4)) .. art(figure, 100, 122, 88))
end
local function shield(figure, c)
  local outline = "M100 8 Q136 30 178 28 Q186 150 100 192 Q14 150 22 28 Q64 30 100 8z"
  return picture(size, size, path(outline, down(light(c, .2), c), edge("sun", 10) .. " " .. clay { rim = 5 })
    .. circle(100, 94, 56, light(c, .85)) .. art(figure, 100, 94, 88))
end

local byId = {}
for unit, games in ipairs(levels) do
  local last = games[1]
  for _, game in ipairs(games) do last = game.soon and last or game end
  byId[prizes.firstMedal + unit - 1] = medal(last[4], tones[unit % #tones + 1])
  byId[prizes.firstGift + unit - 1] = stored(games.gift[2], size)
end
for id, prize in pairs(prizes.achievement) do byId[id] = shield(prize[2], tones[id % #tones + 1]) end
for id, prize in pairs(prizes.gift) do byId[id] = stored(prize[2], size) end

local ids = {}
for id in pairs(byId) do ids[#ids + 1] = id end
table.sort(ids)
return node { w = size, h = size, run = { Picture = { keepShape = true },
  PrizeArt = { ids = ids, pictures = each(ids, function(id) return byId[id] end) } } }
