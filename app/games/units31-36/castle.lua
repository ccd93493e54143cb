-- Places in and before a castle.
local castle, vista = {}, include "vista"

local function bricks(top, bottom, c)
  return times((bottom - top) // 60, function(j)
    return times(13, function(i) return rect(i * 136 - 130 - j % 2 * 68, top + j * 60 - 52, 128, 52, 10, c, 'opacity=".3"') end)
  end)
end

-- A hall of that colour; its floor begins so far from the top. `windows`: their left sides, where usual windows, torches
-- and banners would stick out behind what hangs on the wall.
function castle.hall(c, floor, windows)
  local function banner(x) return path(("M%d 0 h84 v250 l-42 -34 l-42 34z"):format(x), deep(c, .25)) .. path(star_path(x + 42, 160, 22), "#FFE766") end
  local function arch(x)
    local hole = ("M%g 470 V250 a56 60 0 0 1 112 0 V470z"):format(x)
    return path(hole, deep(c, .12), edge(deep(c, .12), 22)) .. path(hole, down("#8FB4F7", "#FFD9C4", "#FFF0D0"))
      .. path(("M%g 470 A56 42 0 0 1 %g 470z"):format(x, x + 112), light(c, .1)) .. stroke(("M%g 196 V470 M%g 300 h112 M%g 384 h112"):format(x + 56, x, x), deep(c, .12), 7)
      .. rect(x - 22, 466, 156, 18, 7, light(c, .35))
  end
  local function torch(x) return shine(x, 300, 130, "#FFE0A0", .8) .. path(("M%g 322 Q%g 296 %g 270 Q%g 300 %g 322z"):format(x - 14, x - 18, x + 3,
    x + 20, x + 14), down("#FFF3A0", "orange")) .. path(("M%g 322 h32 l-9 48 h-14z"):format(x - 16), across("#C98A52", "#8A5636")) end
  return vista("hall", rect(0, 0, 1600, 720, 0, down(light(c, .5), light(c, .72))) .. bricks(0, floor, "white")
    .. oval(800, 320, 520, 300, glow({ "white", 0, .55 }, { "white", 1, 0 }))
    .. (windows and place(windows, arch) or arch(282) .. arch(1206) .. torch(444) .. torch(1156) .. banner(176) .. banner(1340))
      .. rect(0, floor, 1600, 720 - floor, 0, down(light(c, .25), c)) .. rect(0, floor - 6, 1600, 14, 0, deep(c, .2))
    .. times(9, function(i) return stroke(("M%g %g L%g 712"):format(800 + (i - 5) * 190, floor + 10, 800 + (i - 5) * 260), deep(c, .2), 4,
      'opacity=".35"') end))
end

-- The witch's castle on the horizon, and the road to it.
function castle.road()
  local function tower(x, w, h)
    return rect(x, 440 - h, w, h, 6, "#8F7BCB") .. path(("M%g %g l%g -70 l%g 70z"):format(x - 10, 442 - h, w / 2 + 10, w / 2 + 10), "#6A4FB8")
      .. rect(x + w / 2 - 9, 470 - h, 18, 30, 9, "#FFE9A0")
  end
  return vista("road", rect(0, 0, 1600, 720, 0, down("#B5A6F2", "#FFDCE4", "#FFF0D8"))
    .. group('opacity=".7"', rect(1200, 340, 240, 100, 0, "#9C8AD4"), tower(1170, 60, 150), tower(1280, 76, 200), tower(1400, 60, 150))
    .. clouds({ { 470, 200, .8, .8 }, { 1060, 170, .7, .7 }, { 240, 150, .6, .6 } }, "#E9D3F7")
      .. path("M0 440 V350 Q160 270 340 360 T700 380 T1100 390 T1600 360 V440z", "#C4B4EA", 'opacity=".8"')
    .. rect(0, 430, 1600, 290, 0, down("#B5E39A", "#6FBE70")) .. pine(210, 460, 220, "#5FA88C") .. pine(320, 470, 150, "#6FB898")
      .. pine(430, 452, 90, "#8FCBAE") .. pine(1060, 452, 90, "#8FCBAE") .. tree(1470, 470, 170, "#6FBE78")
    .. rect(0, 514, 1600, 142, 0, "#D9B57C") .. rect(0, 520, 1600, 130, 0, down("#F9E6BC", "#E6C48E"))
      .. times(14, function(i) return oval(i * 227 % 1600, 540 + i * 41 % 94, 16, 5, "#CFA56A", 'opacity=".5"') end)
    .. bush(250, 524, 90) .. bush(1380, 524, 100) .. grass(480, 512, 34) .. grass(1120, 510, 34) .. grass(320, 690, 44) .. grass(1290, 692, 44)
      .. blossoms { { 220, 676, 26 }, { 1390, 680, 26 } })
end

return castle
