-- The pictures of all prizes: a medal bears its unit's figure, an achievement is a shield, a gift is the thing itself.
local prizes, levels = dofile("assets/tables/prizes.lua"), dofile("assets/tables/levels.lua")
local tones = { "coral", "sky", "leaf", "grape", "teal", "pink" }
local size = 200

local medal = include "content/medal"
local function shield(figure, c)
  local outline = "M100 8 Q136 30 178 28 Q186 150 100 192 Q14 150 22 28 Q64 30 100 8z"
  return picture(size, size, path(outline, down(light(c, .2), c), edge("sun", 10) .. " " .. clay { rim = 5 })
    .. circle(100, 94, 56, light(c, .85)) .. art(figure, 100, 94, 88))
end

local byId = {}
for unit, games in ipairs(levels) do
  local last = games[1]
  for _, game in ipairs(games) do last = game.soon and last or game end
  byId[prizes.firstMedal + unit - 1] = medal(size, last[4], tones[unit % #tones + 1])
  byId[prizes.firstGift + unit - 1] = stored(games.gift[2], size)
end
for id, prize in pairs(prizes.achievement) do byId[id] = shield(prize[2], tones[id % #tones + 1]) end
for id, prize in pairs(prizes.gift) do byId[id] = stored(prize[2], size) end

local ids = {}
for id in pairs(byId) do ids[#ids + 1] = id end
table.sort(ids)
return node { w = size, h = size, run = { Picture = { keepShape = true },
  PrizeArt = { ids = ids, pictures = each(ids, function(id) return byId[id] end) } } }
