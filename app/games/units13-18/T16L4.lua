-- Chicks run in from the right, behind a folding screen, and out to the left.
local parts = include "adventure"
local voices = { T16L4Introduce = "看好进去几只出来几只！", PrimaryIntroduceT16L4_2 = "屏风后面还有几只小鸡？点数字！",
  PrimaryIntroduceT16L4_1 = "看，进去两只，出来一只。又进去两只，又出来一只。" }
for number = 0, 9 do voices["T16L4Number" .. number] = number .. "只！" end

local function screen(name, opacity)
  local leaves = times(4, function(i)
    local x = (i - 1) * 130
    return rect(x, 0, 130, 340, 10, "#FFF6DF", ('fill-opacity="%g" '):format(opacity) .. edge("#B5533F", 12))
      .. art(i % 2 == 0 and "cherry-blossom" or "herb", x + 65, 70, 76, { alpha = opacity })
  end)
  return node { name, y = 30, pic = picture(520, 340, stroke("M60 0 V-30 M460 0 V-30", "#B5533F", 6) .. leaves, { pad = 32 }) }
end
local function chick(x, y) return node { "chick", pic = "baby-chick", size = 92, x = x, y = y, off = true } end
-- In two rows, so that a whole group is in sight beside the screen
local function group_of(name)
  return node { name, each(4, function(i) return chick((i - 1) // 2 * 96 - 48, i % 2 == 1 and -84 or 8) end) }
end
local mat = picture(1600, 170, rect(0, 0, 1600, 170, 0, down("#6CC287", "#48A870")) .. rect(0, 160, 1600, 10, 0, "#3A8F5E"))

return lesson {
  theme = "school", intro = "记住小鸡进去几只，出来几只！", voices = voices,
  sounds = { T16L4HuanxiongEnter = "EffectJump", T16L4ScreenIn = "EffectWhoosh", T16L4ScreenOut = "EffectWhoosh",
    T16L4BeiIn = "EffectDiu", T16L4BeiOut = "EffectJump", T16L4BeiExit = "EffectPop" },
  node { pic = mat, y = -92 },
  node { "curBei", each(10, function(i) return chick(((i - 1) % 5 - 2) * 96, i <= 5 and -84 or 8) end) },
  group_of "inputBei", group_of "outputBei",
  node { "pingfeng", y = 620, screen("plain", 1), screen("sheer", .18) },
  mascot { x = 500, y = -256, size = 180 },
  parts.master { x = -1000, y = -246, size = 210 },
  row { "selectNumber", y = -268, gap = 48, off = true, each(3, function(i)
    return card { tostring(i - 1), w = 160, h = 140, lip = "orange", label { "Text", text = "0", style = "number", font = 80, y = 6 } }
  end) },
}
