-- Chicks run in from the right, behind a folding screen, and out to the left.
local parts = include "adventure"
local voices = { T16L4Introduce = "看好进去几只，出来几只！", PrimaryIntroduceT16L4_2 = "屏风后面还有几只小鸡？点数字！",
  PrimaryIntroduceT16L4_1 = "进去两只，出来一只。又进去两只，出来一只。" }
for number = 0, 9 do voices["T16L4Number" .. number] = number == 0 and "一只也没有！" or number .. "只！" end

-- One landscape over four leaves: a red sun, hills and a branch in blossom
local function screen(name, opacity)
  local painted = rect(0, 0, 580, 350, 0, down("#FFF3D2", "#FFE2C6")) .. circle(430, 96, 44, ball("#FF9A7A", "#F0604A"))
    .. path("M0 250 Q90 150 190 236 Q280 130 400 240 Q480 180 580 250 V350 H0z", "#B9DCCB") .. path("M0 300 Q150 230 300 296 T580 290 V350 H0z", "#8CC79B")
    .. stroke("M-6 40 Q90 60 150 120 M70 64 Q120 46 170 56 M110 86 Q110 130 96 156", "#8A5A44", 9)
    .. place({ { 60, 44 }, { 112, 84 }, { 152, 122 }, { 172, 54 }, { 98, 156 }, { 130, 58 } }, function(p) return art("cherry-blossom", p[1], p[2], 46) end)
  return node { name, y = 26, pic = picture(580, 350, stroke("M60 0 V-30 M520 0 V-30", "#B5533F", 6)
    .. group(('opacity="%g"'):format(opacity), painted) .. times(4, function(i)
      return rect(i * 145 - 145, 0, 145, 350, 10, "none", edge("#B5533F", 13)) .. rect(i * 145 - 138, 7, 131, 336, 8, "none", 'stroke="#FFD873" stroke-width="3"')
    end), { pad = 32 }) }
end
-- The chicks come out of their coop at the right and run to the garden at the left.
local coop = picture(250, 270, group(clay { rim = 6, drop = 5 }, rect(24, 96, 202, 160, 14, "#E8A25C"), path("M0 112 L125 8 L250 112 L232 128 L125 44 L18 128z", "coral"))
  .. times(5, function(i) return rect(34 + i * 32, 128, 3, 118, 1, "#B9743A", 'opacity=".45"') end) .. path("M66 256 V176 a48 48 0 0 1 96 0 V256z", "#6A4030")
  .. circle(126, 92, 15, "#FFF3D2") .. path("M56 256 H172 L188 270 H40z", "#C9803F"), { pad = 16 })
-- The floor of the house, from which the child looks out
local veranda = picture(1600, 310, rect(0, 0, 1600, 310, 0, down("#E9B57C", "#CE8E54")) .. rect(0, 0, 1600, 14, 0, "#B5764A")
  .. times(13, function(i) return path(("M%g 14 h4 L%g 310 h-7z"):format(800 + (i - 7) * 128, 800 + (i - 7) * 190), "#9A5E36", 'opacity=".3"') end))
local function chick(x, y) return node { "chick", pic = "baby-chick", size = 92, x = x, y = y, off = true } end
-- In two rows, so that a whole group is in sight beside the screen
local function group_of(name)
  return node { name, each(4, function(i) return chick((i - 1) // 2 * 96 - 48, i % 2 == 1 and -84 or 8) end) }
end
local mat = picture(1600, 190, rect(0, 0, 1600, 190, 0, down("#A6E07C", "#5FBF62")) .. rect(0, 178, 1600, 12, 0, "#3F9A56")
  .. times(34, function(i) return grass(i * 47 + i * 31 % 17, 40 + i * 53 % 130, 20, "#4FAE55") end)
  .. blossoms { { 190, 130, 22 }, { 330, 60, 20 }, { 1180, 140, 22 }, { 1290, 70, 20 }, { 1420, 150, 22 } })

return lesson {
  theme = "farm", intro = "记住小鸡进去几只，出来几只！", voices = voices,
  sounds = { T16L4HuanxiongEnter = "EffectJump", T16L4ScreenIn = "EffectWhoosh", T16L4ScreenOut = "EffectWhoosh",
    T16L4BeiIn = "EffectDiu", T16L4BeiOut = "EffectJump", T16L4BeiExit = "EffectPop" },
  node { pic = mat, y = -86 }, node { pic = coop, x = 506, y = 96 }, node { pic = veranda, y = -336 },
  node { "curBei", each(10, function(i) return chick(((i - 1) % 5 - 2) * 96, i <= 5 and -84 or 8) end) },
  group_of "inputBei", group_of "outputBei",
  node { "pingfeng", y = 700, screen("plain", 1), screen("sheer", .18) },
  mascot { x = 500, y = -256, size = 180 },
  parts.master { x = -1000, y = -246, size = 210 },
  row { "selectNumber", y = -268, gap = 48, off = true, each(3, function(i)
    return card { tostring(i - 1), w = 160, h = 140, lip = "orange", label { "Text", text = "0", style = "number", font = 80, y = 6 } }
  end) },
}
