-- A clearing in the forest, under whose turf creatures hide: the stronger, the higher their number.
local creatures = { "bug", "snail", "rat", "bat", "scorpion", "snake", "crocodile", "t-rex", "dragon" }
local tones = { "leaf", "teal", "sky", "grape", "pink", "orange", "coral", "#B0304A", "ink" }

local floor = picture(64, 64, rect(0, 0, 64, 64, 0, "#DDB57E") .. rect(1.5, 1.5, 61, 61, 7, down("#F2D9AC", "#FDEFD2")))
local turf = picture(64, 64, rect(0, 0, 64, 64, 0, "#2F8444") .. rect(1.5, 4, 61, 59, 10, "#A9713F")
  .. group(clay { rim = 4, dark = .3 }, rect(1, 0, 62, 56, 12, down("#A6E87E", "#66C657")))
  .. stroke("M14 42 q-2 -8 -6 -11 M17 42 v-14 M20 42 q2 -8 6 -11 M42 24 q-2 -7 -5 -9 M45 24 v-12 M48 24 q2 -7 5 -9", "#3FA44A", 3.4)
  .. circle(46, 42, 3.2, "#FFF3B0") .. times(5, function(i) return turn(i * 72, 46, 42, circle(46, 36.6, 3, "#FFFFFF")) end) .. circle(46, 42, 2.6, "#FFC933"))

local near = picture(64, 64, rect(5, 4, 54, 50, 11, "#FFE14A", edge("#FFFFFF", 4) .. ' fill-opacity=".55"'))  -- beside the number that is explained

local function badge(level, size, x, y)
  return node { x = x, y = y, pic = picture(size, size, circle(size / 2, size / 2, size / 2 - 1, deep(tones[level], .2), edge("white", 2))),
    label { text = tostring(level), style = "button", font = size - 4, edge = false } }
end
local function pooled(name, t)
  t.run = t.run or {}
  t.run.RecycleGo = { goName = name }
  return node(piece(t, { name }))
end
local function enemy(word, level)
  return node { "Enemy" .. level, run = { EnemyT604L1 = { goName = "Enemy" .. level, level = level } },
    node { pic = word, size = 54, x = -3, y = 3 }, badge(level, 28, 17, -17) }
end
local pennant = picture(40, 48, stroke("M5 3 V46", "ink", 4) .. path("M7 3 L38 13 L7 24z", "coral", edge("coral", 3)))
local function flag(level) return pooled("Sign" .. level, { node { pic = pennant, x = -18, y = 17 }, badge(level, 32, 0, 0) }) end

local function counter(level)
  return panel { "Counter" .. level, w = 120, h = 60, r = 24, run = { EnemyCountItemT604L1 = {} },
    label { "countText", text = "0", style = "head", font = 26, x = 32 } }
end

local function pad_key(name, look) return button { name, w = 88, h = 88, r = 24, color = "white", look } end
local pad = { pad_key("ClearFlagBtn", node { pic = icon_picture("erase", 56, "coral"), y = 4 }),
  pad_key("FloorOpenBtn", node { pic = "pick", size = 62, y = 4 }) }
