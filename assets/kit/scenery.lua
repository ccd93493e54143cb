-- Backgrounds by theme. Each is 1600 x 720, so that wide screens are covered; the middle 1280 are always seen, on a tablet
-- the middle 960. Rule: pale and calm in the middle, things to look at far off and at the sides, nothing that looks like a
-- button or could be taken for an answer.
local W, H = 1600, 720

local function all(...) return rect(0, 0, W, H, 0, down(...)) end

themes = {}

function themes.meadow()
  return all("#6FC8FF", "#BFE9FF", "#F4FCF0") .. shine(1290, 120, 330, "#FFF3B8")
    .. circle(1290, 120, 52, "#FFF6CF", 'opacity=".9"')
    .. faint(.5, stroke("M150 470 A330 330 0 0 1 700 300", "#FFC2D4", 13), stroke("M163 470 A317 317 0 0 1 695 312", "#FFE9A8",
      13),
      stroke("M176 470 A304 304 0 0 1 690 324", "#BDEBC4", 13), stroke("M189 470 A291 291 0 0 1 685 336", "#B9D8FF", 13))
    .. clouds { { 300, 214, 1.05 }, { 1180, 250, .7, .75 }, { 560, 150, .5, .6 }, { 1460, 290, .9 } }
    .. hill({ -40, 420, 180, 360, 380, 330, 620, 410, 900, 400, 1120, 344, 1340, 330, 1640, 400 }, down("#BDE7DC", "#CDEFC0"))
    .. place({ { 1060, 386, 46 }, { 1096, 378, 58 }, { 1136, 374, 48 }, { 470, 376, 44 }, { 502, 384, 52 } }, function(p)
      return tree(p[1], p[2], p[3], "#9FD8A6") end)
    .. hill({ -40, 450, 200, 410, 480, 462, 800, 448, 1150, 462, 1400, 400, 1640, 440 }, down("#C4F09C", "#9FE07F"))
    .. path("M838 449 C800 466 930 478 900 504 C860 534 700 540 720 580 H920 C900 556 1030 540 1016 506 C1000 474 860 470 862 450z", down("#FFF4CE", "#F7DFA0"), 'opacity=".8"')
    .. tree(246, 432, 190, "#63BE63") .. tree(356, 452, 128, "#7CCB62") .. tree(1356, 420, 200, "#63BE63")
      .. tree(1240, 448, 124, "#7CCB62")
    .. tree(1480, 452, 250, "#57B45E") .. tree(110, 470, 240, "#57B45E")
    .. hill({ -40, 560, 260, 530, 560, 572, 860, 546, 1200, 580, 1640, 520 }, down("#A4E57C", "#62C35C"))
    .. bush(196, 560, 150, "#4FB257") .. bush(1420, 566, 170, "#4FB257") .. rock(330, 574, 60) .. grass(420, 590, 36)
      .. grass(1250, 600, 40)
    .. blossoms { { 190, 630, 30 }, { 262, 676, 34 }, { 350, 640, 26 }, { 1270, 664, 28 }, { 1350, 630, 26 }, { 1420, 680, 34 },
      { 70, 650, 30 },
      { 1530, 640, 30 }, { 430, 684, 24 }, { 1180, 690, 24 } } .. grass(300, 700, 46, "#48A650")
        .. grass(1320, 704, 50, "#48A650")
end

function themes.farm()
  local function rows(x, y, w, h, c)  -- a field with its furrows
    return path(("M%g %g q%g -18 %g 0 l%g %g H%gz"):format(x, y, w / 2, w, w * .2, h, x - w * .2), c) .. times(5, function(i)
      return stroke(("M%g %g L%g %g"):format(x + w * i / 6, y - 8, x - w * .2 + w * 1.4 * i / 6, y + h), deep(c, .12), 3,
        'opacity=".4"')
    end)
  end
  local function barn(x, y)
    return group(clay { rim = 5, dark = .2 }, path(("M%g %g V%g L%g %g L%g %g V%gz"):format(x, y, y - 84, x + 64, y - 138,
      x + 128, y - 84, y), "#E8705F"))
      .. stroke(("M%g %g L%g %g L%g %g"):format(x - 8, y - 78, x + 64, y - 140, x + 136, y - 78), "#FFFDF6", 9)
        .. rect(x + 38, y - 58, 52, 58, 4, "#C9503F")
      .. stroke(("M%g %g l52 58 m0 -58 l-52 58"):format(x + 38, y - 58), "#FFFDF6", 4)
        .. rect(x + 50, y - 102, 28, 24, 6, "#FFE9B8")
      .. group(clay { rim = 5, dark = .2 }, rect(x + 142, y - 130, 50, 130, 8, "#E6E0F2"),
        path(("M%g %g a25 25 0 0 1 50 0z"):format(x + 142, y - 126), "#9CB6E6"))
  end
  local function mill(x, y)
    return path(("M%g %g L%g %g H%g L%g %gz"):format(x - 30, y, x - 18, y - 100, x + 18, x + 30, y), across("#FFFDF6",
      "#E9DCCB")) .. path(("M%g %g a19 20 0 0 1 38 0z"):format(x - 19, y - 98), "#E8705F")
      .. times(4, function(i) return turn(i * 90 + 20, x, y - 100, rect(x - 3, y - 172, 6, 70, 3, "#B57B4C"), rect(x + 2,
        y - 170, 20, 52, 3, "#FFF3DC")) end) .. circle(x, y - 100, 7, "#B57B4C")
  end
  return all("#7FD0FF", "#C9EDFF", "#FFF7DF") .. shine(330, 130, 300, "#FFF0B0")
    .. circle(330, 130, 48, "#FFF8D4", 'opacity=".9"')
    .. clouds { { 520, 190, .6, .7 }, { 1290, 180, 1 }, { 1040, 230, .5, .6 }, { 190, 250, .8 } }
    .. hill({ -40, 390, 260, 350, 640, 400, 1000, 370, 1300, 340, 1640, 360 }, down("#D5EBB0", "#C6E69A")) .. mill(470, 372)
    .. place({ { 1010, 378, 50 }, { 1050, 374, 60 }, { 1090, 376, 46 } }, function(p) return tree(p[1], p[2], p[3], "#A5D690")
      end)
    .. hill({ -40, 430, 260, 400, 640, 440, 1000, 396, 1300, 410, 1640, 380 }, down("#F9E58A", "#E8CB5C"))
    .. rows(190, 424, 190, 70, "#F3D36A") .. rows(700, 436, 220, 60, "#C6E27C") .. barn(1250, 436)
      .. tree(1490, 440, 180, "#6CC25A") .. tree(206, 440, 170, "#6CC25A") .. tree(330, 452, 110, "#7CCB62")
    .. hill({ -40, 496, 300, 476, 700, 504, 1100, 476, 1640, 500 }, down("#B3E67E", "#79CF63"))
    .. times(17, function(i) return rect((i - 1) * 100 + 6, 470, 16, 84, 7, down("#FFFFFF", "#E6E0F2")) end)
    .. rect(-10, 490, W + 20, 12, 6, "#FFFFFF") .. rect(-10, 520, W + 20, 12, 6, "#F3EFFA")
    .. hill({ -40, 574, 400, 548, 800, 568, 1200, 546, 1640, 574 }, down("#9ADF70", "#57BC55"))
    .. place({ { 1390, 580 }, { 1452, 586 }, { 1420, 556 } }, function(p)
      return oval(p[1], p[2] - 20, 36, 26, ball("#FFE9A0", "#E9B94E")) .. stroke(("M%g %g h50 M%g %g h56"):format(p[1] - 25,
        p[2] - 30, p[1] - 28, p[2] - 14), "#C98F34", 3, 'opacity=".5"')
    end)
    .. bush(180, 590, 130, "#4FB257") .. grass(290, 610, 40) .. grass(1280, 612, 40)
    .. blossoms { { 200, 650, 30 }, { 1400, 650, 30 }, { 90, 680, 30 }, { 1500, 688, 30 }, { 340, 690, 26 }, { 1260, 690, 26 } }
