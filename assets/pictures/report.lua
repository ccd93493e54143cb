-- What the columns of reports and certificates show, and the picture of a shared page.
local all = {}
for word in ([[
  abacus artist-palette automobile balance-scale books brick card-index-dividers clapping-hands convenience-store
  cooked-rice cup-with-straw ear eyes fallen-leaf flashlight flexed-biceps hourglass-not-done house-with-garden ice
  input-numbers ladder link magnifying-glass-tilted-left package parrot puzzle-piece raised-hand red-apple
  shopping-cart sleeping-face soccer-ball socks speaking-head speech-balloon straight-ruler t-shirt tangerine
  teddy-bear telescope thinking-face toothbrush triangular-ruler]]):gmatch("%S+") do all[word] = stored(word, 120) end

local rosette = dofile("app/report/rosette.lua")
local tones = { "coral", "sky", "leaf", "grape", "teal", "pink" }
for id in pairs(dofile("assets/tables/prizes.lua").achievement) do
  all["rosette" .. id] = rosette(tones[id % #tones + 1])
end

for _, kind in ipairs { "strawberry", "orange", "blueberry" } do
  all["friend-" .. kind] = friend(kind, 200, { mood = "happy", arms = kind == "orange" and "up" or "wave", ground = false })
end
all.invitation = friend("orange", 200, { mood = "happy", arms = "wave" })
return all
