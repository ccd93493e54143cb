-- How old are you? Three friends stand for the three courses, small, bigger and big.
local function age(name, kind, size, years, stage, color)
  return node { name, w = 320, h = 420, button = true, focus(320, 420, 44),
    panel { w = 320, h = 420, r = 44 }, panel { w = 284, h = 236, r = 32, y = 72, color = light(color, .68) },
    node { pic = friend(kind, size, { mood = "happy", arms = "wave" }), y = size / 2 - 34 },
    label { "years", text = years, style = "number", font = 54, y = -88 },
    label { text = stage, style = "note", font = 30, y = -150 } }
end
return backdrop("meadow", { run = { CourseSelectPanel = {} },
  ribbon { "title", text = "你几岁啦？", w = 460, h = 104, font = 56, y = 262, anim = "drop" },
  row { gap = 44, y = -58, age("primary", "strawberry", 150, "3-4岁", "基础试玩", "pink"),
    age("middle", "orange", 180, "5-6岁", "提高试玩", "orange"),
    age("senior", "blueberry", 210, "7-8岁", "进阶试玩", "sky") } })
