-- The robot shows an axle; the child picks the gear whose hole has the same shape.
local robot = include "robot"

local function polygon(corners)
  return function(x, y, r)
    return times(#corners // 2, function(i)
      return ("%s%g %g"):format(i == 1 and "M" or "L", x + r * corners[2 * i - 1], y + r * corners[2 * i])
    end) .. "Z"
  end
end
local shapes = {  -- outlines within r of x, y
  star = function(x, y, r) return star_path(x, y + r * .06, r, .56) end,
  heart = function(x, y, r)
    return ("M%g %g c%g %g %g %g 0 %g c%g %g %g %g 0 %g z"):format(x, y + r * .92,
      -r * 2.1, -r * 1.15, -r * .85, -r * 2.25, -r * 1.3, r * .85, -r * .95, r * 2.1, r * .15, r * 1.3)
  end,
  circle = function(x, y, r)
    return ("M%g %g a%g %g 0 1 0 .1 0z"):format(x, y - r * .86, r * .86, r * .86)
  end,
  square = polygon { -.74, -.74, .74, -.74, .74, .74, -.74, .74 },
  triangle = polygon { 0, -.95, .95, .72, -.95, .72 },
  diamond = polygon { 0, -1.05, .8, 0, 0, 1.05, -.8, 0 },
  cross = polygon { -.3, -.95, .3, -.95, .3, -.3, .95, -.3, .95, .3, .3, .3, .3, .95, -.3, .95, -.3, .3, -.95, .3,
    -.95, -.3, -.3, -.3 },
  hexagon = polygon { -.5, -.87, .5, -.87, 1, 0, .5, .87, -.5, .87, -1, 0 },
}

local function teeth(r)
  return times(40, function(k)
    local corner = ({ { -.34, .80 }, { -.20, .985 }, { .20, .985 }, { .34, .80 } })[(k - 1) % 4 + 1]
    local a, far = ((k - 1) // 4 + corner[1]) * math.pi / 5, r * corner[2]
    return ("%s%.1f %.1f"):format(k == 1 and "M" or "L", r + far * math.sin(a), r - far * math.cos(a))
  end) .. "Z"
end
local function gear(c)
  local s, r = 172, 86
  return picture(s, s, group(clay { rim = 7, drop = 9 }, path(teeth(r), c, edge(c, 9)))
    .. circle(r, r, r * .62, deep(c, .16)) .. circle(r, r + 2, r * .59, light(c, .28)), { pad = 20 })
end
local function hole(shape) return picture(96, 96, path(shapes[shape](48, 48, 31), "#3D2C6B", edge("#3D2C6B", 9))) end
local function axle(shape)
  return picture(96, 96, path(shapes[shape](48, 48, 31), down("#FFF08A", "#FFC21F"),
    edge("#FFD23F", 7) .. " " .. clay { rim = 5, shade = "#E05A00" }), { pad = 8 })
end
local missing = picture(172, 172, path(teeth(86), "#FFFFFF", 'fill-opacity=".13" stroke="#FFFFFF" stroke-width="4" '
  .. 'stroke-opacity=".6" stroke-dasharray="10 9"'))

local colors = { "sky", "pink", "leaf", "orange" }
local subjects = {  -- the n-th gear is the right one of the n-th subject
  { "star", "heart", "triangle", "square" }, { "circle", "heart", "diamond", "star" },
  { "square", "hexagon", "cross", "diamond" },
}
local gears, holes = each(colors, gear), {}
for _, subject in ipairs(subjects) do
  for _, shape in ipairs(subject) do holes[#holes + 1] = hole(shape) end
end

return lesson {
  theme = "factory", title = "齿轮配对", art = "gear", friend = "blueberry",
  intro = "机器人缺了一个齿轮，帮它装上！", ask = "看亮着的形状，哪个一样？",
  voices = { T3L1Ask = "看亮着的形状，哪个一样？" }, sounds = robot.sounds,
  fields = { gears = gears, holes = holes, axles = { axle "star", axle "heart", axle "cross" } },
  robot.scene { slots = 4, size = 172, gap = 60,
    hatch = { node { pic = missing, scale = 0.92 }, node { "inside" },
      node { "wanted", node { "picture", pic = axle "star", anim = "pulse" } } },
    slot = function()
      return node { "item", size = 172, node { "gear", pic = gears[1] }, node { "picture", pic = holes[1] } }
    end },
}