end

function themes.sea()  -- seen from above: for the map
  local waves = { { 210, 250, .5 }, { 690, 200, .45 }, { 1270, 240, .5 }, { 900, 640, .5 }, { 1090, 330, .35 },
    { 560, 420, .35 }, { 1400, 500, .45 }, { 80, 470, .45 } }
  return all("#7DE3F4", "#3FBDEB", "#3AA8EE")
    .. oval(800, 420, 760, 300, glow({ "#B8F6F2", 0, 0.75 }, { "#B8F6F2", 1, 0 }))
    .. place(waves, function(p)
      local line = ("M%g %g q14 -10 28 0 q14 10 28 0"):format(p[1], p[2])
      return stroke(line, "#FFFFFF", 5, ('opacity="%g"'):format(p[3]))
    end)
end

-- Under water, without a floor: light from above, reefs far off. For places that have a floor of their own.
function water(top, middle, foot)
  local function ray(x, w, lean) return path(("M%g 0 h%g L%g 640 h%gz"):format(x, w, x + w * 1.6 + lean, -w * 2.2),
    down({ "#FFFFFF", 0, .75 }, { "#FFFFFF", 1, 0 })) end
  return rect(0, -120, W, 960, 0, down(top or "#9BF0F4", middle or "#45BDF3", foot or "#2C79DC"))
    .. oval(800, -40, 900, 220, glow({ "#FFFFFF", 0, .55 }, { "#FFFFFF", 1, 0 }))
    .. faint(.26, ray(330, 90, -190), ray(560, 60, -90), ray(800, 130, 0), ray(1080, 70, 110), ray(1260, 100, 200))
end
function reef(c, strength)  -- far rocks at both sides, in the colour of the water
  return faint(strength, path("M-20 760 V300 Q60 250 130 300 Q190 260 230 350 Q300 340 330 430 Q400 430 430 520 Q500 560 540 640 L600 760z", down(c, light(c, .2))),
    path("M1620 760 V270 Q1540 230 1470 290 Q1400 270 1370 370 Q1300 350 1270 450 Q1200 450 1180 540 Q1100 580 1060 660 L1010 760z", down(c, light(c, .2))))
end
function themes.deep()
  return water() .. reef("#3E9BE8", .55)
    .. faint(.5, turn(9, 1120, 540, path("M1020 520 H1220 Q1206 580 1160 586 H1070 Q1030 580 1020 520z", "#2F7ED0"),
      stroke("M1090 520 V380 M1160 520 V410 M1066 420 h50", "#2F7ED0", 8),
      path("M1096 392 Q1140 430 1096 500z M1166 420 Q1196 450 1166 506z", "#4A97E0")))
    .. hill({ -40, 560, 200, 520, 520, 600, 860, 586, 1160, 560, 1400, 520, 1640, 560 }, down("#8FD3E8", "#B7DCC8"), .6)
    .. place({ { 330, 566, 130 }, { 380, 580, 90 }, { 1240, 560, 120 } }, function(p) return faint(.7, weed(p[1], p[2], p[3],
      "#3FA6B8")) end)
    .. hill({ -40, 610, 300, 590, 700, 640, 1100, 600, 1640, 620 }, down("#FFE9B0", "#F0C983"))
    .. weed(196, 630, 260, "#2FB58E") .. weed(250, 626, 170, "#47C48E") .. weed(1430, 634, 280, "#2FB58E")
      .. weed(1370, 630, 180, "#47C48E")
    .. rock(300, 640, 150, "#9A8FD0") .. rock(1330, 640, 160, "#9A8FD0") .. corals(330, 606, 120, "#FF7FA0")
      .. corals(1300, 604, 130, "#FFA45C") .. corals(212, 640, 130, "#FFA45C")
    .. corals(1420, 648, 120, "#FF7FA0") .. oval(420, 668, 46, 8, "#D9AE6A", 'opacity=".4"')
      .. oval(1190, 676, 60, 9, "#D9AE6A", 'opacity=".4"')
    .. bubbles { { 250, 330, 16 }, { 280, 270, 9 }, { 1370, 300, 18 }, { 1340, 230, 10 }, { 1420, 190, 7 }, { 430, 420, 8 },
      { 1160, 400, 9 } }
end

