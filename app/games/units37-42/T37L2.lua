-- Swallows in a patch of winter sky; the next one waits in a nest. Each colour has a sign of its own on its back.
local cell = 128
local kinds = {
  { "Blue", "#2870FE", circle(60, 62, 12, "white") }, { "Green", "#73E681", path("M60 48 L74 73 H46z", "white") },
  { "Cyan", "#85EDF2", rect(49, 51, 22, 22, 3, "white") }, { "Orange", "#F25900", path(star_path(60, 63, 16), "white") },
  { "Pink", "#F77CA4", icon("heart", 60, 62, 30, "white") }, { "Purple", "#501D8C", path("M60 46 L74 62 L60 78 L46 62z", "white") },
  { "Brown", "#683F27", icon("plus", 60, 62, 30, "white", 11) },
}
local clips = {
  daiji = { loop = true, seconds = 2.4, scaleX = .03 }, xuli = { scaleY = { 0, 1, .2, .8, .3, 1 } },
  fei = { scaleX = { 0, 1, .08, .6, .16, 1, .24, .6, .32, 1 } }, pengzhuang = { scale = { 0, 1, .1, .8, .22, 1.1, .35, 1 } },
}
local heading = picture(64, 44, stroke("M10 34 L32 12 L54 34", "white", 20) .. stroke("M10 34 L32 12 L54 34", "coral", 12), { pad = 4 })  -- where it will fly
local function swallow(kind, i)  -- from above, flying up
  local c = kind[2]
  local half = path("M56 40 C34 30 10 50 4 86 C20 72 36 68 56 70z", deep(c, .14)) .. path("M50 78 L42 116 L61 92z", deep(c, .2))
  local pic = picture(120, 120, path("M60 0 L69 18 H51z", "#FFC933", edge("#C98A00", 2))
    .. group(clay { rim = 3, drop = 3 }, half, group('transform="translate(120 0) scale(-1 1)"', half), oval(60, 62, 18, 33, c), circle(60, 30, 17, c))
    .. circle(52, 26, 5.5, "white") .. circle(68, 26, 5.5, "white") .. circle(52, 24.5, 3, "ink") .. circle(68, 24.5, 3, "ink") .. kind[3], { pad = 8 })
  return node { kind[1], pic = pic, off = true, node { "heading", y = 78, pic = heading, off = true, anim = "float" }, run = { SwallowT37L2 = { color = i - 1 }, Anim = { clips = clips } } }
end

local sky = picture(676, 676, rect(0, 0, 676, 676, 40, "#A8D8F8", clay { rim = 7, drop = 8 }) .. times(25, function(i)
  return rect(21 + (i - 1) % 5 * cell, 20 + (i - 1) // 5 * cell, cell - 6, cell - 6, 22, i % 2 == 0 and "#E6F5FF" or "#FBFDFF")
end), { pad = 24 })
local nest = picture(330, 400, stroke("M-40 330 Q60 300 165 220 M-40 150 Q30 170 60 300", "#8A5A34", 26) .. stroke("M-30 314 Q30 298 70 276", "white", 10)
  .. circle(165, 150, 104, "#C98A52", clay { rim = 8, drop = 6 }) .. times(14, function(i) return turn(i * 26, 165, 150, stroke("M130 56 q36 -10 70 8", "#8A5A34", 5)) end)
  .. circle(165, 150, 80, "#FFF3DC"), { pad = 140 })
local trail = picture(90, 90, stroke("M15 20 V60 M45 30 V85 M75 20 V60", "#8CC4F0", 7))
local thought = picture(76, 66, circle(12, 58, 6, "white") .. oval(42, 28, 32, 26, "white", edge("#B9C9EE", 3)) .. icon("heart", 42, 30, 34, "coral"), { pad = 4 })

return include "layers" (lesson {
  theme = "snow", intro = "让同颜色的燕子碰头！", ask = "点一个空格，让颜色一样的燕子碰头！",
  voices = { T37L2Guide0 = "点这里，燕子朝前飞，碰到同颜色的就飞走！" },
  sounds = { T37L2Fly = "EffectWhoosh", T37L2Clear = "EffectBell" },
  node { pic = nest, x = -470, y = -10 },
  pill { "RemainSwallow", id = "remainSwallowText", text = "4", art = "nest-with-eggs", w = 170, h = 72, font = 44, x = -470, y = 206 },
  node { pic = "snowman", size = 150, x = -500, y = -226 },
  mascot { friend = "strawberry", size = 200, x = 470, y = -240 },
  node { "stage", y = -54, scale = .84, node { pic = sky }, board { "Map", cell = cell },
    node { "InitPos", x = -560, y = 112, scale = 1.4, size = 150 }, node { "guidedPair", x = -64, w = 256, h = 128 }, node { "SwallowGroup", y = 0 }, node { "Prefabs", y = 0, each(kinds, swallow) },
    node { "EffectGroup", node { "Stay", off = true, run = { Particles = { kind = 4, count = 8 } } },
      node { "Remove", off = true, run = { Particles = { kind = 7, count = 8 } } },
      node { "Lonely", off = true, x = 34, y = 40, pic = thought, anim = "pop" },
      node { "Fly", off = true, pic = trail, anim = "leave" } } },
})
