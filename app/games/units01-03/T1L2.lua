-- Count what stands in the stall, then hit the target with that number.
local function awning(i)
  local stripe = i % 2 == 1 and down("#FF7C8B", "coral") or down("#FFFFFF", "#F2EAFB")
  return path(("M%d 14 h71 v36 a35.5 30 0 0 1 -71 0z"):format((i - 1) * 71 - 7), stripe)
end
local stall = picture(980, 372, rect(0, 40, 980, 332, 30, deep("wood", .34), drop(12, 12, .3))
  .. rect(0, 40, 980, 322, 30, down(light("wood", .3), "wood"))
  .. rect(24, 50, 932, 290, 18, down("#6250BD", "#8E79E6"))
  .. place({ { 90, 130, 26 }, { 270, 108, 16 }, { 420, 150, 20 }, { 560, 112, 28 }, { 730, 140, 18 }, { 880, 118, 26 } }, function(p)
    return path(star_path(p[1], p[2], p[3]), "#FFFFFF", 'opacity=".13"') end)
  .. times(5, function(i) return shine(i * 186 - 68, 84, 74, "#FFF3B0", .38) .. circle(i * 186 - 68, 88, 9, "#FFF6C8") end)
  .. rect(24, 306, 932, 34, 16, down("#FFDD7A", "#F0A93A"))
  .. group(drop(8, 7, .3), times(14, awning), rect(-14, 0, 1008, 24, 12, down("#FFD65C", "#F7AE1E"))), { pad = 36 })

local stand = picture(250, 30, rect(0, 4, 250, 24, 12, deep("wood", .3), drop(5, 4, .3))
  .. rect(0, 0, 250, 21, 10, down("#FFD9A0", "#D9964E")))
local function counted(name, art)
  return node { name, off = true, node { pic = stand, y = -112 }, node { pic = art, size = 218 } }
end

local rings = picture(172, 172, circle(86, 90, 85, deep("coral", .4), drop(8, 8, .3))
  .. circle(86, 83, 83, down("#FF8391", "coral")) .. circle(86, 83, 66, "#FFFFFF")
  .. circle(86, 83, 52, down("#FF8391", "coral")) .. circle(86, 83, 41, "#FFFFFF"), { pad = 22 })
local burst = picture(200, 200, path(star_path(100, 100, 90, .55), "#FFE14A", edge("#FF9F1C", 12)))
local splash = picture(200, 200, times(9, function(i)  -- a miss: only water
  return turn(i * 40, 100, 100, path("M100 12 Q116 42 100 50 Q84 42 100 12z", "sky", edge("#E3F5FF", 5)))
end) .. circle(100, 100, 34, "#BFE9FF", edge("sky", 7)))
local function target(i)
  return node { "button" .. i, size = 172, button = true, focus(172, 172, 86),
    node { "ba", pic = rings, label { "num", text = "1", style = "number", font = 62, y = 4 } },
    node { "target_bomb", pic = burst, off = true, anim = "pop" },
    node { "target_splash", pic = splash, off = true, anim = "pop" } }
end

local function hair(i)
  local line = "M105 6 V38"
  return turn(i * 90, 105, 105, stroke(line, "#3D2C6B", 15) .. stroke(line, "#4DE08A", 8))
end
local sight = picture(210, 210, circle(105, 105, 84, "none", 'stroke="#3D2C6B" stroke-width="15"')
  .. circle(105, 105, 84, "none", 'stroke="#4DE08A" stroke-width="8"') .. times(4, hair), { pad = 6 })
local pistol = picture(150, 150, group(drop(6, 5, .35), art("water-pistol", 75, 75, 146, { angle = 52 })), { pad = 12 })

local numbers = { "一", "两", "三", "四", "五", "六", "七", "八", "九" }
local voices = { "有几只鸭子？打中那个数字！", "有几面小鼓？打中那个数字！", "有几只小熊？打中那个数字！" }
for i = 2, 9 do voices["T1L2N" .. i] = i == 2 and "二！" or numbers[i] .. "！" end

return lesson {
  theme = "fair", intro = "打中正确的数字！",
  ask = "有几只鸭子？打中那个数字！", voices = voices,
  sounds = { T1L2Shrink = "EffectWhoosh", T1L2In = "EffectPop", T1L2Gun = "EffectSplash" },
  node { "stage", y = 60, pic = stall,
    node { "window", w = 932, h = 290, y = -8, run = { Mask = {} }, node { "panel", y = -12, scale = 0.62 } } },
  row { "buttons", y = -236, gap = 46, each(4, target) },
  mascot { friend = "pear", x = -535, y = -236, size = 190 },
  node { "Select", off = true, node { "Aim", pic = sight }, node { "Gun", x = 112, y = -66, pic = pistol } },
  counted("shuPreset", "duck"), counted("guPreset", "drum"), counted("toyPreset", "teddy-bear"),
  node { "correctImage", off = true, anim = "pop", pic = rings, scale = 1.7, y = 50,
    label { "num", text = "1", style = "number", font = 62, y = 4 } },
}