-- The sky among the stars. Planets: "many" for places with a ground; "far" where things fly through the middle: two large
-- ones behind the haze; without any where planets are what the child plays with.
function heavens(planets)
  local function galaxy(x, y, size, angle, c)
    return turn(angle, x, y, oval(x, y, size, size * .28, glow({ "#FFF3FA", 0, .85 }, { c, .45, .45 }, { c, 1, 0 })), oval(x, y,
      size * .2, size * .1, "#FFFFFF", 'opacity=".7"'))
  end
  local sky = all("#1F2266", "#43309A", "#7A4AB8")
    .. oval(380, 260, 560, 250, glow({ "#FF8FD0", 0, .34 }, { "#FF8FD0", 1, 0 }))
      .. oval(1280, 470, 560, 260, glow({ "#5FD0FF", 0, .3 }, { "#5FD0FF", 1, 0 }))
    .. oval(820, 130, 620, 130, glow({ "#A98CFF", 0, .3 }, { "#A98CFF", 1, 0 })) .. star_dust(130, 77, "#FFFFFF", W, H)
      .. galaxy(1120, 200, 80, -24, "#D9A8FF")
  if planets == "many" then
    return sky .. planet(270, 236, 74, "#F7A75C", { bands = true, ring = true })
      .. planet(1390, 560, 128, "#5C8CF0", { bands = true, haze = "#7FD8FF" })
      .. planet(1330, 196, 44, "#F28FB8", { craters = { { -.3, -.2, .22 }, { .3, .3, .16 }, { .1, -.5, .12 } } })
  elseif planets == "far" then
    return sky .. faint(.72, planet(226, 220, 96, "#E79A78", { bands = true, ring = true }), planet(1452, 510, 170, "#5C7FE0",
      { bands = true, haze = "#7FD8FF" }))
  end
  return sky .. galaxy(270, 250, 120, 28, "#8FD0FF") .. galaxy(1370, 540, 130, -16, "#FFB3DC")
    .. galaxy(330, 600, 60, -40, "#FFD9A0")
    .. faint(.5, stroke("M1230 90 L1400 160", "#FFFFFF", 3), circle(1402, 161, 5, "#FFFFFF"))
end
function themes.space()
  local function crater(x, y, r) return oval(x, y, r, r * .24, "#7A55BC") .. oval(x, y + r * .05, r * .84, r * .17, "#9470D0")
    .. oval(x, y - r * .03, r, r * .24, "none", 'stroke="#F0DCFF" stroke-width="3" opacity=".5"') end
  return heavens "many" .. hill({ -40, 560, 200, 520, 420, 590, 800, 622, 1180, 590, 1400, 530, 1640, 570 }, down("#8A66CC",
    "#A583DC"), .6)
    .. hill({ -40, 640, 300, 600, 800, 656, 1300, 596, 1640, 636 }, down("#E2C6FA", "#9B74D6"))
    .. crater(360, 664, 80) .. crater(1230, 660, 96) .. crater(560, 694, 40) .. crater(1040, 700, 46)
      .. rock(216, 640, 110, "#B08CE0") .. rock(1420, 640, 130, "#B08CE0") .. rock(1340, 650, 50, "#C4A4EE")
end

function themes.classroom()
  return all("#FFF3D6", "#FFE7BE")
    .. times(11, function(i) return rect(i * 150 - 90, 0, 60, 560, 0, "#FFFFFF", 'opacity=".28"') end)
    .. rect(0, 452, W, 90, 0, "#F7D9A6", 'opacity=".8"') .. rect(0, 446, W, 10, 0, "#FFFFFF", 'opacity=".9"')
    .. window(206, 130, 190, 180, { curtains = "#FF9DB4" }) .. window(1204, 130, 190, 180, { curtains = "#FF9DB4" })
      .. planks(556, "#E9B57C", "#D49457")
    .. faint(.7, sunbeam(420, 340, 170, 380)) .. rect(0, 540, W, 18, 0, "#FFFFFF") .. bookcase(190, 562, 220, 3)
      .. bookcase(1200, 562, 220, 8)
    .. circle(244, 316, 26, ball("#BFE6FF", "#5FB2F0")) .. path("M226 306 q12 -14 24 -4 q10 12 -4 20 q-16 2 -20 -16z",
      "#8FD88A") .. rect(232, 340, 24, 6, 3, "#C98A52")
    .. potted(1370, 346, 62, "#FF9E6B")
    .. rug(800, 664, 430, "#BFE0F7")
end

function themes.kitchen()
  local function tiles(i)
    return times(6, function(j) return rect(i * 100 - 96, j * 92 - 86, 92, 84, 12, "#FFFFFF", 'opacity=".45"') end)
  end
  local function cupboard(x, w) return group(clay { rim = 5, dark = .18 }, rect(x, 586, w, 150, 14, "#FFBE8C"))
    .. rect(x + 14, 602, w - 28, 120, 10, "#FFCDA4") .. rect(x + w / 2 - 22, 616, 44, 8, 4, "#C9763F") end
  local function jar(x, y, c) return rect(x, y - 44, 38, 44, 9, "#FFFFFF", 'opacity=".75"') .. rect(x + 4, y - 28, 30, 25, 6, c)
    .. rect(x - 2, y - 52, 42, 12, 5, "#C98A52") end
  local function hung(x, shapes) return stroke(("M%g 326 v14"):format(x), "#8A7AB5", 3) .. move(x, 340, shapes) end
  return all("#DDF6EE", "#C8EEE4") .. times(17, tiles)
    .. window(1210, 140, 190, 190, { curtains = "#FFC860" }) .. faint(.6, sunbeam(1010, 320, 150, 230))
    .. rect(180, 224, 240, 16, 8, "#C98A52") .. stroke("M206 240 v20 M394 240 v20", "#A86E3C", 8) .. jar(200, 224, "#F7A75C")
      .. jar(250, 224, "#F2DFA0") .. jar(300, 224, "#B7D98A")
    .. rect(352, 196, 44, 28, 7, "#FF9DB4") .. stroke("M364 196 q-4 -22 -16 -30 M374 196 v-38 M384 196 q4 -20 16 -26",
      "#5DB955", 7)
    .. rect(190, 320, 220, 7, 3, "#8A7AB5")
    .. hung(222, rect(-4, 0, 8, 50, 3, "#C98A52") .. oval(0, 66, 16, 22, "#E0A566"))
      .. hung(282, rect(-4, 0, 8, 42, 3, "#8A7AB5") .. circle(0, 66, 27, "#7F74B0") .. circle(0, 66, 20, "#9A90C8"))
    .. hung(344, rect(-4, 0, 8, 44, 3, "#8A7AB5") .. rect(-15, 42, 30, 42, 8, "#A9A3C4"))
      .. hung(392, rect(-4, 0, 8, 50, 3, "#C98A52") .. path("M-14 48 H14 V80 Q0 92 -14 80z", "#E0A566"))
    .. rect(0, 586, W, 140, 0, down("#F0935C", "#E0814C")) .. cupboard(-30, 250) .. cupboard(236, 250) .. cupboard(502, 290)
      .. cupboard(808, 290) .. cupboard(1114, 250) .. cupboard(1380, 250)
    .. group(clay { rim = 8, dark = .2 }, rect(-20, 548, W + 40, 42, 12, "#FFF8EE"))
    .. rect(188, 470, 70, 80, 12, down("#9CCBFF", "#6FA9EE")) .. rect(198, 452, 50, 20, 8, "#FFFFFF")
      .. potted(1420, 550, 90, "#FF9DB4")
    .. group(clay { rim = 5, dark = .2 }, rect(1216, 478, 120, 72, 16, "#7FB6F7"), rect(1196, 490, 24, 14, 7, "#5F96DE"),
      rect(1332, 490, 24, 14, 7, "#5F96DE"), rect(1208, 468, 136, 16, 8, "#A9CFFA"), circle(1276, 462, 9, "#5F96DE"))
    .. faint(.5, stroke("M1250 440 q-14 -16 0 -32 q14 -16 0 -32 M1292 444 q-14 -16 0 -32 q14 -16 0 -30", "#FFFFFF", 9))
