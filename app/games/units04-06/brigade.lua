-- The fire brigade's own things: firefighter, helmet, engine, flames and smoke.
local props = include "props"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing
local brigade = { red = "#F03A47" }
local red = brigade.red

brigade.helmet = path("M-56 22 Q-56 -44 0 -44 Q56 -44 56 22z", lit(red)) .. box(0, 26, 144, 18, 9, deep(red, .12))
  .. box(0, -34, 20, 30, 8, deep(red, .12)) .. circle(0, -4, 19, "sun") .. path(star_path(0, -3, 12), "white")

-- firefighter{"name", size =}: a mascot with a helmet that keeps to each of its faces
function brigade.firefighter(t)
  local made = mascot(t)
  local scale = (t.size or 200) / 210
  for i = 1, 3 do
    table.insert(made[i], node { pic = thing(150, 90, brigade.helmet), scale = scale, y = 62 * scale })
  end
  return made
end

-- flame{"name", size =}: it flickers
function brigade.flame(t)
  return piece(t, { pic = "fire", anim = "sway",
    run = { Anim = { clips = { sway = { loop = true, seconds = .9, scaleY = .07, scaleX = -.04, feet = true } } } } })
end

function brigade.smoke(size)
  return shape(size, size, zoom(size / 100, group('opacity=".8"',
    soft(circle(-22, 14, 22, "#B9B2D0"), circle(18, 16, 24, "#B9B2D0"), circle(0, -12, 28, "#CFC9E2")))))
end

-- From the side, facing left; the wheels are nodes that can turn
function brigade.engine(t)
  local function wheel(name, x)
    return node { name, x = x, y = -42, pic = thing(56, 56, circle(0, 0, 27, "ink"), circle(0, 0, 14, "cloud"),
      stroke("M-11 0 H11 M0 -11 V11", "stone", 4)) }
  end
  return piece(t, { w = 280, h = 120, node { pic = shape(280, 120, soft(box(-84, -50, 30, 18, 8, "sky")),
      soft(box(40, 6, 196, 76, 14, lit(red)), path("M-136 40 V0 L-112 -44 H-52 V40z", lit(red), edge(red, 6))),
      path("M-124 -4 L-106 -34 H-66 V-4z", "#CFF0FF"), box(0, 16, 276, 10, 0, "white"),
      times(3, function(i) return box(i * 56 - 72, -10, 44, 26, 6, "cloud") end), circle(-132, 28, 7, "sun")) },
    wheel("front", -84), wheel("back", 84) })
end

return brigade
