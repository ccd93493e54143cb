-- A child wants to go out. The window shows the season, and two garments hang in the wardrobe.
local props, puppet = include "props", include "puppets"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing
local W, H = 330, 340

local function view(sky, ground, ...)
  return shape(W, H, box(0, 0, W, H, 12, down(sky, light(sky, .7))),
    path("M-165 80 Q0 40 165 80 V158 Q165 170 153 170 H-153 Q-165 170 -165 158z", ground), ...)
end
local function scattered(name, size)
  return table.concat(each({ { -120, -120 }, { -30, -60 }, { 40, -130 }, { 124, -70 }, { 120, 30 } },
    function(p, i) return art(name, p[1], p[2], size, { angle = i * 50 }) end))
end
local autumn_tree = soft(box(-70, 60, 24, 110, 8, "#9A6238"), circle(-70, -24, 58, lit("orange")), circle(-110, 10, 38, lit("sun")),
  circle(-28, 8, 40, lit("#F0703A")))

local function long_sleeved(c, width)
  return stroke("M-46 -52 L-84 40 M46 -52 L84 40", c, width) .. box(0, 4, 108 + width / 2, 150, 26, lit(c))
end
local jacket = thing(210, 190, long_sleeved("#F0566F", 46),
  times(4, function(i) return stroke(("M-60 %d q60 12 120 0"):format(i * 28 - 62), deep("#F0566F", .25), 3) end),
  stroke("M0 -60 V76", "white", 5), stroke("M-44 -72 Q0 -44 44 -72", "white", 28), circle(-86, 50, 20, "white"), circle(86, 50, 20, "white"))
local sweater = thing(210, 190, long_sleeved("teal", 32), stroke("M-54 0 l18 -16 l18 16 l18 -16 l18 16 l18 -16 l18 16", "white", 7),
  stroke("M-22 -70 Q0 -50 22 -70", deep("teal", .25), 10), box(0, 72, 120, 14, 6, deep("teal", .25)))

local seasons = {
  { view("#6CCBFF", "#FFE3A0", art("sun", 80, -90, 130), art("palm-tree", -80, 10, 170), art("watermelon", 80, 110, 80)),
    { "coat", "coat" }, { "t-shirt", "t-shirt" } },
  { view("#8FB4E8", "white", scattered("snowflake", 44), art("snowman-without-snow", -20, 60, 170)),
    { "jacket", jacket }, { "dress", "dress" } },
  { view("#FFD9A0", "#E8C060", autumn_tree, scattered("maple-leaf", 46), art("fallen-leaf", 60, 120, 70)),
    { "sweater", sweater }, { "swimsuit", "one-piece-swimsuit" } },
}

local hanger = shape(160, 60, stroke("M0 0 V-16 q14 -6 6 -18 M0 0 L-62 28 H62z", "paper", 6))
local function garments(season, number)
  return node { "subject_" .. number, off = true, each(2, function(i)
    local name, look = table.unpack(season[i + 1])
    return node { "pic_" .. i, x = (i - 1.5) * 240, w = 220, h = 250, anim = "enter", focus(208, 240, 30),
      node { pic = hanger, y = 104 },
      node { "picture", size = 200, y = 14, node { name, pic = look, y = name == "t-shirt" and 20 or 0, size = type(look) == "string" and 220 or nil } } }
  end) }
end

-- What a friend feels in the wrong clothes, on both sides of the head
local function feels(name, art, size)
  return node { name, off = true, anim = "shake", each({ { -120, 150 }, { 120, 190 }, { 108, 110 } }, function(at, i)
    return node { pic = art, size = size - i * 10, x = at[1], y = at[2] }
  end) }
end

local room = props.place("dressing", props.room("#FFE3E8", "#E0A56C", 190), move(-800, -360, landscape(740, 168, 130, 96, "#E0A566")))
local wardrobe = shape(540, 470, soft(box(0, 0, 540, 470, 26, lit("wood"))), box(0, -40, 500, 350, 14, down("#7A5FB8", "#A58CDD")),
  box(0, -186, 500, 10, 5, "paper"), box(0, 184, 500, 66, 12, light("wood", .4)), circle(0, 184, 10, "paper"))

return lesson {
  theme = room, intro = "看看窗外，该穿哪件衣服？", friend = "blueberry",
  voices = { "夏天好热，该穿哪一件？", "冬天好冷，该穿哪一件？", "秋天凉了，该穿哪一件？" },
  sounds = { T5L3ShowSmallPic = "EffectPop", T5L3ClothBig = "EffectReward" },
  node { "frame", x = -410, y = 10, pic = thing(W + 36, H + 36, box(0, 0, W + 36, H + 36, 24, "white")),
    each(seasons, function(season, i) return node { "subject_" .. i, off = true, anim = "fade", pic = season[1] } end) },
  node { pic = shape(520, 100, rug(0, 0, 250, "teal")), x = -74, y = -280 },
  node { pic = wardrobe, x = 350, y = -20 }, node { "cloth", x = 350, y = 26, each(seasons, garments) },
  node { "child", x = -74, y = -150, size = 260, anim = "breathe", puppet { "friend", kind = "bear", size = 430, y = 85 },
    node { "worn", y = -14 }, feels("hot", "droplet", 84), feels("cold", "snowflake", 84) },
  node { "copies", run = { FlyingCopy = {} } },
}