end

function themes.city(bare)  -- bare: no trees and lanterns, which a friend or a basket in front seems to wear or hold
  local function tower(x, w, h, c, roof)
    local columns = w // 44
    local top = 560 - h
    return rect(x, top, w, h + 20, 12, across(light(c, .3), c, deep(c, .06)))
      .. (roof == 1 and path(("M%g %g l%g -44 l%g 44z"):format(x - 4, top + 6, w / 2 + 4, w / 2 + 4), deep(c,
        .14)) or roof == 2 and path(("M%g %g a%g 40 0 0 1 %g 0z"):format(x + 10, top + 3, w / 2 - 10, w - 20), deep(c, .1))
        or rect(x - 5, top - 4, w + 10, 14, 6, deep(c, .12)))
      .. times(h // 56, function(j)
        return times(columns, function(i)
          local left, y = x + 14 + (i - 1) * ((w - 22) / columns), top + 22 + (j - 1) * 52
          return rect(left, y, 22, 28, 6, (i * 3 + j) % 5 == 0 and "#FFF0B0" or "#FFFFFF", 'opacity=".75"')
        end)
      end)
  end
  local function lantern(x) return stroke(("M%g 566 V430 q0 -18 18 -18"):format(x), "#8A7FC0", 7)
    .. shine(x + 22, 420, 44, "#FFF6C8", .8) .. oval(x + 22, 416, 13, 9, "#FFF3B0") end
  local far = { { 150, 130, 330 }, { 300, 100, 250 }, { 420, 120, 190 }, { 560, 90, 140 }, { 670, 110, 110 }, { 800, 90, 130 },
    { 910, 110, 100 }, { 1040, 100, 180 }, { 1150, 120, 240 }, { 1290, 110, 320 }, { 1410, 140, 260 } }
  return all("#8FD6FF", "#D5EEFF", "#FFF0E4") .. shine(1180, 150, 260, "#FFF6D0")
    .. clouds { { 470, 210, .8 }, { 1070, 250, .6, .7 }, { 250, 160, .6, .7 }, { 1420, 170, .9 } }
    .. faint(.55, place(far, function(b) return rect(b[1], 560 - b[3], b[2], b[3], 8, "#BBD5F7") end))
    .. tower(130, 130, 290, "#B9C8FF") .. tower(276, 130, 200, "#FFC7D6", 1) .. tower(1196, 122, 220, "#FFD9A8", 1)
      .. tower(1330, 140, 310, "#BFE6D9", 2) .. tower(416, 100, 140, "#D7C8FF", 2) .. tower(1084, 100, 130, "#B9E0FF")
      .. tower(1480, 130, 240, "#FFC7D6")
    .. times(5, function(i) return rect(282 + i * 20, 506, 20, 22, 0, i % 2 == 0 and "#FFFFFF" or "#FF8E9E") end)
      .. times(5, function(i) return rect(1202 + i * 18, 506, 18, 22, 0, i % 2 == 0 and "#FFFFFF" or "#5FBFA6") end)
    .. hill({ -40, 548, 800, 536, 1640, 548 }, down("#B3E08E", "#9AD27C"), .5)
    .. (bare and "" or tree(560, 562, 100, "#7CCB72") .. tree(1030, 562, 92, "#7CCB72") .. tree(246, 566, 120, "#66BE66")
      .. tree(1330, 566, 130, "#66BE66") .. lantern(420) .. lantern(1160))
    .. rect(0, 556, W, 26, 0, down("#F3EFFA", "#D5CDEB")) .. rect(0, 582, W, 138, 0, down("#8D86B5", "#7A72A6"))
      .. rect(0, 582, W, 6, 0, "#6A6296", 'opacity=".5"')
    .. times(10, function(i) return rect(i * 170 - 130, 642, 90, 12, 6, "#FFFFFF", 'opacity=".75"') end)
end

function themes.museum()
  local function column(x)
    return rect(x, 90, 70, 470, 8, across("#FFFFFF", "#F6EFFF", "#DCCBF2"))
      .. times(3, function(i) return rect(x + i * 17 - 2, 112, 6, 424, 3, "#D3C3EA", 'opacity=".7"') end)
      .. group(clay { rim = 5, dark = .2 }, rect(x - 16, 70, 102, 34, 10, "#FFFDF6"), rect(x - 16, 534, 102, 32, 10, "#FFFDF6"))
  end
  local function arch(x)
    local hole = ("M%g 420 V230 a70 74 0 0 1 140 0 V420z"):format(x)
    return path(hole, "#FFFFFF", edge("#FFFFFF", 16)) .. path(hole, down("#A9DEFF", "#E9F8FF"))
      .. path(("M%g 420 q62 -42 124 0z"):format(x + 8), "#BFE6A8") .. stroke(("M%g 158 V420 M%g 260 h140 M%g 340 h140"):format(x + 70, x, x),
      "#FFFFFF", 7) .. rect(x - 16, 416, 172, 16, 7, "#E9DCF7")
  end
  local function rope(x, way)
    return stroke(("M%g 528 Q%g 584 %g 528"):format(x, x + way * 60, x + way * 120), "#E8557A", 9) .. times(2, function(i)
      local px = x + (i - 1) * way * 120
      return rect(px - 5, 520, 10, 84, 4, across("#FFE9A0", "#E0A83A")) .. circle(px, 518, 10, ball("#FFF3C0", "#F2B93C"))
        .. oval(px, 604, 22, 6, "#D99B30")
    end)
  end
  local function vase(x, y, c) return rect(x - 34, y, 68, 600 - y, 8, across("#FFFFFF", "#E6D9F5"))
    .. rect(x - 42, y - 8, 84, 16, 6, "#FFFDF6")
    .. path(("M%g %g q-30 -34 6 -66 l-6 -12 h44 l-6 12 q36 32 6 66z"):format(x - 22, y - 8), across(light(c, .35), c, deep(c,
      .14))) .. stroke(("M%g %g h44"):format(x - 22, y - 38), "#FFF3DC", 6, 'opacity=".8"') end
  return all("#F4E8FF", "#E4D3FA") .. oval(800, 330, 520, 300, glow({ "#FFFFFF", 0, .7 }, { "#FFFFFF", 1, 0 }))
    .. rect(0, 0, W, 62, 0, down("#C8A8F0", "#B591E6")) .. rect(0, 62, W, 10, 0, "#FFD873")
    .. arch(300) .. arch(1160) .. faint(.6, sunbeam(440, 420, 130, 300)) .. column(180) .. column(1350)
    .. planks(566, "#D9B5EE", "#BC93DE") .. vase(360, 500, "#6FB6E8") .. vase(1240, 500, "#F29A6B") .. rope(300, 1)
      .. rope(1300, -1)
