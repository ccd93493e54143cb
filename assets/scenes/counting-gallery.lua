-- Unit 1, level 2: count the ducks on the stage, then hit the target with that number.
local ducks = { { -240, 66 }, { -5, 66 }, { 233, 66 }, { -108, -66 }, { -324, -66 }, { 108, -66 }, { 324, -66 } }

local function shelf(i)
  return rect(24, 60 + i * 132, 932, 16, 0, down("#FFD9A0", "#D9964E"))
    .. rect(24, 76 + i * 132, 932, 10, 0, "#33106B", 'opacity=".22"')
end
local function awning(i)
  local stripe = i % 2 == 1 and down("#FF7C8B", "coral") or down("#FFFFFF", "#F2EAFB")
  return path(("M%d 14 h71 v36 a35.5 30 0 0 1 -71 0z"):format((i - 1) * 71 - 7), stripe)
end
local stall = picture(980, 372, rect(0, 40, 980, 332, 30, deep("wood", .34), drop(12, 12, .3))
  .. rect(0, 40, 980, 322, 30, down(light("wood", .3), "wood"))
  .. rect(24, 50, 932, 290, 18, down("#6250BD", "#8E79E6")) .. times(2, shelf)
  .. group(drop(8, 7, .3), times(14, awning), rect(-14, 0, 1008, 24, 12, down("#FFD65C", "#F7AE1E"))), { pad = 36 })

local rings = picture(172, 172, circle(86, 90, 85, deep("coral", .4), drop(8, 8, .3))
  .. circle(86, 83, 83, down("#FF8391", "coral")) .. circle(86, 83, 66, "#FFFFFF")
  .. circle(86, 83, 52, down("#FF8391", "coral")) .. circle(86, 83, 41, "#FFFFFF"), { pad = 22 })
local function target(number, i)
  return node { "button" .. i, size = 172, button = "OnChoiceGame1", focus(172, 172, 86),
    node { "ba", pic = rings, label { "num", text = tostring(number), style = "number", font = 62, y = 4 } } }
end

local function hair(i)
  local line = "M105 6 V38"
  return turn(i * 90, 105, 105, stroke(line, "#3D2C6B", 15) .. stroke(line, "#4DE08A", 8))
end
local sight = picture(210, 210, circle(105, 105, 84, "none", 'stroke="#3D2C6B" stroke-width="15"')
  .. circle(105, 105, 84, "none", 'stroke="#4DE08A" stroke-width="8"') .. times(4, hair), { pad = 6 })
local pistol = picture(150, 150, group(drop(6, 5, .35), art("water-pistol", 75, 75, 146, { angle = 52 })), { pad = 12 })

return backdrop("fair", {
  node { "stage", y = 60, pic = stall, node { "panel", y = -20, each(ducks, function(at)
    return node { pic = "duck", size = 112, x = at[1], y = at[2] }
  end) } },
  row { y = -236, gap = 46, each({ 5, 7, 4, 9 }, target) },
  node { "Select", x = -109, y = -232, node { "Aim", pic = sight }, node { "Gun", x = 112, y = -66, pic = pistol } },
  head { text = "数一数，有几只鸭子？", of = 3, done = 0 }, mark { "dui" }, mark { "cuo" },
})
