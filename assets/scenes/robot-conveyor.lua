-- Unit 3, level 1: the robot shows an axle; the child picks the gear whose hole fits.
local holes = {  -- outlines round x, y
  star = function(x, y, r) return star_path(x, y + r * .06, r, .56) end,
  heart = function(x, y, r)
    return ("M%g %g c%g %g %g %g 0 %g c%g %g %g %g 0 %g z"):format(x, y + r * .92,
      -r * 2.1, -r * 1.15, -r * .85, -r * 2.25, -r * 1.3, r * .85, -r * .95, r * 2.1, r * .15, r * 1.3)
  end,
  square = function(x, y, r)
    local a = r * .76
    return ("M%g %g h%g v%g h%g z"):format(x - a, y - a, 2 * a, 2 * a, -2 * a)
  end,
  triangle = function(x, y, r)
    return ("M%g %g L%g %g L%g %g Z"):format(x, y - r * .95, x + r * .95, y + r * .72, x - r * .95, y + r * .72)
  end,
}

local function teeth(r)
  return times(40, function(k)
    local corner = ({ { -.34, .80 }, { -.20, .985 }, { .20, .985 }, { .34, .80 } })[(k - 1) % 4 + 1]
    local a, far = ((k - 1) // 4 + corner[1]) * math.pi / 5, r * corner[2]
    return ("%s%.1f %.1f"):format(k == 1 and "M" or "L", r + far * math.sin(a), r - far * math.cos(a))
  end) .. "Z"
end
local function gear(hole, c)
  local s, r = 168, 84
  return picture(s, s, group(clay { rim = 7, drop = 9 }, path(teeth(r), c, edge(c, 9)))
    .. circle(r, r, r * .56, deep(c, .16)) .. circle(r, r + 2, r * .53, light(c, .28))
    .. path(holes[hole](r, r, r * .31), "#3D2C6B", edge("#3D2C6B", 8)), { pad = 20 })
end

local function metal(x, y, w, h, r, a, b)
  return rect(x, y, w, h, r, down(a or "#F7F3FF", b or "#CFC4EA"), clay { rim = 8, dark = .3 })
end
local yellow = down("#FFE08A", "#F5B93A")
local robot = picture(760, 480, metal(30, 176, 700, 40, 20, "#BFB2E2", "#9C8CCB") .. metal(220, 130, 320, 400, 56)
  .. metal(196, 150, 56, 92, 26, "#FF7C8B", "#E8405A") .. metal(508, 150, 56, 92, 26, "#FF7C8B", "#E8405A")
  .. rect(290, 168, 180, 170, 30, deep("sky", .62)) .. rect(298, 180, 164, 154, 24, down("#2B4C9E", "#4D7BE0"))
  .. rect(262, 176, 24, 154, 10, yellow) .. rect(474, 176, 24, 154, 10, yellow) .. art("robot", 380, 78, 156),
  { pad = 10 })
local axle = picture(120, 120, path(holes.star(60, 60, 46), down("#FFF08A", "#FFC21F"),
  edge("#FFD23F", 12) .. " " .. clay { rim = 5, shade = "#E05A00" }), { pad = 8 })

local fingers = stroke("M40 108 Q8 128 20 172 L34 180", "#FF6B7C", 19)
  .. stroke("M70 108 Q102 128 90 172 L76 180", "#FF6B7C", 19)
local claw = picture(110, 190, rect(47, -10, 16, 104, 6, down("#BFB2E2", "#9C8CCB"))
  .. group(clay { rim = 5, dark = .35 }, fingers) .. circle(55, 100, 27, "#E8405A", clay { rim = 5 })
  .. circle(55, 100, 11, "#FFD65C"), { pad = 10 })

local belt = picture(1700, 150, rect(0, 12, 1700, 138, 0, deep("stone", .5))
  .. rect(0, 0, 1700, 74, 0, down("#6B6196", "#544A80"))
  .. times(30, function(i) return path(("M%d 0 h26 l-20 74 h-26z"):format(i * 58 - 30), "#FFFFFF", 'opacity=".10"') end)
  .. rect(0, 74, 1700, 14, 0, "#FFD23F")
  .. times(30, function(i) return path(("M%d 74 h24 l-10 14 h-24z"):format(i * 58 - 30), "#3D2C6B") end)
  .. times(17, function(i)
    return circle(i * 104 - 60, 120, 22, "#8F87B5") .. circle(i * 104 - 60, 120, 9, "#5D5488")
  end))

local gears = { { "heart", "pink" }, { "triangle", "leaf" }, { "star", "sky" }, { "square", "orange" } }
return backdrop("factory", {
  node { "robot", y = 4, pic = robot, node { "robot_subjects", y = -16, pic = axle, anim = "pulse" } },
  node { "hand_left_spine", pic = claw, x = -322, y = -2 }, node { "hand_right_spine", pic = claw, x = 322, y = -2 },
  node { "conveyor", y = -285, pic = belt },
  row { "subject_1", y = -196, gap = 60, each(gears, function(g, i)
    return node { "chilun_anim_" .. i, size = 172, button = "OnButtonClick", focus(172, 172, 86),
      node { "location", pic = gear(g[1], g[2]) } }
  end) },
  head { text = "哪个齿轮装得上？", friend = "blueberry", of = 3, done = 1 }, mark { "dui" }, mark { "cuo" },
})
