-- The seven lands of the course, one a page of the map: what lies below, how its islands are made, who lives there.
local W, H = 1600, 720
local function all(...) return rect(0, 0, W, H, 0, down(...)) end
local function scatter(seed, count, draw)  -- things at fixed places, the middle left free
  local roll = dice(seed)
  return times(count, function()
    local x, y, s = roll() * W, roll() * H, roll()
    return math.abs(x - 800) > 520 and draw(x, y, s) or ""
  end)
end
local function trees(word, seed, count, size)
  return scatter(seed, count, function(x, y, s) return art(word, x, y, size * (.7 + .5 * s), { alpha = .8 }) end)
end
local function puff(x, y, s, alpha)  -- a cloud seen from above
  return group(('fill="#FFFFFF" opacity="%g" '):format(alpha) .. blur(9), oval(x, y, 130 * s, 50 * s, "#FFFFFF"),
    circle(x - 50 * s, y - 26 * s, 48 * s, "#FFFFFF"), circle(x + 30 * s, y - 34 * s, 60 * s, "#FFFFFF"))
end
local function dune(y, c)
  return stroke(curve({ -40, y, 300, y - 46, 700, y + 20, 1100, y - 40, 1640, y + 10 }, true), c, 34,
    'opacity=".35" ' .. blur(7))
end
local function bow(r, c) return circle(800, 930, r, "none", ('stroke="%s" stroke-width="30" opacity=".35"'):format(c)) end

local function sky()
  return all("#8CCBFF", "#BFE4FF", "#EAF6FF") .. puff(180, 150, 1.2, .8) .. puff(1430, 260, 1.3, .75)
    .. puff(700, 640, 1.6, .5) .. puff(1120, 90, 1, .5) .. puff(240, 600, 1.4, .7) .. puff(800, 330, 1.7, .35)
end
local function valley()
  local stream = curve({ 1180, -40, 1080, 130, 860, 250, 760, 420, 560, 560, 520, 780 }, true)
  return all("#C9EE9A", "#A6DF80", "#86CE70") .. stroke(stream, "#F4E7B0", 92, 'opacity=".8"')
    .. stroke(stream, "#8FE0F0", 64) .. stroke(stream, "#FFFFFF", 6, 'opacity=".5" stroke-dasharray="40 70"')
    .. trees("deciduous-tree", 5, 34, 110)
end
local function canyon()
  return all("#FFE9BC", "#FBD193", "#F0B36E") .. dune(120, "#FFFFFF") .. dune(290, "#E39A55") .. dune(430, "#FFFFFF")
    .. dune(590, "#D98A48") .. trees("cactus", 11, 22, 90) .. trees("rock", 8, 12, 70)
end
local function space()
  return all("#25246A", "#4A3798", "#8A55BC")
    .. oval(560, 300, 620, 240, glow({ "#FF8FD0", 0, .25 }, { "#FF8FD0", 1, 0 }))
    .. times(110, (function()
      local roll = dice(77)
      return function() return circle(roll() * W, roll() * H, 1 + roll() * 2.4, "#FFFFFF", 'opacity=".75"') end
    end)()) .. art("ringed-planet", 1350, 190, 130) .. art("full-moon", 90, 250, 110)
end
local function garden()
  return all("#CDB2F8", "#F0BDEB", "#FFD9E4") .. oval(800, 380, 760, 300, glow({ "#FFFFFF", 0, .5 }, { "#FFFFFF", 1, 0 }))
    .. trees("cherry-blossom", 3, 30, 80) .. trees("tulip", 21, 16, 80)
    .. scatter(9, 60, function(x, y, s) return path(star_path(x, y, 5 + 8 * s, .4, 4), "#FFFFFF", 'opacity=".8"') end)
end
local function snow()
  return all("#A9D8FA", "#D3EEFF", "#F4FBFF") .. bow(760, "#FF8FA8") .. bow(730, "#FFC46B") .. bow(700, "#FFF08A")
    .. bow(670, "#8FE3A0") .. bow(640, "#8FC4FF") .. trees("evergreen-tree", 5, 26, 110)
    .. scatter(31, 90, function(x, y, s) return circle(x, y, 3 + 4 * s, "#FFFFFF", 'opacity=".9"') end)
end

local function ground(shapes) return picture(W, H, shapes) end
-- foam, the two layers of the cliff, the upper side from light to dark; the one who lives there
return {
  { backdrop("sea").pic, { "#E9FFFB", "#D99B4A", "#F0BD68", "#FFEDB8", "#FBD88C" }, "spouting-whale" },
  { ground(sky()), { "#FFFFFF", "#93B5EA", "#C2D8F8", "#FFFFFF", "#E6F0FF" }, "parachute" },
  { ground(valley()), { "#E9F9C4", "#A9784A", "#C99660", "#FBE7B0", "#EBCB86" }, "rabbit" },
  { ground(canyon()), { "#FFF3D2", "#B9683C", "#D98650", "#FFDDA6", "#F4BA74" }, "turtle" },
  { ground(space()), { "#B7A2FF", "#543E92", "#7A5FC0", "#D6C4FA", "#AE95E8" }, "satellite" },
  { ground(garden()), { "#FFFFFF", "#C460A0", "#E88ABF", "#FFEAF5", "#FFC8E2" }, "honeybee" },
  { ground(snow()), { "#FFFFFF", "#6FA9DC", "#A2CFF2", "#FFFFFF", "#DDF2FF" }, "seal" },
}
