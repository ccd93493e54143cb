-- traps {title =, art =, timed =}: a hall of the robots' tower, seen along its four lanes, for the lesson and its challenge
local parts, mallet = include "units13-18/adventure", include "units13-18/mallet"
local rows = { [0] = { -470, 1.25 }, { -232, 1 }, { -150, .9 }, { -76, .81 }, { -10, .73 }, { 48, .66 } }  -- y and scale
local function x_of(column, scale) return (column - 1.5) * 260 * scale end

local function edge_x(side, y) return 800 + side * 260 * (1 - (y + 232) * .001215) end
local function band(from, to, near, far, fill, more)
  return path(("M%.0f %.0f L%.0f %.0f L%.0f %.0f L%.0f %.0fz"):format(edge_x(from, near), 360 - near, edge_x(to, near), 360 - near,
    edge_x(to, far), 360 - far, edge_x(from, far), 360 - far), fill, more)
end
local hall = picture(1600, 960, move(0, 120, rect(0, 280, 1600, 560, 0, down("#8093CC", "#6476B8")) .. rect(0, 274, 1600, 10, 0, "#E6F2FF")
  .. times(6, function(i) return rect(0, 284 + i * i * 15, 1600, 3 + i * .5, 0, "#FFFFFF", 'opacity=".16"') end) .. times(17, function(i)
    return path(("M%g 284 h3 L%g 840 h-8z"):format(800 + (i - 9) * 96, 800 + (i - 9) * 210), "#FFFFFF", 'opacity=".16"') end)
  .. parts.cabinet(236, 452, 150, "#8FD8E8") .. parts.cabinet(1364, 452, 150, "#FFC3A0")
  .. band(-2.06, 2.06, -480, 80, "#4D5BA3") .. times(4, function(i)
    return band(i - 2.97, i - 2.03, -480, -196, "#C9D8F7") .. band(i - 2.97, i - 2.03, 26, 78, "#B8EFC4") .. times(3, function(k)
      local y, scale = table.unpack(rows[k + 1])
      return band(i - 2.97, i - 2.03, y - 41 * scale, y + 38 * scale, (i + k) % 2 == 0 and "#FFE3B8" or "#FFD29A")
        .. oval(800 + x_of(i - 1, scale), 363 - y, 58 * scale, 22 * scale, "#C98A5A")  -- a hatch with a rim
        .. oval(800 + x_of(i - 1, scale), 360 - y, 58 * scale, 21 * scale, "#FFF3DC")
        .. oval(800 + x_of(i - 1, scale), 361 - y, 45 * scale, 14 * scale, down("#5B4A8F", "#8C7CC8"))
    end)
  end)))
local lights = picture(1600, 720, times(8, function(i)
  local y = rows[(i + 1) // 2][1]
  return oval(edge_x(i % 2 == 0 and 2.2 or -2.2, y), 360 - y, 16, 8, "#FFE766")
end))

-- What springs out of the floor is of one make: a head on a coil
local function sprung(...)
  return picture(140, 160, stroke("M70 158 L46 148 L94 136 L46 124 L94 112 L70 102", "#6C63A8", 9) .. group(clay { rim = 6, dark = .25, drop = 3 }, ...), { pad = 8 })
end
local glove = sprung(path("M30 42 Q30 8 74 8 Q118 8 118 50 Q118 84 100 88 H48 Q32 80 30 62 Q8 60 14 40 Q20 28 34 36z", "coral"), rect(46, 84, 58, 22, 9, "paper"))
local cushion = sprung(path(star_path(70, 54, 46, .62), "sun", edge("sun", 16)))
local jet = sprung(path("M70 2 Q118 56 112 74 Q104 104 70 104 Q36 104 28 74 Q22 56 70 2z", "#5CBBFF"))
local gear = picture(130, 130, group(clay { rim = 6, dark = .25, drop = 3 }, times(8, function(i) return turn(45 * i, 65, 65, rect(51, 2, 28, 40, 8, "#9D8CF0")) end)
  .. circle(65, 65, 46, "#9D8CF0")) .. circle(65, 65, 18, "#4B3F9A"), { pad = 8 })
local function trap(name, pic, clip)
  return node { name, node { "spine", pic = pic, y = 50, run = { Anim = { clips = { [name] = clip } } } } }
end
local springs = { scale = { 0, 0, .25, 1 }, y = { 0, -40, .25, 0 }, ease = "over" }
local function swings(side) return { turn = { 0, side * 80, .35, -side * 50 }, x = { 0, -side * 130, .35, 0 }, y = { 0, 90, .35, 10 } } end

local function place(i)
  return node { "place" .. i, x = x_of(i - 1, rows[5][2]), y = 186, node { pic = parts.block(14, 70, "stone"), y = -76 },
    node { "wenhao", pic = parts.block(124, 112, "#8A5CF0"), label { text = "?", style = "button", font = 68, y = 4, edge = { 4, "ink" } } },
    node { "yuan", pic = parts.block(124, 112, "#FFFDF8"), off = true, run = { ObjEnlarge = {} }, label { "shuzi", text = "0", style = "number", y = 4 } } }
end

return function(t)
  local function answer(i)  -- it leans as its lane does
    return node { "answer" .. i, x = x_of(i - 1, 1.08), y = -292, w = 200, h = 96, focus(204, 90, 22),
      node { w = 190, h = 92, run = { [t.timed and "TextT405L5" or "ImageEx"] = { offset = (2.5 - i) * 14 } },
        node { pic = parts.block(190, 92, "#FFE27A"), label { "Text", text = "0", style = "number", y = 4, off = true } } } }
  end
  return lesson {
    theme = "tower", title = t.title, art = t.art, intro = "数字在排队，问号是几？", friend = "pear",
    voices = { PrimaryIntroduceT18L3_2 = "数字在排队，问号是几？" },
    sounds = { T18L3CursorMove = "EffectPop", T18L3PlayerJump = "EffectJump", T18L3PlayerDead = "EffectHit", T18L3SceneMove = "EffectWhoosh" },
    node { pic = hall },
    node { "stripes", pic = lights, run = { Anim = { clips = { Move = { scale = { 0, 1, .65, 1.25, .66, .85, 1.33, 1 }, alpha = { 0, 1, .65, 0, 1.33, 1 }, ease = "even" } } } } },
    node { "ObstanclePos", each(24, function(i)
      local y, scale = table.unpack(rows[(i - 1) // 4])
      return node { x = x_of((i - 1) % 4, scale), y = y, scale = scale }
    end) },
    node { "questionPanels", each(4, place) }, parts.sparks("particle", { kind = 4, y = 186 }),
    node { "anqiParent", each(6, function(i) return node { "row" .. 6 - i } end) },
    node { "player", x = x_of(0, 1), y = rows[1][1], node { pic = parts.figure("bear", "sky", 162), y = 66, anim = "breathe" },
      run = { Anim = { clips = { pao = { y = { 0, 0, .15, 36, .3, 0 }, ease = "thrown" }, beijizhong = { turn = { 0, 0, .2, 0, .5, 80 }, y = { 0, 0, .3, 60, .5, 20 } } } } } },
    node { "answerPanels", each(4, answer) },
    node { "obstacles", off = true, trap("cilun", gear, { loop = true, turn = { 0, 0, .8, 360 }, ease = "even" }),
      trap("quantou", glove, springs), trap("wang", cushion, springs), trap("shuizhu", jet, springs),
      trap("zuochui", mallet(150), swings(1)), trap("youchui", mallet(150), swings(-1)) },
    t.timed and parts.clock() or nil,
  }
end
