-- Things that the games of units 7 to 9 share. A drawing is the shapes of one thing within 100 x 100.
local props = {}

function props.drawing(...) return group(clay { rim = 3, dark = .3 }, ...) end
function props.stock(word) return zoom(.5, art(word, 100, 100, 200)) end  -- sharp at twice the size
function props.picture(drawing, size) return picture(size, size, zoom(size / 100, drawing), { pad = 6 }) end

-- outline(shapes, fill, line, width): the silhouette of any shapes, with a line around it
function props.outline(shapes, fill, line, width)
  return ('<filter id="outline" x="-30%%" y="-30%%" width="160%%" height="160%%">'
    .. '<feMorphology in="SourceAlpha" operator="dilate" radius="%g" result="wide"/>'
    .. '<feFlood flood-color="%s"/><feComposite in2="wide" operator="in" result="line"/>'
    .. '<feFlood flood-color="%s"/><feComposite in2="SourceAlpha" operator="in" result="inside"/>'
    .. '<feMerge><feMergeNode in="line"/><feMergeNode in="inside"/></feMerge></filter>'):format(width, color(line), color(fill))
    .. group('filter="url(#outline)"', shapes)
end

-- choice{"btn0", size = 160, shows = "pill", drawing =}: a thing to press; its child is named by what it shows
function props.choice(t)
  return piece(t, { button = true, off = true, focus(t.size - 10, t.size - 10, 36),
    node { t.shows, pic = props.picture(t.drawing or props.stock(t.shows), t.size * .86) } }, "shows drawing")
end

-- dressed(mascot {...}, hat): the friend wears it in every mood. A hat is drawn on the friend's own 240 x 240.
function props.dressed(who, hat)
  local pic = picture(who.w, who.w, zoom(who.w / 240, hat), { pad = 14 })
  for face = 1, 3 do table.insert(who[face], node { pic = pic }) end
  return who
end
props.doctors_cap = group(clay { rim = 4, dark = .2 }, path("M62 84 L54 34 Q120 6 186 34 L178 84 Q120 66 62 84z", "white"))
  .. stroke("M120 36 v24 M108 48 h24", "teal", 9)
  .. stroke("M72 176 Q84 214 120 204 Q150 200 166 178", "#5B6CB8", 6) .. circle(120, 204, 11, "#DDE6F7", edge("#5B6CB8", 4))
props.cooks_hat = group(clay { rim = 5, dark = .2 }, circle(74, 32, 30, "white"), circle(120, 22, 30, "white"),
  circle(166, 32, 30, "white"), rect(74, 40, 92, 36, 10, "white"))
props.hard_hat = group(clay { rim = 5 }, path("M62 76 Q62 18 120 18 Q178 18 178 76z", "sun"), rect(48, 68, 144, 16, 8, "#F5A623"),
  rect(110, 12, 20, 50, 9, "#FFE27A"))

-- A room, as a background
function props.room(wall, floor, ...) return picture(1600, 720, room(wall, floor, 566) .. table.concat { ... }) end
function props.surgery(...)
  return props.room("#B5E8DA", "#A9D4F2", wide_window(190, 160, 300, 190), wide_window(1110, 160, 300, 190), potted(1400, 562, 170, "sky"), ...)
end

-- on(background, lesson {...}): the lesson in a place of its own
function props.on(background, scene)
  scene.pic = background
  return scene
end

-- The two eyes and the mouth of a germ, for a drawing
function props.germs_face(y)
  return times(2, function(i) return circle(26 + i * 16, y, 8, "white") .. circle(26 + i * 16, y + 1, 4, "ink") end)
    .. stroke(("M43 %g q7 6 14 0"):format(y + 14), "ink", 3)
end
function props.spiky_germ(c) return props.drawing(path(star_path(50, 50, 45, .7, 10), c, edge(c, 7))) .. props.germs_face(44) end

-- A cupboard of three shelves for choices that stand at 217, 0 and -217
function props.shelves(c)
  return picture(240, 676, group(clay { rim = 6, drop = 8 }, rect(0, 0, 240, 676, 30, c))
    .. times(3, function(i) return rect(16, i * 217 - 196, 208, 200, 20, down(light(c, .62), light(c, .86))) end), { pad = 24 })
end

return props
