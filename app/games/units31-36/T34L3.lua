-- A throwing game at the fair: a basket on a post, and a ball machine on either side.
local puppet = include "puppets"
local basket, balls, cores = 0, 1, 2  -- layers

local function ball_shape(red, x, y, r)
  local c = red and "#C8102E" or "#4FD05A"
  return circle(x, y, r, ball(light(c, .45), c, deep(c, .25)), edge("white", 2))
    .. (red and path(star_path(x, y, r * .55), "white") or circle(x, y, r * .42, "none", edge("white", r * .2)))
end
local function qiu(name, red)
  return node { name, off = true, pic = picture(50, 50, ball_shape(red, 25, 25, 24)),
    run = { Qiu = { type = red and 0 or 1 }, RigidBody = {}, Collider = { form = 1, layer = balls, meets = 1 << balls, bounce = .3 } },
    node { "core", size = 50, run = { Collider = { form = 1, layer = cores, meets = 1 << basket, bounce = .15 } } } }
end

local body = "M0 0 Q160 34 320 0 L298 196 Q160 222 22 196z"
local back = picture(320, 440, rect(144, 200, 32, 130, 8, across(light("sky", .4), deep("sky", .1)))
  .. oval(160, 332, 90, 18, deep("sky", .15)) .. path(body, "#FFF0D2") .. oval(160, 0, 160, 18, "#C98A4A", edge("#E8B070", 12)), { pad = 28 })
local front = picture(320, 220, path(body, down("#F5C182", "#D9984F"))
  .. times(4, function(i) return stroke(("M%d %d Q160 %d %d %d"):format(4 + i * 4, i * 39, i * 39 + 30, 316 - i * 4, i * 39), "#B97A3C", 5) end)
  .. times(7, function(i) return stroke(("M%d 18 L%d 202"):format(i * 40, 20 + i * 35), "#FFE0B0", 6, 'opacity=".6"') end)
  .. stroke("M0 0 Q160 34 320 0", "#FFD9A0", 14), { pad = 10 })
local function trigger(name, top)
  return node { name, w = 220, h = top + 130, y = (top - 130) / 2, run = { Collider = { trigger = true } } }
end

local function thrower(kind, side)
  return puppet { kind, kind = kind, size = 190, faces = -side, x = side * 560, y = -200 }
end
local function answer(name, text, reds, greens, lip)
  local heap = times(reds, function(i) return ball_shape(true, 48 - (i - 1) % 2 * 22 + (i == 3 and -11 or 0), i == 3 and 18 or 48, 17) end)
    .. times(greens, function(i) return ball_shape(false, 132 + (i - 1) % 2 * 22 + (i == 3 and 11 or 0), i == 3 and 18 or 48, 17) end)
  local sign = reds > greens and "M80 28 L102 42 L80 56" or reds < greens and "M100 28 L78 42 L100 56" or "M78 35 H102 M78 50 H102"
  return card { name, w = 230, h = 160, text = text, lip = lip, node { pic = picture(180, 70, heap .. stroke(sign, "ink", 6)), y = 26 } }
end

return lesson {
  theme = "fair", intro = "数一数，哪种球进得{de5}多！", ask = "数一数，哪些球进了筐！",
  voices = { PrimaryIntroduceT34L3_1 = "数一数，哪些球进了筐！", PrimaryIntroduceT34L3_2 = "筐里哪种颜色的球多？" },
  sounds = { T34L3FaSheQiu = "EffectDiu" },
  node { "templates", qiu("hong", true), qiu("lv", false) },
  node { "throwers", thrower("bear", 1), thrower("rabbit", -1) },
  node { "court", run = { Physics = { gravity = { 0, -12.5 } } },
    node { "lankuang", alpha = 0, node { pic = back, y = -160 },
      node { "wall", run = { Collider = { form = 2, points = { { -160, 60 }, { -138, -140 }, { 138, -140 }, { 160, 60 } } } } },
      trigger("hou", 50), trigger("QiuEnter", 0), node { "EnterParent" }, node { "qian", pic = front, y = -50 } },
    node { "Ground", y = -580, w = 4000, h = 40, run = { Collider = {} } }, node { "Parent" } },
  node { "QiuInfo", alpha = 0, panel { w = 500, h = 84, r = 42, x = 68, y = 110,
    label { "HongText", text = "红色球=0", style = "head", font = 40, color = "#D81E3C", x = -116 },
    label { "LvText", text = "绿色球 =0", style = "head", font = 40, color = "#1B7F3C", x = 116 } } },
  row { "tiban", y = -620, gap = 36, answer("moreRed", "红球多", 3, 1, "coral"), answer("same", "一样多", 2, 2, "sun"),
    answer("moreGreen", "绿球多", 1, 3, "leaf") },
}
