-- Toys that parents can order. The file's name is the product's code.
local function toy(word, tint)
  return picture(240, 240, rect(0, 0, 240, 240, 36, down(light(tint, .8), light(tint, .55))) .. art(word, 120, 120, 180))
end

return { toy_bear = toy("teddy-bear", "pink"), toy_puzzle = toy("puzzle-piece", "sun"), toy_abacus = toy("abacus", "sky") }
