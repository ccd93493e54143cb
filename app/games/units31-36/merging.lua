-- merging {title =, art =, ...}: for MergeGame. A box of number sweets in the land of candy, and the order on a badge.
local tones = { "#7CC4FF", "#37A6F7", "#16BFB0", "#49C25A", "#F5B800", "#FF8F3A", "#FF5D6E", "#FF7FB8", "#B06CF5", "#6A4FE0",
  "#C2385A", "#3D2C6B" }
local function sweet(c)
  return picture(117, 117, rect(0, 4, 117, 113, 24, deep(c, .3)) .. rect(0, 0, 117, 109, 24, down(light(c, .25), c))
    .. rect(5, 5, 107, 99, 20, "none", 'stroke="#FFF" stroke-width="3" opacity=".5"'))
end
local box = picture(584, 584, rect(0, 0, 584, 584, 40, down("#F2B880", "#D98F52"), drop(8, 8, .3))
  .. rect(10, 10, 564, 564, 32, "#FFF1DC") .. times(16, function(i)
    return rect(28 + (i - 1) % 4 * 137, 28 + (i - 1) // 4 * 137, 117, 117, 24, down("#E9CDA8", "#F5DFC0"))
  end), { pad = 24 })
local arrow = picture(170, 100, path("M8 50 L62 8 V32 H160 V68 H62 V92z", "sun", edge("ink", 7)), { pad = 4 })
local badge = picture(230, 130, rect(0, 0, 230, 130, 36, down("#FFFFFF", "#FFF3C9"), drop(6, 6, .3))
  .. rect(5, 5, 220, 120, 32, "none", edge("sun", 6)) .. art("trophy", 115, 26, 76), { pad = 22 })

return function(t)
  return lesson {
    title = t.title, art = t.art, theme = "candy", intro = "把一样的数字合起来！", friend = "strawberry",
    remote = { ["划一划，让一样的数字碰到一起！"] = "按方向键，让一样的数字碰到一起！" },
    fields = { spriteList = each(tones, sweet) }, sounds = { T34L5TextureEnterT34L5 = "EffectWhoosh" },
    voices = { PrimaryIntroduceT34L5_1 = "按向左键，把两个二合起来！", PrimaryIntroduceT34L5_2 = "按向上键，把两个四合起来！",
      PrimaryIntroduceT34L5_3 = "一样的数字合起来，就变大！", PrimaryIntroduceT34L5_4 = "划一划，让一样的数字碰到一起！",
      PrimaryIntroduceT34L5_5 = "向左滑，把两个二合起来！", PrimaryIntroduceT34L5_6 = "向上滑，把两个四合起来！",
      PrimaryIntroduceT34L5_7 = "用方向键，把数字越合越大！", T34L5Full = "没有空格啦！" },
    node { "tile", off = true, pic = sweet(tones[1]), run = { Anim = { clips = { appear = { scale = { 0, .8, .1, 1.1, .18, 1 } } } } },
      label { "Text", text = "2", style = "button", font = 60, y = 4, edge = { 5, "ink" } } },
    mascot { friend = "strawberry", x = 480, y = -220, size = 220 },
    node { "tikuang", x = 1130, y = -50, node { "kuang", pic = box, node { "Parent" } } },
    node { "jiantou", y = -50, node { "1", pic = arrow, angle = -90, x = -205, y = 68, scale = .8, off = true },
      node { "4", pic = arrow, y = -68, off = true } },
    node { "GameInfo", x = 20, y = -190, node { "FenShu", pic = badge, scale = 0, label { "Text", text = "目标:128", style = "head", font = 40, y = -22 } } },
    kids_of(t), node { "swipeArea", fill = true, solid = true },
  }
end