end

function themes.fair()
  local function wheel(x, y, r)
    local cabins = { "#FF8E9E", "#FFC860", "#7CCBA6", "#7FB6F7", "#B79CF2" }
    return stroke(("M%g %g L%g %g L%g %g"):format(x - r * .6, y + r * 1.3, x, y, x + r * .6, y + r * 1.3), "#A99CE0", 11)
      .. circle(x, y, r, "none", edge("#C3B8EE", 9)) .. circle(x, y, r * .72, "none", edge("#D9D0F7", 5))
      .. times(10, function(i)
        local a = i * math.pi / 5 + .2
        local px, py = x + r * math.cos(a), y + r * math.sin(a)
        return stroke(("M%g %g L%g %g"):format(x, y, px, py), "#D9D0F7", 4)
          .. path(("M%g %g h32 v16 a16 12 0 0 1 -32 0z"):format(px - 16, py + 4), cabins[i % 5 + 1])
          .. path(("M%g %g a18 14 0 0 1 36 0z"):format(px - 18, py + 3), light(cabins[i % 5 + 1], .35))
      end) .. circle(x, y, 16, ball("#FFF3C0", "#F2B93C"))
  end
  local function tent(x, y, w, a)
    local h = w * .5
    return path(("M%g %g V%g H%g V%gz"):format(x - w / 2, y, y - h, x + w / 2, y), "#FFFDF6")
      .. times(4, function(i) return rect(x - w / 2 + (i * 2 - 2) * w / 8, y - h, w / 8, h, 0, a) end)
      .. path(("M%g %g Q%g %g %g %g Q%g %g %g %gz"):format(x - w * .58, y - h, x - w * .1, y - h * 1.3, x, y - h * 2,
        x + w * .1, y - h * 1.3, x + w * .58, y - h), a)
      .. path(("M%g %g Q%g %g %g %g Q%g %g %g %gz"):format(x - w * .24, y - h, x - w * .04, y - h * 1.3, x, y - h * 2,
        x + w * .04, y - h * 1.3, x + w * .24, y - h), "#FFFDF6")
      .. times(9, function(i) return circle(x - w * .58 + (i - .5) * w * 1.16 / 9, y - h, w * .065,
        i % 2 == 0 and "#FFFDF6" or a) end)
      .. path(("M%g %g V%g H%g Q%g %g %g %gz"):format(x - w * .1, y, y - h * .5, x + w * .1, x + w * .02, y - h * .2,
        x + w * .12, y), deep(a, .4)) .. stroke(("M%g %g v-30"):format(x, y - h * 2), "#8A7FC0", 4)
        .. path(("M%g %g l30 9 l-30 9z"):format(x, y - h * 2 - 32), "#FFC860")
  end
  local track = "M560 508 Q640 330 720 420 T880 440 Q940 360 1010 420 T1120 500"
  return all("#7FD0FF", "#CBEBFF", "#FFF4E0") .. shine(800, 180, 340, "#FFF9DC", .8)
    .. clouds { { 470, 180, .7 }, { 1130, 190, .8 }, { 800, 250, .5, .6 }, { 1450, 150, .7 } }
    .. faint(.45, stroke(track, "#B79CF2", 9), times(14, function(i) return stroke(("M%g %g V520"):format(560 + i * 38,
      460 + (i % 3) * 4), "#CDBDF5", 4) end))
    .. hill({ -40, 500, 400, 470, 800, 502, 1200, 468, 1640, 500 }, down("#CDEFB0", "#B4E59A"))
    .. wheel(286, 330, 140) .. tent(1340, 520, 230, "#FF8E9E") .. tent(1150, 524, 120, "#7FB6F7")
      .. tent(440, 528, 120, "#FFC860") .. tree(540, 530, 80, "#8BD07E") .. tree(1060, 526, 74, "#8BD07E")
    .. tree(170, 540, 150, "#66BE66") .. tree(1490, 540, 170, "#66BE66")
    .. hill({ -40, 560, 400, 530, 800, 560, 1200, 526, 1640, 560 }, down("#B8EA8C", "#6FC760"))
    .. bunting(-20, 108, 480, 34, 10) .. bunting(1140, 108, 480, 34, 10) .. bush(200, 580, 120, "#4FB257")
      .. bush(1420, 580, 140, "#4FB257")
    .. blossoms { { 260, 640, 28 }, { 330, 680, 26 }, { 1290, 676, 28 }, { 1370, 640, 26 } }
end

