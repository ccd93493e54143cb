-- A toy's soft hammer, upright, of that height: include "mallet" (130)
return function(h)
  local shapes = rect(50, 40, 20, 130, 10, "wood") .. rect(0, 0, 120, 62, 18, "coral")
  return picture(h * 120 / 170, h, zoom(h / 170, group(clay { rim = 6, dark = .25, drop = 4 }, shapes)
    .. rect(14, 1, 12, 60, 0, "sun") .. rect(94, 1, 12, 60, 0, "sun")), { pad = 12 })
end
