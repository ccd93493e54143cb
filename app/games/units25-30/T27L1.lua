-- The launch pad, and the console that slides up before it
local rocket = picture(200, 420, group(clay { rim = 9, drop = 5 }, path("M60 250 Q0 310 6 410 L64 360z M140 250 Q200 310 194 410 L136 360z", "coral"),
  rect(66, 360, 68, 36, 8, "stone"), path("M100 0 Q190 130 146 372 H54 Q10 130 100 0z", across("#FFFFFF", "#DCD4F4")),
  path("M100 0 Q132 46 146 98 H54 Q68 46 100 0z", "coral")) .. circle(100, 170, 42, "sky") .. circle(100, 170, 34, "#DFF4FF"), { pad = 18 })
local flame = picture(90, 150, path("M6 0 H84 Q96 80 45 150 Q-6 80 6 0z", "orange") .. path("M24 0 H66 Q72 50 45 96 Q18 50 24 0z", "#FFE766"))
local tower = picture(340, 520, stroke("M20 420 V30 H80 V420 M80 110 H130" .. times(5, function(i) return (" M20 %d l60 76"):format(i * 76 - 44) end), "sun", 9)
  .. rect(30, 420, 40, 96, 10, "#5A6FB0") .. rect(270, 420, 40, 96, 10, "#5A6FB0") .. rect(0, 392, 340, 44, 12, "#6F86C4"))
local console = picture(800, 420, rect(0, 0, 800, 420, 48, down("#B5D5F6", "#8FB4EA"), clay { rim = 8, drop = 6 })
  .. rect(60, 14, 680, 132, 28, "#2B2A72"), { pad = 24 })
local screen = picture(104, 108, rect(0, 0, 104, 108, 18, "#43358C"))
local marker = picture(112, 116, rect(0, 0, 112, 116, 22, "none", edge("#FFE14A", 7)), { pad = 6 })
local pressed = picture(104, 100, rect(0, 0, 104, 100, 28, "#43358C", 'opacity=".6"'))

local function key(digit)
  return button { "shuzi" .. digit, text = tostring(digit), w = 104, h = 100, r = 28, font = 56, color = "white",
    node { "B", pic = pressed, off = true } }
end

return lesson {
  theme = "space", intro = "看好数字，再按出来！", voices = { PrimaryIntroduceT27L1_2 = "刚才是哪几个数字？按出来！" },
  sounds = { T27L1CaozuotaiJinchang = "EffectWhoosh", T27L1CaozuotaiTuichang = "EffectWhoosh", T27L1HuojianShengkong = "EffectLift" },
  node { pic = tower, x = -70, y = -50 },
  node { "bg_spine", y = 16, w = 200, h = 420, run = { Anim = { clips = { fashe = { y = { 0, 0, .6, 10, 3, 900 },
    x = { 0, 0, .1, 4, .2, -4, .3, 4, .4, -4, .5, 0 } } } } },
    node { "flame", pic = flame, y = -256, off = true, anim = "pulse" }, node { pic = rocket },
    node { pic = friend("orange", 64, { ground = false }), y = 40 } },
  mascot { friend = "blueberry", size = 190, x = -520, y = -220 },
  node { "caozuotai", y = -700, node { pic = console },
    each(5, function(i)
      return node { "shuziban" .. i, x = (i - 3) * 124, y = 130, pic = screen, label { "number", text = "0", style = "number", font = 84, color = "#7DF5E8" } }
    end),
    node { "shuzibanKuang", pic = marker, y = 130, off = true, anim = "pulse" },
    grid { "keys", columns = 6, gap = 20, gapy = 16, y = -62, each({ 1, 2, 3, 4, 5, 6, 7, 8, 9, 0 }, key),
      button { "qingchu", icon = "undo", w = 104, h = 100, r = 28 } } },
}
