-- Six cards, the outer two blank. The four others are turned over, and the robot asks for one of them.
local robot = include "robot"
local parts = { "gear", "nut-and-bolt", "battery", "light-bulb", "magnet", "key", "electric-plug", "bell" }
local size = 140
robot.sounds.T3L2Turn = "EffectCardTurn"

local function sheet(lip, inner)
  return picture(size, size, rect(0, 4, size, size - 4, 28, deep(lip, .12), drop(7, 7, .3))
    .. rect(0, 0, size, size - 10, 28, inner), { pad = 18 })
end
local front = sheet("sky", down("#FFFFFF", "#FFFDF8"))
local back = sheet("grape", down(light("grape", .3), "grape"))
-- The outer two are nothing but riveted steel.
local blank = picture(size, size, rect(0, 4, size, size - 4, 28, "#8FA3CC", drop(7, 7, .3)) .. rect(0, 0, size, size - 10, 28, down("#E3ECFB", "#B7C6E6"))
  .. rect(18, 18, size - 36, size - 46, 16, "none", edge("#9DB1D9", 4)) .. place({ { 20, 20 }, { size - 20, 20 }, { 20, size - 30 }, { size - 20, size - 30 } },
    function(p) return circle(p[1], p[2], 9, "#F4F8FF", edge("#8FA3CC", 3)) end), { pad = 18 })
local sign = picture(96, 96, art("gear", 48, 48, 92, { flat = "#D9CBFF" }))

return lesson {
  theme = "factory", title = "零件翻翻卡", art = "nut-and-bolt", friend = "blueberry",
  intro = "先记住卡片上的零件，再帮机器人找出来！",
  voices = { T3L2Look = "看一看，记住它们！", T3L2Ask = "它藏在哪张卡片后面？点一点！" },
  sounds = robot.sounds,
  fields = { parts = pictures(parts, 104) },
  robot.scene { slots = 6, size = size, gap = 42, r = 28,
    hatch = { node { "wanted", pic = front, node { "picture", pic = parts[1], size = 104, y = 5 } },
      node { "inside" } },
    slot = function(i)
      local shown = i > 1 and i < 6
      return node { "item", size = size, node { "face", pic = shown and front or blank,
        shown and node { "picture", pic = parts[i], size = 104, y = 5 } or nil,
        shown and node { "back", pic = back, off = true, node { pic = sign, y = 5 } } or nil } }
    end },
}
