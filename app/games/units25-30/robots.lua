-- The robots of unit 25: a face, and a whole one to stand in a scene
local robots = {}

function robots.face(x, y, w)
  return rect(x - w / 2, y - w * .27, w, w * .54, w * .2, "ink") .. circle(x - w * .2, y - w * .05, w * .09, "#7DF5E8")
    .. circle(x + w * .2, y - w * .05, w * .09, "#7DF5E8")
    .. stroke(("M%g %g q%g %g %g 0"):format(x - w * .1, y + w * .11, w * .1, w * .09, w * .2), "#7DF5E8", w * .04)
end

function robots.whole(c)
  return picture(260, 360, group(clay { rim = 7, drop = 5 }, stroke("M130 20 V60 M66 190 L24 250 M194 190 L236 250", "stone", 18),
    stroke("M100 270 V330 M160 270 V330", "stone", 24), circle(130, 18, 16, "coral"), circle(24, 254, 22, c), circle(236, 254, 22, c),
    rect(62, 324, 62, 34, 16, c), rect(136, 324, 62, 34, 16, c), rect(60, 166, 140, 118, 32, c), rect(46, 46, 168, 116, 40, light(c, .5)))
    .. robots.face(130, 104, 128) .. path(star_path(130, 224, 32), "sun"), { pad = 16 })
end

return robots
