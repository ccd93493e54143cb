-- A signboard on the forest road with a written sum; the bear and the wolf face each other across it.
local actor = include "actor"
local sign = picture(500, 420, rect(70, 300, 30, 120, 10, deep("wood", .3)) .. rect(400, 300, 30, 120, 10, deep("wood", .3))
  .. rect(0, 0, 500, 372, 40, "wood", clay { rim = 6, drop = 8 }) .. rect(20, 20, 460, 330, 26, down("#2E8A6E", "#23705E")), { pad = 24 })
local leaf = picture(88, 88, rect(0, 0, 88, 88, 22, down("#FFE36B", "sun"), clay { rim = 4 }))
local function cell(c)
  return node { "cell" .. c, x = (c - 2) * 100, label { "number", text = "8", style = "number", font = 84, color = "white" },
    node { "banner", pic = leaf, off = true, anim = "pulse", label { text = "?", style = "number", font = 68 } } }
end
local function burst(name, x, pic)
  return node { name, x = x, y = -70, off = true, node { pic = pic, size = 104, y = 112, anim = "pop" },
    node { run = { Particles = { kind = 0, count = 18 } } } }
end
local lips = { "coral", "sun", "sky" }

return include "layers" (lesson {
  theme = "forest", intro = "算出藏起来的数字！", ask = "问号下面藏着几？",
  voices = { T42L1Guide1 = "看算式，想想藏着几！", T42L1Guide2 = "选对的数字，按确定键！", T42L1Guide3 = "点对的数字！" },
  sounds = { T42L1TuEnter = "EffectPop", T42L1TDAttack = "EffectWhoosh", T42L1WolfBefAttack = "EffectHit",
    T42L1WolfAttack = "EffectSpray", T42L1TDBeAttack = "EffectCrash" },
  node { "panel", y = 26, pic = sign,
    node { "map", x = 50, each({ 136, 42, -76 }, function(y, r) return node { "row" .. r, y = y, each(3, cell) } end) },
    node { "jia", x = -160, y = 42, pic = icon_picture("plus", 84, "#FFE766", 8) },
    node { "jian", x = -160, y = 42, off = true, pic = icon_picture("minus", 84, "#FFE766", 8) },
    node { "line", y = -16, pic = picture(410, 10, rect(0, 0, 410, 10, 5, "white")) } },
  row { "btns", y = -262, gap = 36, each(3, function(i)
    return card { "btn" .. i, w = 150, h = 140, lip = lips[i], label { "number", text = "8", style = "number", font = 84, y = 6 } }
  end) },
  actor { "xiaoxing_spine", kind = "bear", size = 270, x = -460, y = -150 },
  actor { "langyuan_spine", kind = "wolf", size = 290, x = 480, y = -140, faces = -1 },
  node { "xiaoxing_attack", x = -380, y = -130, off = true, pic = "glowing-star", size = 100, anim = "spin" },
  burst("xiaoxing_attack_TX", 480, "dizzy"), burst("langyuan_attack_baodian", -460, "cyclone"),
})
