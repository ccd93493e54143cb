-- The rest: evening, the friends asleep, and a clock. Time stands still meanwhile, so nothing here moves.
local function sleeper(kind, size, x, y)
  return node { x = x, y = y, pic = friend(kind, size, { mood = "blink" }),
    node { pic = "zzz", size = size * .3, x = size * .42, y = size * .42 } }
end

return backdrop("night", { run = { EyeShieldPanel = {} }, solid = true,
  voices = { VoiceEyeRest = "眼睛累啦，看看远处，休息一下吧！" },
  panel { w = 640, h = 330, y = 70, r = 48,
    label { text = "看看远处，喝口水，动一动", font = 34, y = 76 },
    panel { w = 500, h = 140, r = 40, y = -52, color = "cloud",
      label { "TimeCountText", text = "00:10:00", style = "number", font = 88, y = 5 } } },
  ribbon { text = "让眼睛休息一下", w = 480, color = "grape", y = 240 },
  sleeper("strawberry", 170, -220, -226), sleeper("orange", 220, 0, -214), sleeper("blueberry", 170, 220, -226),
  button { "UnlockBtn", text = "家长解锁", icon = "lock", w = 240, h = 88, font = 30, color = "white",
    at = "bottom right", x = -158, y = 80 },
  include "ui/lock" })
