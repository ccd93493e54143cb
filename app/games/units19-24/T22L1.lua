-- A skier waits above three gates. Each view: its three things (picture, word, voice), then its questions
-- (voice, right gate, words).
local bank = {
  { { { "elephant", "大象", 5 }, { "mouse", "老鼠", 4 }, { "dog", "小狗", 6 } }, { 3, 1, "哪种动物最大？" }, { 2, 2, "哪种动物最小？" } },
  { { { "bird", "小鸟", 9 }, { "cat", "小猫", 10 }, { "fish", "小鱼", 11 } }, { 7, 1, "谁会在天上飞？" }, { 8, 3, "谁住在水里？" } },
  { { { "carrot", "胡萝卜", 16 }, { "banana", "香蕉", 13 }, { "broccoli", "西兰花", 17 } }, { 12, 2, "哪一个是水果？" } },
  { { { "airplane", "飞机", 21 }, { "sailboat", "帆船", 23 }, { "automobile", "汽车", 22 } },
    { 18, 1, "什么有翅膀？" }, { 20, 2, "什么在海上开？" }, { 19, 3, "什么在马路上跑？" } },
  { { { "green-circle" }, { "blue-square" }, { "star" } }, { 24, 1, "哪一个是圆形？" }, { 26, 2, "哪一个是正方形？" }, { 25, 3, "哪一个有五个角？" } },
  { { { "gloves", "手套", 29 }, { "billed-cap", "帽子", 30 }, { "running-shoe", "鞋子", 28 } }, { 27, 3, "什么穿在脚上？" } },
  { { { "eye", "眼睛", 34 }, { "nose", "鼻子", 33 }, { "ear", "耳朵", 32 } }, { 31, 3, "什么用来听声音？" } },
  { { { "pig", "小猪", 37 }, { "rabbit", "兔子", 38 }, { "rooster", "公鸡", 36 } }, { 35, 3, "谁叫大家起床？" } },
  { { { "sun" }, { "crescent-moon" }, { "rainbow" } }, { 40, 1, "什么照在身上暖暖的？" }, { 39, 2, "什么在夜里弯弯的？" }, { 41, 3, "什么有七种颜色？" } },
}
local function clip(number) return "PrimaryIntroduceT22L1_" .. number end
local voices = { [clip(1)] = "听问题，选一条路！" }
local gates = { -360, 0, 360 }

local function view(entry, i)
  local fields = { lines = {}, audioNames = {}, results = {} }
  for k = 2, #entry do
    local voice, result, words = table.unpack(entry[k])
    voices[clip(voice)] = words
    fields.lines[k - 1], fields.audioNames[k - 1], fields.results[k - 1] = words, clip(voice), result
  end
  return node { "ti" .. i, off = true, run = { TiMuItem = fields }, each(entry[1], function(thing, k)
    if thing[3] then
      voices[clip(thing[3])] = thing[2] .. "！"
      fields.optionAudioNames = fields.optionAudioNames or {}
      fields.optionAudioNames[k] = clip(thing[3])
    end
    return card { k .. "_spine", art = thing[1], id = thing[1], x = gates[k], y = 130, w = 170 }
  end) }
end

local hill = picture(1600, 840, path("M0 330 Q300 230 800 230 T1600 330 V840 H0z", down("#FFFFFF", "#D9EAFC"))
  .. times(12, function(i) return stroke(("M%g %g q60 -16 130 0"):format(i * 311 % 1500, 330 + i * 83 % 350), "#BCD6F2", 6, 'opacity=".45"') end)
  .. rock(210, 640, 80, "#DCEBFA") .. rock(1400, 470, 70, "#DCEBFA") .. rock(560, 796, 90, "#DCEBFA"), { detail = .5 })
local pines = picture(160, 130, pine(44, 124, 110, "#5FB096", true) .. pine(126, 112, 78, "#7CC4B0", true))
local function tracks(c, width)
  return times(3, function(k) return stroke(("M640 660 C640 500 %d 520 %d 330"):format(640 + gates[k], 640 + gates[k]), c, width) end)
end
local slope = picture(920, 460, move(-180, -260, tracks("#6FB2EE", 116) .. tracks("#C4E3FF", 100)), { detail = .5 })
local gate = picture(260, 270, group(clay { rim = 4, drop = 4 }, rect(14, 10, 16, 250, 8, "wood"), rect(230, 10, 16, 250, 8, "wood"),
  rect(2, 0, 256, 22, 11, "coral")), { pad = 8 })
local skis = picture(150, 30, stroke("M6 6 Q10 22 30 22 H140", "coral", 10))
local views = each(bank, view)

return lesson {
  theme = "snow", intro = "听问题，选一条路！", voices = voices, friend = "blueberry",
  sounds = { [clip(50)] = "EffectGiggle", [clip(51)] = "EffectJump", [clip(52)] = "EffectDrop", [clip(53)] = "EffectWhoosh",
    [clip(54)] = "EffectPop", [clip(55)] = "EffectReward" },
  node { pic = hill, y = -60 }, node { pic = pines, x = -464, y = 123 }, node { pic = pines, x = 454, y = 133, flip = true },
  node { pic = pines, x = 362, y = -398, scale = .9 }, node { pic = "evergreen-tree", size = 170, x = -560, y = -170 }, node { pic = "snowman", size = 160, x = 540, y = -200 },
  node { pic = slope, y = -130 }, each(gates, function(x) return node { pic = gate, x = x, y = 105 } end),
  node { "jiantou", each(gates, function(x, k)
    return node { "jiantou" .. k .. "_spine", pic = icon_picture("up", 90, "orange"), x = x, y = 0, off = true, anim = "pulse" }
  end) },
  node { "timu", views },
  node { "renwu_spine", y = -240, node { pic = skis, y = -76 }, mascot { size = 170 } },
  node { "daduilizi", off = true, run = { Particles = { count = 24 } } },
}
