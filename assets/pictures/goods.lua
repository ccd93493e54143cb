-- Toys that parents can order. The file's name is the product's code; those for the page of details end in "_play".
local function ground(w, h, tint) return rect(0, 0, w, h, 36, down(light(tint, .8), light(tint, .55))) end
local function scene(tint, ...)
  return picture(520, 260, ground(520, 260, tint) .. oval(260, 222, 220, 20, light(tint, .3)) .. table.concat { ... })
end

local all = { parcel = scene("teal", art("delivery-truck", 120, 150, 160), art("package", 268, 178, 96),
  art("house-with-garden", 412, 136, 180)) }
for code, toy in pairs { toy_bear = { "teddy-bear", "pink" }, toy_puzzle = { "puzzle-piece", "sun" },
  toy_abacus = { "abacus", "sky" }, gift_crayons = { "crayon", "leaf" } } do
  local word, tint = toy[1], toy[2]
  all[code] = picture(240, 240, ground(240, 240, tint) .. art(word, 120, 120, 180))
  all[code .. "_play"] = scene(tint, art("rabbit", 104, 160, 130), art(word, 264, 140, 160), art("balloon", 426, 110, 130))
end
return all
