-- What the columns of the sign-in, the campaign and the letter to parents show.
local w, h = 800, 320

local hills = oval(220, 350, 420, 110, light("leaf", .45)) .. oval(640, 370, 400, 120, light("leaf", .25))
local sea = rect(0, 196, w, h - 196, 0, down(light("sky", .4), "sky"))
local function islet(x, size) return oval(x, 280, size * .5, 20, "#F6DDA6") .. oval(x, 275, size * .45, 14, light("leaf", .2)) end

-- Things in a row; the middle one is the largest. Each may stand on something of its own.
local function scene(sky, ground, things, base)
  return picture(w, h, '<clipPath id="card"><rect width="800" height="320" rx="32"/></clipPath>'
    .. group('clip-path="url(#card)"', rect(0, 0, w, h, 0, down(light(sky, .55), light(sky, .88))) .. ground)
    .. times(#things, function(i)
      local off = i - (#things + 1) / 2
      local size = off == 0 and 190 or 124
      local x = w / 2 + off * 680 / #things + (off == 0 and 0 or off / math.abs(off) * 24)
      return (base and base(x, size) or "") .. art(things[i], x, 280 - size / 2, size)
    end))
end
local function lawn(sky, things) return scene(sky, hills, things) end

local function gold(x, y, r)  -- a coin, as everywhere in the app
  return circle(x, y + r * .1, r, "#D97F00", drop(3, 3, .3)) .. circle(x, y, r, down("#FFE36B", "#FFC01F"))
    .. circle(x, y, r * .78, down("#FFB81C", "#FFD34F"))
    .. path(star_path(x, y + 1, r * .46, .56), "#FFF3B0", edge("#FFF3B0", r * .15))
end

return {
  purse = picture(140, 140, gold(42, 94, 36) .. gold(98, 96, 36) .. gold(70, 48, 40)),
  islands = scene("sky", sea, { "house", "ferris-wheel", "castle", "tent", "rocket" }, islet),
  letter1 = lawn("pink", { "teddy-bear", "love-letter", "kite" }),
  letter2 = lawn("sky", { "magnifying-glass-tilted-left", "balance-scale", "brain", "abacus", "puzzle-piece" }),
  letter3 = lawn("teal", { "deciduous-tree", "alarm-clock", "soccer-ball" }),
  letter4 = lawn("sun", { "books", "sparkling-heart", "trophy" }),
}