function themes.factory()
  local gears = { { 270, 210, 230, "#A9CDF3" }, { 420, 320, 140, "#B5D5F6" }, { 1350, 230, 240, "#A9CDF3" }, { 1190, 330, 130,
    "#B5D5F6" } }
  local function pipe(d, c) return stroke(d, deep(c, .2), 34) .. stroke(d, c, 28)
    .. stroke(d, light(c, .5), 7, 'transform="translate(-5 -5)" opacity=".7"') end
  local function flange(x, y, w, h) return rect(x - w / 2, y - h / 2, w, h, 6, down("#DCE8FA", "#9DB6E0")) end
  local function gauge(x, y, c, a)  -- pale, or it would look like a button
    return faint(.6, circle(x, y, 34, "#A9C4EC"), circle(x, y, 27, "#E3EEFC"),
      stroke(("M%g %g A20 20 0 0 1 %g %g"):format(x - 16, y + 10, x + 16, y + 10), light(c, .35), 5),
      turn(a, x, y, stroke(("M%g %g v-16"):format(x, y), "#7F97C8", 4)), circle(x, y, 4, "#7F97C8"))
  end
  return all("#DDF0FF", "#BFDDFB") .. oval(800, 300, 560, 300, glow({ "#FFFFFF", 0, .75 }, { "#FFFFFF", 1, 0 }))
    .. times(4, function(i) return rect(0, 150 + i * 96, W, 3, 0, "#A9C8EE", 'opacity=".4"') end)
    .. place(gears, function(g) return faint(.6, art("gear", g[1], g[2], g[3], { flat = g[4] })) end)
    .. pipe("M-20 470 H200 Q240 470 240 430 V400 Q240 360 280 360 H300", "#8FC4F0")
      .. pipe("M1620 440 H1420 Q1380 440 1380 480 V580", "#F7B98A") .. pipe("M196 600 V150 Q196 120 160 120 H-20", "#F7B98A")
      .. pipe("M1440 -20 V300 Q1440 340 1480 340 H1620", "#8FC4F0")
    .. flange(240, 410, 50, 18) .. flange(196, 300, 50, 18) .. flange(196, 520, 50, 18) .. flange(1440, 200, 50, 18)
      .. flange(1380, 520, 50, 18) .. flange(304, 360, 18, 54) .. gauge(330, 452, "#49C25A", -40)
      .. gauge(1286, 450, "#FF8F3A", 36)
    .. rect(0, 52, W, 20, 0, "#9DBFE8") .. times(14, function(i) return circle(i * 120 - 70, 62, 5, "#7FA5D6") end)
      .. lamp(470, 172, "#FFC860") .. lamp(1130, 172, "#FFC860")
    .. rect(0, 560, W, 170, 0, down("#9DB3E0", "#7790C6")) .. rect(0, 560, W, 12, 0, "#FFFFFF", 'opacity=".35"')
    .. times(34, function(i) return path(("M%g 580 h24 l-16 20 h-24z"):format(i * 48 - 30), "#FFD873", 'opacity=".75"') end)
end

function themes.night()
  local function cottage(x, y)
    return rect(x, y - 46, 74, 46, 6, "#6B86D6") .. path(("M%g %g L%g %g L%g %gz"):format(x - 10, y - 42, x + 37, y - 84,
      x + 84, y - 42), "#4A5FB8") .. shine(x + 36, y - 22, 50, "#FFE9A0", .7) .. rect(x + 14, y - 34, 18, 18, 4, "#FFE48A")
      .. rect(x + 44, y - 34, 18, 18, 4, "#FFE48A")
  end
  return all("#232F78", "#4A64C2", "#A9B8F0") .. oval(800, 200, 800, 160, glow({ "#A98CFF", 0, .35 }, { "#A98CFF", 1, 0 }))
    .. star_dust(110, 5, "#FFF6D0", W, 440)
    .. shine(1196, 150, 220, "#FFF3C8", .55) .. planet(1196, 150, 58, "#FFE7A0", { haze = "#FFF3C8", craters = { { -.3, -.1,
      .2 }, { .25, .35, .17 }, { .2, -.45, .12 } } })
    .. clouds({ { 380, 220, .7, .3 }, { 1180, 260, .6, .25 }, { 1450, 300, .8, .3 } }, "#8FA6F0")
    .. path("M-20 470 L150 330 Q180 310 210 336 L330 440 L420 370 Q440 356 460 374 L640 500z M1620 470 L1470 320 Q1440 300 1410 326 L1290 440 L1210 384 Q1190 370 1170 388 L980 500z", down("#7F9AE6", "#8EA6EA"))
    .. path("M163 319 Q180 306 210 336 L236 358 L204 352 L186 366 L160 346 L134 343z M1458 311 Q1440 296 1410 326 L1386 350 L1414 346 L1440 360 L1462 340 L1490 341z", "#DCE6FF", 'opacity=".8"')
    .. hill({ -40, 500, 300, 470, 800, 520, 1300, 464, 1640, 500 }, down("#6687D8", "#5474C8"), .6)
      .. oval(800, 548, 330, 26, down("#B9CBFA", "#7F9AE6"), 'opacity=".7"')
    .. cottage(1140, 502) .. place({ { 400, 500, 90 }, { 446, 506, 70 }, { 1096, 512, 64 }, { 1250, 494, 90 } }, function(p)
      return pine(p[1], p[2], p[3], "#4A78B8") end)
    .. pine(226, 560, 230, "#3A64A8") .. pine(330, 576, 160, "#4470B4") .. pine(1400, 560, 250, "#3A64A8")
      .. pine(1300, 578, 150, "#4470B4") .. pine(130, 590, 260, "#325A9C") .. pine(1490, 590, 260, "#325A9C")
    .. hill({ -40, 620, 500, 590, 1000, 630, 1640, 590 }, down("#4F6EC4", "#364E9C"), .7)
    .. place({ { 300, 610 }, { 380, 560 }, { 1220, 580 }, { 1330, 630 }, { 250, 670 }, { 1400, 660 } }, function(p)
      return shine(p[1], p[2], 16, "#FFF3A0", .9) .. circle(p[1], p[2], 3, "#FFFBE0") end)
end

function themes.party()  -- rays of light: results and awards
  local function ray(i)
    local a, b = i * math.pi / 6, i * math.pi / 6 + 0.26
    return path(("M800 330 L%.0f %.0f L%.0f %.0f Z"):format(800 + 1200 * math.cos(a), 330 + 1200 * math.sin(a),
      800 + 1200 * math.cos(b), 330 + 1200 * math.sin(b)), "#FFFFFF")
  end
  return rect(0, 0, W, H, 0, glow("#8F7BFF", "#6A4FE0", "#4A33B8")) .. faint(.16, times(12, ray))
end

