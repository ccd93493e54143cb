-- The pictures of the 210 levels, and of the gifts for the 42 units, in their order.
local games, gifts = {}, {}
for unit, levels in ipairs(dofile("assets/tables/levels.lua")) do
  gifts[unit] = levels.gift[2]
  for _, level in ipairs(levels) do games[#games + 1] = level[4] end
end
return { games = function(size) return pictures(games, size) end, gifts = function(size) return pictures(gifts, size) end }
