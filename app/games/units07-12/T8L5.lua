-- Photographs of the outing hang on a line: in the meadow, at the lake, and at night. Where the two differ, the left one
-- shows the second word of a place, or nothing.
local differences = include "differences"
local width, height, middle = 584, 630, 295

local function meadow(y, c) return path(("M0 %g Q150 %g 300 %g T584 %g V630 H0z"):format(y, y - 40, y, y - 10), down(light(c, .3), c)) end
local function sky(...) return rect(0, 0, width, height, 0, down(...)) end
local function ground_of(x, y, r, c) return oval(x, y, r, r / 4, c) end  -- what stands there does not float
local function trees(list, c) return place(list, function(t) return tree(t[1], t[2], t[3], c) end) end
local function pines(list, c) return place(list, function(t) return pine(t[1], t[2], t[3], c) end) end
local function path_to(d, c) return stroke(d, deep(c, .12), 46) .. stroke(d, c, 38) end
local function blanket(x, y, w, c)  -- x, y: the middle of its upper edge
  return path(("M%g %g h%g l%g 70 h-%gz"):format(x - w * .38, y, w * .76, w * .12, w), c, edge(c, 6))
    .. times(3, function(i) return path(("M%g %g h%g l%g 70 h-%gz"):format(x - w * .38 + i * w * .19 - w * .08, y, w * .08, i * 6 - 12, w * .1), "#FFFFFF", 'opacity=".55"') end)
end
local function posts(y, c)  -- a fence along a meadow
  return times(12, function(i) return rect(i * 52 - 40, y - 44, 14, 56, 6, c) end) .. rect(0, y - 32, width, 9, 4, c) .. rect(0, y - 10, width, 9, 4, c)
end

local stages = {  -- the places are those of the right picture
  { size = 236, view = sky("#6FCBFF", "#E9FAFF") .. shine(122, 120, 210, "#FFF6C0", .9) .. clouds { { 250, 70, .5, .8 }, { 520, 210, .6, .7 } }
      .. meadow(330, "#BDEB98") .. trees({ { 270, 336, 90 }, { 330, 330, 66 }, { 560, 330, 96 } }, "#8FD08E") .. posts(372, "#FFFDF3")
      .. meadow(410, "#8FDB72") .. path_to("M130 480 Q150 560 60 650", "#F6E7BE") .. bush(20, 470, 110) .. bush(250, 474, 90, "#6CC25A")
      .. ground_of(130, 480, 96, "#5FB852") .. blanket(440, 474, 250, "#FF9CB0") .. blossoms { { 250, 570, 30 }, { 300, 600, 24 }, { 200, 596, 24 }, { 560, 590, 28 } },
    { 122, 192, "sun", "cloud-with-rain" }, { 380, 205, "kite", "balloon" }, { 129, -79, "house", "deciduous-tree" },
    { 445, -113, "basket", "watermelon" } },
  { size = 158, view = sky("#FFCB9A", "#FFF6E0") .. shine(300, 150, 220, "#FFFBE0") .. circle(300, 150, 34, "#FFF3C0")
      .. path("M-20 300 L110 150 L190 240 L290 160 L420 290 L500 210 L620 300z", down("#D9B4D6", "#F3DCE0"))
      .. meadow(270, "#B8EA8C") .. pines({ { 40, 290, 130 }, { 96, 284, 90 }, { 470, 276, 90 }, { 520, 284, 140 }, { 566, 280, 100 } }, "#63B27E")
      .. oval(292, 392, 270, 118, "#E9D49A") .. oval(292, 388, 256, 106, down("#9BE6F7", "#4FB9E6"))
      .. stroke("M120 356 h70 M390 332 h60 M250 452 h90 M150 420 h40 M430 438 h50", "#FFFFFF", 5, 'opacity=".6"')
      .. meadow(530, "#8FDB72") .. grass(150, 540, 50) .. grass(470, 540, 46) .. grass(300, 560, 40) .. bush(300, 620, 130, "#6CC25A"),
    { 111, 227, "cloud", false }, { 460, 179, "bird", "butterfly" }, { 220, -51, "sailboat", "canoe" }, { 373, -75, "duck", "swan" },
    { 69, -186, "sunflower", "tulip" }, { 525, -221, "frog", false, 132 } },
  { size = 146, view = sky("#4E5FBE", "#B9B6F2", "#FFD9E0") .. star_dust(46, 9, "#FFF6D0", width, 260)
      .. path("M-20 330 L90 180 L170 260 L280 170 L400 290 L480 230 L620 330z", down("#7F8FD6", "#A9B2E8")) .. meadow(320, "#8CC9A4")
      .. pines({ { 240, 330, 90 }, { 286, 326, 120 }, { 384, 330, 100 }, { 566, 330, 130 } }, "#4F8F92")
      .. meadow(400, "#74BC8C") .. path_to("M130 396 Q260 430 250 500 Q250 550 330 640", "#E6D9B4") .. ground_of(123, 380, 90, "#4F9A76")
      .. ground_of(336, 404, 74, "#F2A7B8") .. ground_of(462, 382, 74, "#4F9A76") .. blanket(132, 534, 210, "#FF8E9E")
      .. shine(301, 548, 150, "#FFC36B", .75) .. ground_of(301, 596, 74, "#B9A98C") .. bush(450, 600, 90, "#4FA07A") .. bush(580, 560, 110, "#4FA07A"),
    { 59, 251, "crescent-moon", "full-moon" }, { 272, 212, "star", false, 126 }, { 506, 206, "bat", "cloud" },
    { 123, 18, "hut", "house", 196 }, { 336, -38, "guitar", "drum", 128 }, { 462, 10, "evergreen-tree", "deciduous-tree", 150 },
    { 132, -216, "red-apple", "green-apple", 126 }, { 301, -227, "fire", "wood", 130 }, { 524, -214, "hedgehog", "rabbit" } },
}

local function photograph(t, number, side)
  local paper = group(drop(6, 6, .3), rect(-10, -10, width + 20, height + 20, 16, "white"))
    .. ('<clipPath id="photo"><rect width="%g" height="%g" rx="8"/></clipPath>'):format(width, height) .. group('clip-path="url(#photo)"', t.view)
    .. times(2, function(i) return rect(i * 240 - 80, -34, 22, 50, 7, "coral", clay { rim = 3 }) end)
  return node { side, x = side == "A" and -middle - 14 or middle + 14, node { y = 8, pic = picture(width, height, paper, { pad = 40 }) },
    node { "spots", each(t, function(place, i)
      local spot = { ("ti%d%sSet%d"):format(number, side, i), x = place[1] - middle, y = place[2], size = place[5] or t.size, plain = place[3] }
      if side == "A" then spot.odd = place[4] end
      return differences.spot(spot)
    end) } }
end

return lesson {
  theme = "meadow", intro = "哪里不一样？点一点！", friend = "plum",
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly" },
  node { "bgs", run = { Backgrounds = {} }, backdrop "meadow", backdrop "forest", backdrop "farm" },
  node { y = 232, pic = picture(1600, 6, rect(0, 0, 1600, 6, 0, "wood")) },
  node { x = -96, y = -58, scale = .84, each(stages, function(t, number)
    return node { "ti" .. number .. "Root", off = true, photograph(t, number, "A"), photograph(t, number, "B") }
  end) },
  differences.tally { x = 530, y = 180 },
  mascot { friend = "pear", size = 210, x = 530, y = -220, node { pic = "camera", size = 84, y = -62 } },
}