function themes.snow()
  return all("#9AD6FF", "#D5EEFF", "#F7FCFF") .. shine(1180, 140, 260, "#FFFBE6")
    .. clouds { { 460, 190, .7, .8 }, { 1110, 200, .6, .7 }, { 1400, 150, .8, .8 } }
    .. path("M-20 470 L180 260 Q210 236 240 262 L370 390 L460 320 Q480 306 500 322 L700 480z M1620 470 L1450 250 Q1420 224 1390 254 L1260 390 L1180 330 Q1160 316 1140 332 L920 480z", down("#B4D3F4", "#D3E7FA"))
    .. path("M152 290 L180 260 Q210 236 240 262 L290 312 L250 304 L226 322 L196 300z M1482 292 L1450 250 Q1420 224 1390 254 L1340 306 L1382 298 L1408 318 L1440 296z M420 351 L460 320 Q480 306 500 322 L534 350 L500 344 L476 358z", "#FFFFFF")
    .. hill({ -40, 470, 260, 430, 640, 476, 1000, 450, 1380, 420, 1640, 460 }, down("#E8F5FF", "#C9E4FA"))
      .. place({ { 470, 466, 80 }, { 510, 474, 100 }, { 1080, 462, 90 }, { 1126, 456, 70 } }, function(p) return pine(p[1],
      p[2], p[3], "#8FC4C0", true) end)
    .. pine(236, 520, 220, "#4FA08A", true) .. pine(340, 540, 150, "#5FB096", true) .. pine(130, 540, 260, "#459280", true)
      .. pine(1400, 520, 220, "#4FA08A", true) .. pine(1490, 540, 260, "#459280", true)
    .. group(clay { rim = 5, dark = .2 }, rect(1216, 440, 116, 78, 8, "#D99A6C"), path("M1200 446 L1274 380 L1348 446z",
      "#FFFFFF", edge("#FFFFFF", 10)), rect(1308, 380, 20, 40, 4, "#C98468")) .. rect(1236, 464, 28, 26, 5, "#FFE9A0")
      .. rect(1284, 464, 30, 54, 5, "#A8684C")
    .. clouds { { 1322, 364, .16, .8 }, { 1342, 340, .22, .6 } }
    .. hill({ -40, 570, 400, 540, 800, 576, 1200, 540, 1640, 570 }, down("#FFFFFF", "#D5E9FB")) .. rock(300, 590, 90, "#DCEBFA")
      .. rock(1300, 590, 110, "#DCEBFA")
    .. star_dust(80, 31, "#FFFFFF", W, 540, -4)
end

function themes.forest()
  local function trunk(x, w, c) return path(("M%g 560 Q%g 300 %g -10 H%g Q%g 300 %g 560z"):format(x - w * .8, x - w * .4,
    x - w * .5, x + w * .5, x + w * .4, x + w * .8), across(light(c, .2), c, deep(c, .1))) end
  local function leaves(x, y, s, c) return move(x, y, zoom(s, place({ { -120, 10, 60 }, { -40, 40, 74 }, { 60, 30, 70 }, { 140,
    0, 62 }, { 0, -30, 90 } }, function(p) return circle(p[1], p[2], p[3], ball(light(c, .25), c, deep(c, .12))) end))) end
  return all("#BDEBC8", "#E3F7D0", "#F7FBD9") .. shine(800, 230, 470, "#FFFDE4")
    .. faint(.4, trunk(420, 30, "#9CCFA0"), trunk(520, 22, "#A9D8AC"), trunk(610, 18, "#B5E0B6"), trunk(1010, 20, "#B5E0B6"),
      trunk(1100, 26, "#A9D8AC"), trunk(1190, 32, "#9CCFA0"))
    .. faint(.35, path("M640 -10 H760 L560 560 H330z M860 -10 H930 L1010 560 H860z", down({ "#FFFFFF", 0, .9 }, { "#FFFFFF", 1,
      0 })))
    .. hill({ -40, 480, 300, 450, 700, 500, 1100, 460, 1640, 480 }, down("#BDE89A", "#A2DB86"))
      .. bush(470, 494, 110, "#8CD07E") .. bush(1130, 486, 120, "#8CD07E")
    .. trunk(330, 44, "#B08A62") .. trunk(1280, 48, "#B08A62") .. trunk(190, 80, "#96694A") .. trunk(1420, 84, "#96694A")
    .. leaves(320, 40, .8, "#7CCB72") .. leaves(1290, 40, .85, "#7CCB72") .. leaves(150, 60, 1.3, "#5FB862")
      .. leaves(1450, 60, 1.3, "#5FB862")
    .. hill({ -40, 540, 300, 510, 700, 556, 1100, 520, 1640, 540 }, down("#9EDB84", "#69BF66"))
    .. path("M760 550 Q700 590 780 640 T700 730 H980 Q960 660 900 620 T860 540z", down("#F7EFC0", "#E9DA9C"), 'opacity=".6"')
    .. bush(280, 560, 170, "#4FAE57") .. bush(1350, 560, 190, "#4FAE57") .. grass(450, 590, 44) .. grass(1170, 590, 44)
    .. hill({ -40, 640, 300, 640, 500, 690, 1000, 700, 1300, 640, 1640, 620 }, down("#7FCB6C", "#4FA95A"))
      .. grass(240, 680, 60, "#3F9A50") .. grass(1390, 676, 64, "#3F9A50") .. blossoms { { 330, 690, 26 }, { 1290, 690, 26 } }
end

function themes.desert()
  local function mesa(x, y, w, h, c)
    return path(("M%g %g L%g %g Q%g %g %g %g H%g Q%g %g %g %g L%g %gz"):format(x - w / 2, y, x - w * .34, y - h * .9,
      x - w * .32, y - h, x - w * .24, y - h, x + w * .2, x + w * .3, y - h, x + w * .32, y - h * .9, x + w / 2, y),
      across(light(c, .25), c, deep(c, .12)))
      .. stroke(("M%g %g h%g M%g %g h%g"):format(x - w * .33, y - h * .66, w * .66, x - w * .38, y - h * .36, w * .78), light(c,
        .4), 7, 'opacity=".5"')
  end
  local function cactus(x, y, s)
    local d = "M0 0 V-92 M0 -34 H-24 V-62 M0 -48 H24 V-78"
    return move(x, y, zoom(s / 100, oval(0, 0, 26, 5, "#B5763A", 'opacity=".3"'), stroke(d, "#3F9A62", 21), stroke(d, "#5DB97A",
      15), stroke(d, "#A4E0AC", 3, 'stroke-dasharray="3 10"')))
  end
  return all("#FFC98C", "#FFE3B0", "#FFF6DE") .. shine(1230, 170, 340, "#FFF9D0") .. circle(1230, 170, 54, "#FFFBE2")
    .. clouds({ { 470, 200, .7, .6 }, { 1040, 230, .5, .5 } }, "#FFE3C4")
    .. faint(.6, mesa(560, 430, 220, 120, "#F2B88A"), mesa(1060, 420, 200, 100, "#F2B88A"))
      .. mesa(300, 450, 300, 220, "#EBA06E") .. mesa(1380, 440, 280, 190, "#EBA06E")
    .. hill({ -40, 440, 300, 420, 700, 450, 1100, 410, 1640, 440 }, down("#FBDDA0", "#F0C47C"))
      .. art("palm-tree", 600, 402, 110) .. oval(668, 452, 60, 9, "#8FD8E8")
    .. hill({ -40, 500, 260, 470, 620, 520, 1000, 500, 1400, 460, 1640, 490 }, down("#FAD494", "#EBB96E"))
      .. cactus(256, 520, 170) .. cactus(350, 530, 90) .. cactus(1366, 510, 150) .. cactus(1270, 530, 80)
    .. hill({ -40, 580, 400, 550, 900, 590, 1300, 550, 1640, 580 }, down("#F8CB80", "#DDA055"))
      .. rock(200, 620, 120, "#D9A07A") .. rock(1420, 616, 140, "#D9A07A") .. rock(1330, 630, 54, "#E6B48C")
    .. stroke("M420 650 q60 -14 120 0 M1040 670 q60 -14 120 0 M620 690 q50 -10 100 0", "#C98F4A", 4, 'opacity=".35"')
