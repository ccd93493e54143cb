-- laser {"laser", color = "coral"}: a beam between two things (common/LaserLine.h)
return function(t)
  local function line(c, width) return node { run = { Shape = { color = c, width = width, closed = false } } } end
  local function sparks(name) return node { name, off = true, pic = "sparkles", size = 90, anim = "pop" } end
  local c = color(t.color or "coral")
  return piece(t, { name = "laser", run = { LaserLine = {} },
    node { "xian1", off = true, line(c .. "66", 28), line(c, 16), line("#FFFFFF", 6) },
    sparks "effect1", sparks "effect2" }, "color")
end
