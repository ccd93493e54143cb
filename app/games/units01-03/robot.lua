-- The robot of unit 3, its hatch, its two hands and the belt, which brings three sets of things to choose from.
--   robot.scene { hatch = { nodes in the hatch }, slots = 4, size = 172, gap = 60, slot = function(i) return node end }
local robot = { sounds = { T3L1Conveyor = "EffectMove1", T3L1Door = "EffectMove2", T3L1Robot = "EffectDiu" } }

local way = 1392  -- from one set to the next; the belt's pattern repeats within it
local hatch = { w = 204, h = 178, y = -10 }

local function metal(x, y, w, h, r, a, b)
  return rect(x, y, w, h, r, down(a or "#DCD0FF", b or "#9F8BE0"), clay { rim = 8, dark = .3 })
end
local body = picture(370, 470, metal(150, 0, 70, 60, 20, "#BFB2E2", "#9C8CCB") .. metal(0, 26, 370, 440, 64)
  .. rect(20, 76, 22, 150, 10, down("#FFE08A", "#F5B93A")) .. rect(328, 76, 22, 150, 10, down("#FFE08A", "#F5B93A")),
  { pad = 10 })
local shoulder = picture(66, 104, metal(0, 0, 66, 104, 30, "#FF7C8B", "#E8405A"), { pad = 8 })

local w, h = hatch.w, hatch.h
local opening = picture(w, h, rect(0, 0, w, h, 30, "#FFFFFF"))
local inside = picture(w, h, rect(0, 0, w, h, 0, down("#2B4C9E", "#4D7BE0")))
local rim = picture(w + 20, h + 20, rect(5, 5, w + 10, h + 10, 34, "none", edge(deep("sky", .62), 13)), { pad = 4 })
local door = picture(w / 2, h, rect(0, 0, w / 2, h, 0, down("#D9CFF2", "#AFA0D8"))
  .. times(4, function(i) return rect(14, i * 36 - 10, w / 2 - 28, 8, 4, "#8F7FC4", 'opacity=".45"') end)
  .. rect(0, 0, 5, h, 0, "#FFFFFF", 'opacity=".6"') .. rect(w / 2 - 5, 0, 5, h, 0, "#6E5CAE", 'opacity=".6"'))

local surface = picture(way, 76, rect(0, 0, way, 76, 0, down("#6B6196", "#544A80")) .. times(24, function(i)
  return path(("M%d 0 h26 l-20 76 h-26z"):format(i * 58 - 32), "#FFFFFF", 'opacity=".12"')
end))
-- The belt's frame, in one piece: the hand may lie on what is this large.
local frame = picture(1740, 156, rect(0, 0, 1740, 78, 0, "#5F5590") .. move(0, 76, rect(0, 0, 1740, 80, 0, deep("stone", .5))
  .. rect(0, 0, 1740, 14, 0, "#FFD23F") .. times(30, function(i) return path(("M%d 0 h24 l-10 14 h-24z"):format(i * 58 - 42), "#3D2C6B") end)
  .. times(15, function(i)
    return circle(i * 116 - 58, 46, 21, "#8F87B5") .. circle(i * 116 - 58, 46, 8, "#5D5488")
  end)))

-- A finger turns about the joint in its picture's middle.
local function finger_of(side)
  local d = ("M%g 98 Q%g 122 %g 168 L%g 178"):format(90 + side * 16, 90 + side * 58, 90 + side * 44, 90 + side * 26)
  return picture(180, 180, stroke(d, "#FF6B7C", 21, clay { rim = 5, dark = .35 }), { pad = 10 })
end
local joint = picture(60, 60, circle(30, 30, 29, "#E8405A", clay { rim = 5 }) .. circle(30, 30, 12, "#FFD65C"),
  { pad = 6 })
local function hand(name, side)
  return node { name, x = side * 345, y = 20, node { "hold" }, node { "finger_left", pic = finger_of(-1), angle = -16 },
    node { "finger_right", pic = finger_of(1), angle = 16 }, node { pic = joint } }
end
local function arm(name, side)
  return node { name, run = { Shape = { color = "#9C8CCB", width = 32, closed = false } },
    node { "shine", y = 4, run = { Shape = { color = "#CFC4EA", width = 13, closed = false } } } }
end

-- A plate with a picture on it
function robot.plate(name, size, art)
  local pic = picture(size, size, circle(size / 2, size / 2, size / 2 - 2, "#E3DAF6", clay { rim = 5, drop = 7 })
    .. circle(size / 2, size / 2 - 2, size * .42, down("#F4EEFF", "#FFFFFF")), { pad = 16 })
  return node { name, pic = pic, node { "picture", pic = art, size = size * .7, y = 2 } }
end

function robot.scene(t)
  local function set(number)
    return row { "subject_" .. number, x = (number - 1) * way, y = -192, gap = t.gap, each(t.slots, function(i)
      return node { "slot_" .. i, size = t.size, button = true, focus(t.size, t.size, t.r or t.size / 2), t.slot(i) }
    end) }
  end
  return {
    node { "robot", y = -70, pic = body },
    node { "head", pic = "robot", size = 156, y = 170, anim = "breathe" },
    node { "tripe", w = w, h = h, y = hatch.y, run = { Mask = { image = opening } }, node { pic = inside }, t.hatch,
      node { "door_left", pic = door, x = -w / 4 }, node { "door_right", pic = door, x = w / 4, flip = true } },
    node { pic = rim, y = hatch.y },
    node { "bomb", pic = "sparkles", size = 130, x = 104, y = 84, off = true },
    node { y = -285, pic = frame },
    node { "conveyor", x = way, node { x = way / 2, y = -246, w = 5 * way, h = 76,
      run = { Picture = { image = surface, tiled = true } } }, each(3, set) },
    arm("arm_left", -1), arm("arm_right", 1),
    node { pic = shoulder, x = -196, y = 44 }, node { pic = shoulder, x = 196, y = 44 },
    hand("hand_left", -1), hand("hand_right", 1),
  }
end
return robot
