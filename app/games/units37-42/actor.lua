-- actor{"xiaoxing_spine", kind = "bear", faces = -1}: a puppet for the puzzles that end in a tussle
local puppet = include "puppets"

return function(t)
  local way = t.faces or 1
  local arm = way > 0 and "armR" or "armL"
  local function lunge(far, lasts)
    return { x = { 0, 0, lasts * .4, -16 * way, lasts * .7, far * way, lasts, 0 },
      [arm] = { 0, 0, lasts * .4, 150 * way, lasts * .7, 70 * way, lasts, 0 } }
  end
  t.clips = { idle = { loop = true, seconds = 2.4, scaleY = .02, feet = true, armL = 4, armR = -4 },
    attack = lunge(36, .6), attack2 = lunge(60, .5), skill = lunge(70, 1.3),
    hit = { mood = "sorry", x = { 0, 0, .1, -30 * way, .7, 0 }, turn = { 0, 0, .1, 18 * way, .7, 0 } } }
  return puppet(t)
end
