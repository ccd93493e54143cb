-- The stand-alone games in their hall: a banner for the list, a larger one for the game's page, and its figure.
local games = {  -- background, figure, and what stands beside it
  T601L1 = { "desert", "pick", "gem-stone", "red-envelope" }, T603L1 = { "meadow", "egg", "sauropod", "herb" },
  T603L3 = { "farm", "bird", "carrot", "tomato" }, T603L4 = { "forest", "locomotive", "t-rex", "egg" },
  T603L5 = { "beach", "crown", "spiral-shell", "crab" }, T604L1 = { "forest", "world-map", "pick", "alien-monster" },
  T604L2 = { "city", "shopping-cart", "teddy-bear", "red-apple" }, T604L3 = { "farm", "ewe", "pig", "rooster" },
  T604L4 = { "meadow", "castle", "fire", "red-heart" }, T604L5 = { "night", "firecracker", "red-envelope", "fireworks" },
  T605L1 = { "deep", "bubbles", "tropical-fish", "blowfish" }, T605L2 = { "candy", "lollipop", "keycap-2", "keycap-8" } }

local function banner(game, w, h, r)
  local zoomed, large = math.max(w / 1280, h / 720), math.min(h * .78, w * .46)
  local place = ('transform="translate(%g %g) scale(%g) translate(-800 -360)"'):format(w / 2, h / 2, zoomed)
  local function beside(word, x) return art(word, x, h * .86 - large * .26, large * .54) end
  return picture(w, h, ('<clipPath id="card"><rect width="%g" height="%g" rx="%g"/></clipPath>'):format(w, h, r)
    .. group('clip-path="url(#card)"', group(place, themes[game[1]]()),
      oval(w / 2, h / 2, w * .42, h * .5, glow({ "#FFFFFF", 0, .7 }, { "#FFFFFF", 1, 0 })),
      beside(game[3], w * .16), beside(game[4], w * .84), art(game[2], w / 2, h * .52, large)))
end

local all = {}
for code, game in pairs(games) do
  all[code] = stored(game[2], 130)
  all[code .. "_hall"] = banner(game, 312, 164, 22)
  all[code .. "_page"] = banner(game, 520, 390, 30)
end
return all
