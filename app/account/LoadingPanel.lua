-- The first thing a child sees: the friends wait in their meadow while one of them walks along the bar.
-- Of the app's name, each in a colour of its own. They come to rest while a parent reads the agreement above them.
local function letter(text, x, y, angle, c, after)
  return node { x = x, y = y, angle = angle, anim = { after, "float" },
    run = { Anim = { clips = { float = { y = { 0, 0, .8, 7, 2.4, -7, 4, 7, 5.6, -7, 7.2, 7, 8.8, -7, 9.6, 0 } } } } },
    label { text = text, style = "title", font = 132, edge = { 12, deep(c, 0.22) }, color = "white", anim = { after, "pop" } } }
end
local function waiting(kind, size, x, y, o)
  return node { pic = friend(kind, size, o), x = x, y = y, anim = { o.after, "hop" } }
end
local light = oval(520, 250, 520, 250, glow({ "#FFFFFF", 0, .85 }, { "#FFFFFF", .5, .5 }, { "#FFFFFF", 1, 0 }))

return backdrop("meadow", { run = { LoadingPanel = { filled = ref "bar/filled" } },
  node { pic = picture(1040, 500, light, { detail = .2 }), y = 130 },
  letter("脑", -300, 166, 7, "coral", 0), letter("力", -152, 196, 3, "orange", 0.04), letter("小", 0, 206, 0, "leaf", 0.08),
  letter("世", 152, 196, -3, "sky", 0.12), letter("界", 300, 166, -7, "grape", 0.16),
  waiting("strawberry", 210, -250, -58, { mood = "cheer", arms = "wave", after = 0.1 }),
  waiting("orange", 250, 0, -44, { mood = "happy", arms = "up", after = 0.35 }),
  waiting("blueberry", 210, 250, -58, { mood = "happy", arms = "wave", after = 0.6 }),
  node { "greeting", fill = true, off = true, run = { Picture = { covers = true } } },
  panel { "sheet", w = 820, h = 128, y = -262, r = 44,
    label { "message", text = "小伙伴们马上就到…", font = 30, y = -30 },
    progress { "bar", w = 700, h = 34, y = 22, value = 0 },
    node { "walker", x = -350, y = 58, node { pic = friend("pear", 92, { mood = "happy", arms = "up", ground = false }),
      anim = "hop" } } } })
