-- The duck's wall of lockers: six rows of four doors, behind some of which a number shows for a moment.
local puppet = include "puppets"
local tones = { "coral", "orange", "sun", "leaf", "sky", "grape" }
local cabinet = picture(620, 590, rect(0, 0, 620, 590, 30, "wood", clay { rim = 6, drop = 8 })
  .. rect(12, 12, 596, 560, 22, deep("wood", .35)), { pad = 24 })
local plate = picture(140, 88, rect(2, 2, 136, 84, 16, down("#FFF3C4", "#FFFFFF"), edge("ink", 4)))
local function door(c)
  return picture(140, 88, rect(2, 2, 136, 84, 16, down(light(c, .5), light(c, .25)), clay { rim = 4, dark = .3 })
    .. times(3, function(i) return rect(22, 14 + i * 12, 44, 5, 2.5, deep(c, .15), 'opacity=".5"') end)
    .. circle(114, 46, 9, deep(c, .3)) .. circle(113, 43, 8, "#FFFFFF"))
end
local function shelf(c, r)
  return row { "line" .. r, y = (3.5 - r) * 91, gap = 5, each(4, function(i)
    return node { "btn" .. r .. i, pic = door(c), button = true, focus(128, 76, 14), node { "banner", pic = plate, off = true },
      label { "number", text = "88", style = "number", font = 62, off = true } }
  end) }
end

return include "layers" (lesson {
  theme = "classroom", intro = "记住数字藏在哪里！", ask = "从小到大，点出藏着的数字！",
  voices = { T42L4Guide6 = "记住数字，从小到大点出来！", T42L4Guide4 = "点一下刚才有数字的地方！", T42L4Guide5 = "按下确定键！" },
  node { "panel", y = -54, pic = cabinet, node { "btns", y = 3, each(tones, shelf) } },
  puppet { "yunyun_spine", kind = "duck", size = 260, x = -460, y = -190 },
  node { "dadui_TX", off = true, run = { Particles = { kind = 1, count = 40 } } },
})
