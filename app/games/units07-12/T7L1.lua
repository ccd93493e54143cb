-- In the surgery the medical box waits on a stool, and a trolley brings what might go into it.
local props = include "props"

local drawings = {
  syrup = props.drawing(rect(24, 28, 52, 68, 14, "#C9773A"), rect(38, 16, 24, 16, 3, "#C9773A"), rect(32, 4, 36, 18, 5, "white"),
    rect(24, 46, 52, 36, 2, "white")) .. stroke("M50 54 v20 M40 64 h20", "teal", 7),
}
local levels = { { "stethoscope", "lollipop", "syringe" }, { "thermometer", "adhesive-bandage", "soccer-ball" },
  { "pill", "syrup", "running-shoe" } }

local stool = picture(280, 220, group(clay { rim = 6, drop = 6 }, stroke("M70 30 L44 206 M210 30 L236 206 M58 130 H222", "wood", 20),
  rect(0, 0, 280, 40, 20, "orange")), { pad = 20 })
local case = picture(240, 140, group(clay { rim = 7, dark = .25, drop = 4 }, rect(0, 0, 240, 140, 24, "white"))
  .. oval(120, 6, 108, 9, deep("teal", .55)) .. circle(120, 76, 44, "teal") .. stroke("M120 52 v48 M96 76 h48", "white", 17), { pad = 14 })
local lid = picture(252, 84, group(clay { rim = 5 }, stroke("M88 40 V18 Q88 8 100 8 H152 Q164 8 164 18 V40", deep("teal", .3), 14),
  rect(0, 34, 252, 50, 20, "teal"), rect(110, 62, 32, 22, 6, "sun")), { pad = 8 })
local trolley = picture(620, 250, group(clay { rim = 5, drop = 6 }, stroke("M50 30 V214 M570 30 V214", "#B7C3DE", 18),
  rect(40, 140, 540, 20, 10, "white"), rect(0, 0, 620, 36, 18, "white"), circle(50, 226, 22, "#5B6CB8"), circle(570, 226, 22, "#5B6CB8"))
  .. rect(10, 22, 600, 12, 6, "sky"), { pad = 20 })
return props.on(props.surgery(), lesson {
  theme = "classroom", intro = "哪两样要放进药箱？", friend = "strawberry",
  sounds = { T7L1MedicalBox = "EffectWhoosh", T7L1ShowItem = "EffectPop", T7L1SelectCorrect = "EffectCurrect1",
    T7L1MoveItem = "EffectCardFly" },
  props.dressed(mascot { friend = "blueberry", x = -500, y = -176, size = 260, arms = "point" }, props.doctors_cap),
  node { "chair", x = -241, y = -186, pic = stool, off = true },
  node { "medicalBox", x = -241, y = -8, off = true, w = 240, h = 140,
    run = { Anim = { clips = { dakai = { parts = { lid = { turn = { 0, 0, .4, 46 } } } },
      guanbi = { parts = { lid = { turn = { 0, 46, .3, 0 } } } }, daiji = { seconds = 2.4, scaleY = .02, feet = true } } } },
    node { pic = case }, node { "lid", x = -120, y = 60, node { pic = lid, x = 120, y = 36 } } },
  node { "board", x = 290, y = -186, pic = trolley, off = true, anim = "rise" },
  each(levels, function(things, level)
    return node { "level" .. level, y = -176, off = true, each(things, function(thing, i)
      return props.choice { "btn" .. i - 1, shows = thing, drawing = drawings[thing], size = 184, x = 90 + (i - 1) * 200, y = 171,
        off = false, anim = "pop" }
    end) }
  end),
})