local voices = {
  PrimaryIntroduceT604L1 = "点草地挖一挖，先打小怪物！", T604L1Sum = "亮着的草地里，怪物加起来就是这个数！",
  T604L1TooEarly = "这个怪物太厉害了，先玩关卡吧！",
  T604L1PassSound = "怪物都被你找到啦！", T604L1LoseSound = "这个怪物太厉害了，再试一次吧！",
}
for level, word in ipairs(creatures) do
  pad[#pad + 1] = pad_key("Sign" .. level, { node { pic = word, size = 58, x = -6, y = 10 }, badge(level, 34, 20, -14) })
  voices["T604L1Sign" .. level] = ({ "一{yi1}", "二", "三", "四", "五", "六", "七", "八", "九" })[level] .. "级怪物"
end

return include "indiegame" {
  levels = 30, stars = true, sign = "T604L1Sign", color = "leaf",
  pass = { "T604L1PassEffect", "T604L1PassSound" }, lose = { "T604L1LoseSound", "T604L1LoseEffect" },
  theme = "forest", title = "草地探险", art = "pick", intro = "看数字，找出藏起来的怪物！", voices = voices,
  sounds = { T604L1Bgm = "BGMTop", T604L1UiConfirm = "EffectConfirm", T604L1Hurt = "EffectSob", T604L1Dig = "EffectCardTurn",
    T604L1LevelUp = "EffectMedal", T604L1AddExp = "EffectClink", T604L1PassEffect = "EffectFinishLevel", T604L1LoseEffect = "EffectPKLose" },
  templates = {
    node { "MapItem", pic = floor, run = { MapItemT604L1 = { goName = "MapItem", coverImg = ref "Cover", valueText = ref "MapItem/Text" }, Button = {} },
      node { "Cover", pic = turf, node { "Near", pic = near, off = true } }, label { "Text", text = "", style = "head", font = 38 }, focus(48, 48, 8) },  -- clear of the numbers around
    each(creatures, enemy), each(9, flag),
    pooled("TX_tuowei", { size = 50, run = { Particles = { kind = 4, count = 6, loop = true } }, node { pic = "glowing-star", size = 44 } }),
    pooled("TX_tuowei_baodian", { size = 80, run = { Particles = { kind = 4, count = 10 } } }) },
  view = node { "GameView", fill = true, off = true,
    run = { GameViewT604L1 = { levelMap = ref "LevelMap", challangeMap = ref "ChallangeMap/Content", viewLerp = ref "ChallangeMap",
      levelText = ref "UI/Level/Text", userLevelText = ref "Experience/LevelValue", userExpText = ref "Experience/Value",
      hpValueText = ref "HP/Value", timeValueText = ref "UI/Time/Value", beHitImg = ref "BeHitImg", levelUpPs = ref "TX_shengji",
      signFlag = ref "UI/SignFlag", enemyCountItemList = ref "Counters" } },
    panel { "MapFrame", w = 1240, h = 536, r = 18, color = "wood", y = -14 },
    node { "LevelMap", y = -12 },
    node { "ChallangeMap", w = 1216, h = 512, y = -12, off = true,
      run = { ScrollView = { horizontal = true, vertical = true }, ScrollViewLerpT604L1 = {} }, node { "Content", w = 3200, h = 1600 } },
    node { "UI", fill = true,
      pill { "Level", art = "world-map", text = "1", w = 140, at = "top", x = -425, y = -58 },
      panel { "Experience", w = 380, h = 64, r = 32, at = "top", x = -140, y = -58,
        node { pic = friend("orange", 84, { mood = "cheer", ground = false }), x = -160, y = 4, anim = "breathe" },
        label { text = "等级", style = "note", x = -90 }, label { "LevelValue", text = "1", style = "head", color = "#C2385A", x = -44 },
        node { pic = "glowing-star", size = 38, x = 6 }, label { "Value", text = "0 / 2", style = "head", font = 28, x = 104 } },
      pill { "HP", art = "red-heart", id = "Value", text = "5", w = 150, font = 34, at = "top", x = 150, y = -58 },
      pill { "Time", art = "stopwatch", id = "Value", text = "00:00", w = 196, at = "top", x = 346, y = -58 },
      pill { "SignFlag", art = pennant, text = "标记", w = 150, color = "sun", at = "top", x = 540, y = -58, off = true },
      node { "Counters", at = "bottom", y = 32, run = { Row = { gap = 10 } }, each(9, counter) } },
    node { "FirstDig", off = true, finger { "Hand", x = 34, y = -62 } },
    node { "TX_shengji", at = "top", x = -184, y = -70, size = 80, off = true, run = { Particles = { kind = 0, count = 14 } } },
    node { "ForwardBg", fill = true, node { "BeHitImg", fill = true, alpha = 0,
      pic = picture(160, 90, rect(0, 0, 160, 90, 0, glow({ "coral", .4, .1 }, { "coral", 1, 1 }))) } } },
  node { "SignView", fill = true, off = true, run = { SignViewT604L1 = { inputPad = ref "InputPad", btnList = ref "Keys" } },
    shade { "Bg", alpha = .3, run = { Touch = {} } }, halo { "Marked", size = 96 },
    panel { "InputPad", w = 600, h = 212, r = 30, color = "cloud", grid { "Keys", columns = 6, gap = 8, y = 3, pad } } },
}
