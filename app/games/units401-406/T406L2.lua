local time = include "units31-36/timeout" "TimeOver"
time[1].scale, time[1].x, time[1].y = .85, -108, -123  -- clear of the uppermost shelf
-- Below the strip: how many wrong taps are left, in the layers that count them.
local tries = panel { "tries", w = 116, h = 48, r = 24, x = -574, y = -288, off = true, run = { HealthCells = {} },
  row { "cells", gap = 2, y = 2, each(3, function()
    return node { pic = picture(32, 32, art("red-heart", 16, 16, 32, { flat = "#D9CFF5" })), node { "full", pic = "red-heart", size = 32 } }
  end) } }
return include "units31-36/search_boards" { title = "火眼金睛", art = "magnifying-glass-tilted-left", time, tries }
