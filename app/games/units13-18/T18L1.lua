-- Three lanes lead out of the robots' tower; the bear guards the line at their end.
local parts = include "adventure"
local laser, mallet = include "laser", include "mallet"
local lanes = { -262, -104, 54 }

local tones = { "#FFC3A0", "#FFE08A", "#A6E3B8" }
local floor = picture(1600, 490, rect(0, 0, 1600, 490, 0, "#5C6FB8") .. times(3, function(i)
  local y, c = (i - 1) * 158 + 8, tones[i]
  return rect(-20, y, 1640, 148, 26, deep(c, .3)) .. rect(-20, y, 1640, 138, 26, down(light(c, .45), c))
    .. times(19, function(k) return rect(k * 88 - 70, y + 6, 5, 126, 2, "#FFFFFF", 'opacity=".35"') end)
    .. times(6, function(k) return icon("back", 350 + k * 160, y + 70, 84, light(c, .75)) end)
    .. rect(-20, y + 8, 1640, 9, 4, "#FFFFFF", 'opacity=".45"')
end) .. times(20, function(i) return rect(190 + i % 2 * 20, i * 24 - 16, 20, 24, 0, "ink") .. rect(210 - i % 2 * 20, i * 24 - 16, 20, 24, 0, "sun") end)
  .. times(3, function(i)  -- the gates that the robots come from
    local y = (i - 1) * 158
    return rect(1400, y - 2, 240, 160, 22, "#4A57A0") .. rect(1424, y + 14, 240, 132, 16, down("#2E2A6B", "#4B3F9A"))
      .. times(2, function(k) return circle(1412, y + k * 70 - 24, 9, ({ "coral", "leaf" })[k]) end)
  end))
local body = picture(130, 150, group(clay { rim = 5, drop = 3 }, rect(26, 128, 30, 22, 8, "soft"), rect(74, 128, 30, 22, 8, "soft"),
  rect(2, 80, 126, 22, 11, "stone"), rect(16, 62, 98, 74, 18, "coral")) .. rect(24, 70, 82, 58, 12, "paper") .. art("robot", 65, 32, 76), { pad = 10 })
local sight = picture(170, 170, times(2, function(i)
  return stroke("M85 13 a72 72 0 1 0 .1 0 M85 0 V30 M85 140 V170 M0 85 H30 M140 85 H170", i == 1 and "white" or "coral", i == 1 and 17 or 9)
end), { pad = 10 })
local clips = { zou = { loop = true, seconds = .5, turn = 5 },
  fall = { x = { 0, 0, .7, 220 }, y = { 0, 0, .3, 80, .7, 0 }, turn = { 0, 0, .7, -400 }, scale = { 0, 1, .7, 0 } } }

local task = "算一算，点两下拿着答案的机器人！"
return lesson {
  theme = "tower", intro = task, friend = "blueberry",
  voices = { PrimaryIntroduceT18L1_1 = task }, remote = { [task] = "算一算，打拿着答案的机器人！" },
  sounds = { T18L1Walk = "EffectMove4", T18L1TitleMove = "EffectWhoosh", T18L1HammerAttack = "EffectHit", T18L1LaserAttack = "EffectDiu",
    T18L1EnemyHit = "EffectBurst", T18L1NpcRun = "EffectFinishLevel" },
  node { pic = floor, y = -115 }, steering { swipe = true },
  node { "aim", off = true, pic = sight, anim = "pulse" },
  node { "robots", each(lanes, function(y)
    return node { "robot", y = y, pic = body, solid = true, off = true, run = { Anim = { clips = clips } },
      label { "shuzi", text = "0", style = "number", font = 50, y = -23 } }
  end) },
  node { "player", x = -900, y = lanes[2], run = { Lanes = { places = lanes, secondsALane = .3, followsTap = true }, Anim = {} },
    node { pic = parts.figure("bear", "sky", 170), y = 10, anim = "breathe" }, node { "hammer", pic = mallet(104), x = 74, y = 8, angle = -34 } },
  laser { "bullet", color = "sun" },
  panel { "timu", w = 400, h = 88, y = 560, r = 24, color = "#FFF0B8", label { "Text", text = "1 + 1 = ?", style = "number", font = 60, y = 3 } },
}
