-- Three lanes lead out of the robots' tower; the bear guards the line at their end.
local parts = include "adventure"
local laser = include "laser"
local lanes = { -262, -104, 54 }

local floor = picture(1600, 490, times(3, function(i)
  local y = (i - 1) * 158
  return rect(0, y + 8, 1600, 158, 0, i == 2 and "#93A9DD" or "#A7BAE8") .. rect(0, y + 4, 1600, 7, 0, "#FFFFFF")
    .. times(16, function(k) return circle(k * 106 - 60, y + 22, 4, "#7F97D0") .. circle(k * 106 - 60, y + 152, 4, "#7F97D0") end)
    .. times(7, function(k) return rect(k * 240 - 92, y + 12, 3, 150, 0, "#7F97D0", 'opacity=".45"') end)
    .. times(5, function(k) return icon("back", 340 + k * 180, y + 90, 70, "#C4D2F3") end)
end) .. times(20, function(i) return rect(190 + i % 2 * 20, i * 24 - 16, 20, 24, 0, "ink") .. rect(210 - i % 2 * 20, i * 24 - 16, 20, 24, 0, "sun") end))
local body = picture(130, 150, group(clay { rim = 5, drop = 3 }, rect(26, 128, 30, 22, 8, "soft"), rect(74, 128, 30, 22, 8, "soft"),
  rect(2, 80, 126, 22, 11, "stone"), rect(16, 62, 98, 74, 18, "coral")) .. rect(24, 70, 82, 58, 12, "paper") .. art("robot", 65, 32, 76), { pad = 10 })
local clips = { zou = { loop = true, seconds = .5, turn = 5 },
  fall = { x = { 0, 0, .7, 220 }, y = { 0, 0, .3, 80, .7, 0 }, turn = { 0, 0, .7, -400 }, scale = { 0, 1, .7, 0 } } }

return lesson {
  theme = "tower", intro = "算一算，点拿着答案的机器人！", friend = "blueberry",
  voices = { PrimaryIntroduceT18L1_1 = "算一算，点拿着答案的机器人！" },
  sounds = { T18L1Walk = "EffectMove4", T18L1TitleMove = "EffectWhoosh", T18L1HammerAttack = "EffectHit", T18L1LaserAttack = "EffectDiu",
    T18L1EnemyHit = "EffectBurst", T18L1NpcRun = "EffectFinishLevel" },
  node { pic = floor, y = -115 }, steering { swipe = true },
  node { "robots", each(lanes, function(y)
    return node { "robot", y = y, pic = body, solid = true, off = true, run = { Anim = { clips = clips } },
      label { "shuzi", text = "0", style = "number", font = 50, y = -23 } }
  end) },
  node { "player", x = -900, y = lanes[2], run = { Lanes = { places = lanes, secondsALane = .3 }, Anim = {} },
    node { pic = parts.figure("bear", "sky", 170), y = 10, anim = "breathe" }, node { "hammer", pic = "hammer", size = 96, x = 78, y = 4, flip = true } },
  laser { "bullet", color = "sun" },
  panel { "timu", w = 400, h = 88, y = 560, r = 24, color = "#FFF0B8", label { "Text", text = "1 + 1 = ?", style = "number", font = 60, y = 3 } },
}
