-- Photographs of the outing hang on a line: in the meadow, at the lake, and at night. Where the two differ, the left one
-- shows the second word of a place, or nothing.
local differences = include "differences"
local width, height, middle = 584, 630, 295

local function ground(y, c) return path(("M0 %g Q150 %g 300 %g T584 %g V630 H0z"):format(y, y - 40, y, y - 10), c) end
local function sky(...) return rect(0, 0, width, height, 0, down(...)) end
local function ground_of(x, y, r, c) return oval(x, y, r, r / 4, c) end  -- what stands there does not float
local stages = {  -- the places are those of the right picture
  { size = 200, view = sky("#8FD8FF", "#E9FAFF") .. ground(330, "#C9F2A4") .. ground(450, "#9FE07F") .. art("tulip", 300, 560, 56)
      .. art("blossom", 70, 570, 50),
    { 122, 192, "sun", "cloud-with-rain" }, { 380, 205, "kite", "balloon" }, { 129, -79, "house", "deciduous-tree" },
    { 445, -113, "basket", "watermelon" } },
  { size = 128, view = sky("#FFD9A8", "#FFF6E0") .. ground(250, "#B8EA8C") .. oval(292, 384, 250, 104, "#7FD6F5") .. ground(530, "#9FE07F")
      .. art("evergreen-tree", 300, 200, 110),
    { 111, 227, "cloud", false }, { 460, 179, "bird", "butterfly" }, { 220, -51, "sailboat", "canoe" }, { 373, -75, "duck", "swan" },
    { 69, -186, "sunflower", "tulip" }, { 525, -221, "frog", false } },
  { size = 118, view = sky("#6F82D6", "#D5D0FA") .. path("M0 300 Q110 190 230 270 Q360 170 584 270 V630 H0z", "#93A6DE") .. ground(330, "#8FC9A8")
      .. stroke("M130 380 Q250 420 240 490 Q240 540 310 600", "#E6D9B4", 34) .. ground_of(336, 412, 84, "#F2A7B8") .. ground_of(462, 388, 70, "#7DB592")
      .. path("M20 606 L56 540 H206 L242 606z", "#FF8E9C") .. path("M78 606 L98 540 H126 L118 606z M146 606 L140 540 H168 L186 606z", "#FFFFFF", 'opacity=".6"')
      .. ground_of(301, 592, 66, "#B9A98C"),
    { 59, 251, "crescent-moon", "full-moon" }, { 272, 212, "star", false, 92 }, { 506, 206, "bat", "cloud" },
    { 123, 18, "hut", "house", 180 }, { 336, -38, "guitar", "drum", 112 }, { 462, 10, "evergreen-tree", "deciduous-tree", 180 },
    { 132, -216, "red-apple", "green-apple", 88 }, { 301, -227, "fire", "wood", 104 }, { 524, -214, "hedgehog", "rabbit" } },
}

local function photograph(t, number, side)
  local paper = group(drop(6, 6, .3), rect(-10, -10, width + 20, height + 20, 16, "white")) .. t.view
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