end

function themes.beach()
  return all("#6FCBFF", "#C4ECFF", "#F3FCFF") .. shine(800, 190, 330, "#FFF9DC")
    .. clouds { { 480, 190, .8 }, { 1130, 170, .7 }, { 1430, 230, .8 }, { 250, 140, .6, .7 } }
    .. faint(.8, path("M960 404 Q1000 340 1060 356 Q1100 320 1150 366 Q1210 370 1230 404z", down("#9AD0A8", "#BFE0A8")))
      .. faint(.9, path("M530 396 h54 l-12 14 h-32z", "#FF8E7A"), path("M555 394 V340 L584 392z", "#FFFFFF"),
      path("M551 394 V352 L532 392z", "#FFE3D6"))
    .. rect(0, 402, W, 180, 0, down("#3FB6E6", "#6FD6EA", "#B0F0EA")) .. oval(800, 404, 260, 8, "#FFFFFF", 'opacity=".55"')
      .. stroke("M640 430 h90 M860 444 h70 M420 460 h80 M1080 470 h90 M700 476 h60", "#FFFFFF", 4, 'opacity=".5"')
    .. path(curve({ -40, 548, 240, 514, 500, 556, 800, 540, 1100, 560, 1380, 512, 1640, 548 }, true)
      .. "V760 H-40z", "#FFFFFF", 'opacity=".7"')
    .. hill({ -40, 566, 240, 530, 500, 570, 800, 556, 1100, 574, 1380, 528, 1640, 566 }, down("#FFEFC4", "#F2CD8A"))
    .. art("palm-tree", 250, 400, 300) .. art("umbrella-on-ground", 1350, 476, 190) .. grass(330, 562, 50, "#7CBF62")
      .. rock(1216, 580, 70, "#D9C6B4") .. rock(400, 590, 60, "#D9C6B4")
    .. stroke("M480 640 q50 -12 100 0 M1000 660 q50 -12 100 0", "#D9AE6A", 4, 'opacity=".35"')
    .. place({ { 410, 664, 20 }, { 1220, 670, 18 } }, function(p) return path(star_path(p[1], p[2], p[3], .5), "#FFB08A", edge("#FFB08A", 7)) end)
end

function themes.candy()
  local function pop(x, y, r, c) return rect(x - 5, y, 10, 400 - r * .4, 5, "#FFFDF6") .. circle(x, y, r, ball(light(c, .5), c))
    .. times(3, function(i) return circle(x, y, r * (1 - i * .26), "none",
    ('stroke="#FFF" stroke-width="%g" opacity=".7" stroke-dasharray="%g %g"'):format(r * .12, r * 1.3, r * .5)) end) end
  local function cone(x, y, h, c) return path(("M%g %g Q%g %g %g %g Q%g %g %g %gz"):format(x - h * .55, y, x - h * .3,
    y - h * .8, x, y - h, x + h * .3, y - h * .8, x + h * .55, y), across(light(c, .35), c, deep(c, .06)))
    .. path(("M%g %g Q%g %g %g %g Q%g %g %g %g q-%g %g -%g 0 q-%g %g -%g 0 q-%g %g -%g 0z"):format(x - h * .3, y - h * .56,
      x - h * .22, y - h * .86, x, y - h, x + h * .22, y - h * .86, x + h * .3, y - h * .56, h * .1, h * .14, h * .2, h * .1,
      h * .16, h * .2, h * .1, h * .14, h * .2), "#FFFDF6") end
  local roll = dice(4)
  return all("#FFC4E2", "#FFE3EC", "#FFF9EC") .. shine(800, 220, 380, "#FFFBE6")
    .. clouds({ { 470, 180, .8 }, { 1140, 190, .7 }, { 210, 230, .7 }, { 1430, 150, .8 } }, "#FFD3E8")
    .. faint(.6, cone(560, 450, 140, "#D9C4F7"), cone(1060, 446, 150, "#C4E6F7")) .. cone(340, 480, 250, "#F7B6D6")
      .. cone(1290, 476, 230, "#D3BDF5")
    .. hill({ -40, 480, 300, 450, 700, 490, 1100, 450, 1640, 470 }, down("#FFC9E0", "#F99BC4")) .. pop(216, 350, 66, "#FF8EB4")
      .. pop(1410, 340, 70, "#FFB45C") .. pop(430, 440, 36, "#7FC8F7") .. pop(1190, 436, 38, "#9ADBA8")
    .. hill({ -40, 580, 400, 550, 800, 584, 1200, 550, 1640, 580 }, down("#D3F5E4", "#93D9BC"))
    .. times(44, function(i) local x, y = roll() * W, 610 + roll() * 90; return turn(roll() * 180, x, y, rect(x - 9, y - 3, 18,
      6, 3, ({ "#FF9DC4", "#FFD873", "#9CCBFF", "#FFFFFF" })[i % 4 + 1])) end)
end

-- backdrop("meadow", {...}): the node every screen starts with
local made = {}
function backdrop(theme, o)
  made[theme] = made[theme] or picture(W, H, known(themes, theme, "theme")())
  return piece(o or {}, { pic = made[theme] })
end
