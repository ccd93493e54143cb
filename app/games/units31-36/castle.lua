-- Places in and before a castle.
local castle, vista = {}, include "vista"

local function bricks(top, bottom, c)
  return times((bottom - top) // 60, function(j)
    return times(13, function(i) return rect(i * 136 - 130 - j % 2 * 68, top + j * 60 - 52, 128, 52, 10, c, 'opacity=".3"') end)
  end)
end

-- A hall of that colour; its floor begins so far from the top.
function castle.hall(c, floor)
  local function banner(x) return path(("M%d 0 h84 v250 l-42 -34 l-42 34z"):format(x), deep(c, .25)) .. path(star_path(x + 42, 160, 22), "#FFE766") end
  return vista("hall", rect(0, 0, 1600, 720, 0, down(light(c, .5), light(c, .72))) .. bricks(0, floor, "white")
    .. banner(176) .. banner(1340) .. rect(0, floor, 1600, 720 - floor, 0, down(light(c, .25), c)) .. rect(0, floor - 6, 1600, 14, 0, deep(c, .2)))
end

-- The witch's castle on the horizon, and the road to it.
function castle.road()
  local function tower(x, w, h)
    return rect(x, 440 - h, w, h, 6, "#8F7BCB") .. path(("M%g %g l%g -70 l%g 70z"):format(x - 10, 442 - h, w / 2 + 10, w / 2 + 10), "#6A4FB8")
      .. rect(x + w / 2 - 9, 470 - h, 18, 30, 9, "#FFE9A0")
  end
  return vista("road", rect(0, 0, 1600, 720, 0, down("#B5A6F2", "#FFDCE4", "#FFF0D8"))
    .. group('opacity=".7"', rect(1200, 340, 240, 100, 0, "#9C8AD4"), tower(1170, 60, 150), tower(1280, 76, 200), tower(1400, 60, 150))
    .. art("evergreen-tree", 230, 360, 170) .. art("evergreen-tree", 350, 390, 110)
    .. rect(0, 430, 1600, 290, 0, down("#A8DC8C", "#6FBE70")) .. rect(0, 520, 1600, 130, 0, down("#F5DDB0", "#E6C48E")))
end

return castle
