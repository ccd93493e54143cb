-- The parts that the games of GuidedGame.h share.
local parts = {}

-- parts.lesson{...}: a lesson whose voices can also be shown in the question's line, with sparkles and a teaching hand
function parts.lesson(t)
  t.fields, t.sounds = t.fields or {}, t.sounds or {}
  t.fields.lines = { ["PrimaryIntroduce" .. game_code()] = t.intro }
  for clip, text in pairs(t.voices or {}) do  -- shown without the readings; one without a name is never looked up
    if type(clip) == "string" then t.fields.lines[clip] = text:gsub("%b{}", "") end
  end
  t.sounds.T13CharacterEnter, t.sounds.T13CharacterQuit = "EffectJump", "EffectWhoosh"
  t[#t + 1] = node { "daduilizi_spine", off = true, run = { Particles = { kind = 0, count = 18 } } }
  t[#t + 1] = finger { "totualFinger", off = true }
  return lesson(t)
end

-- parts.clips{name = clip, ...}: as a node's `run`
function parts.clips(clips) return { Anim = { clips = clips } } end

-- parts.solid(w, h, shapes...): a picture of clay
function parts.solid(w, h, ...) return picture(w, h, group(clay { rim = 5, dark = .3, drop = 4 }, ...), { pad = 14 }) end

-- parts.backdrop(shapes): on 1600 x 720, and so far `beyond` its upper and lower edge, which a tablet shows
local beyond = 120
local whole = 720 + 2 * beyond
function parts.backdrop(shapes) return node { pic = picture(1600, whole, move(0, beyond, shapes)) } end

-- parts.room(wall, floor, y, more): a striped wall down to the height y, the floor below it, and more shapes on both
function parts.room(wall, floor, y, more)
  return parts.backdrop(room(wall, floor, 360 - y) .. (more or ""))
end

-- parts.hall(more): a museum's hall between two columns, with nothing on show that might be taken for a choice
function parts.hall(more)
  local function column(x)
    return rect(x, 60, 74, 510, 8, across("#FFFFFF", "#FFF6DF", "#E2CDB4")) .. times(3, function(i) return rect(x + i * 18 - 2, 96, 6, 440, 3, "#C9A98A", 'opacity=".35"') end)
      .. rect(x - 14, 72, 102, 22, 9, down("#FFE49A", "#E8B24A")) .. rect(x - 18, 540, 110, 36, 10, down("#FFFDF6", "#E6D2BA")) .. rect(x - 12, 532, 98, 10, 5, "#E8B24A")
  end
  local function arched(x)  -- a high window, its curtain drawn back
    local frame = ("M%g 420 V190 a84 84 0 0 1 168 0 V420z"):format(x - 84)
    return path(frame, "#FFFDF6", edge("#E8B24A", 18)) .. path(("M%g 408 V190 a72 72 0 0 1 144 0 V408z"):format(x - 72), down("#8FD0FF", "#E4F7FF"))
      .. oval(x - 20, 396, 50, 26, "#BFE6B8") .. oval(x + 30, 398, 40, 22, "#A5DBA4") .. clouds { { x + 18, 236, .36, .9 } }
      .. stroke(("M%g 118 V408 M%g 230 H%g M%g 320 H%g"):format(x, x - 72, x + 72, x - 72, x + 72), "#FFFDF6", 7) .. rect(x - 104, 412, 208, 20, 8, "#FFFDF6")
      .. place({ -1, 1 }, function(side) return path(("M%g 96 H%g Q%g 210 %g 300 Q%g 350 %g 452 H%gz"):format(x + side * 118, x + side * 20, x + side * 60,
        x + side * 84, x + side * 78, x + side * 74, x + side * 118), across("#E0517C", "#F47C9E", "#D0426E")) .. rect(x + side * 98 - 22, 300, 44, 12, 6, "#FFD873") end)
      .. rect(x - 128, 84, 256, 16, 8, "#E8B24A")
  end
  return parts.room("#D3BCF5", "#C08FDB", -206, arched(352) .. arched(1248) .. column(150) .. column(1376)
    .. rect(0, -beyond, 1600, 62 + beyond, 0, "#AE86E0")
    .. rect(0, 62, 1600, 10, 0, "#FFD873") .. (more or ""))
end

-- parts.counter(y, colour): a shop's counter from the height y down
function parts.counter(y, c)
  local h = y + 360 + beyond
  return node { y = y - h / 2, pic = picture(1600, h, rect(0, 0, 1600, h, 0, down(light(c, .25), c))
    .. rect(0, 0, 1600, 26, 0, down("#FFFFFF", "#F3E6D6")) .. rect(0, 26, 1600, 8, 0, deep(c, .3), 'opacity=".35"')) }
end

-- parts.awning(colour): the striped roof along the upper edge of a shop
function parts.awning(c)
  return times(16, function(i)
    return path(("M%d 0 h100 v70 a50 36 0 0 1 -100 0z"):format(i * 100 - 100), i % 2 == 0 and c or "#FFFFFF")
  end)
end

-- parts.speaker{"name", friend =, x =}: who steps in to explain the game
function parts.speaker(t)
  return piece(t, { off = true, y = -200, pic = friend(t.friend, 300, { mood = "happy", arms = "wave" }),
    run = parts.clips { shuohua01 = { seconds = .7, scaleY = .035, turn = 2, feet = true } } }, "friend")
end

-- parts.belt{"name", w =, h =, color =}: a conveyor that runs to its right, as long as the game lets it
function parts.belt(t)
  local w, h, pitch = t.w, t.h, 60
  local slats = picture(w - pitch, h, times(w // pitch - 1, function(i)
    return rect(i * pitch - 50, 14, 12, h - 28, 6, "#FFFFFF", 'opacity=".22"')
  end))
  local function running(from, to) return { ease = "even", parts = { slats = { x = { 0, from, .6, to } } } } end
  return piece(t, { run = parts.clips { chuansongdai = running(0, pitch), chuansongdai_dao = running(pitch, 0) },
    pic = picture(w, h, rect(0, 0, w, h, 18, "#FFC933") .. rect(0, 8, w, h - 16, 10, t.color or "#6F679E")),
    node { "slats", x = -pitch / 2, pic = slats } }, "color")
end

-- parts.arrow{"name", angle =}: points to the right, and nods that way
function parts.arrow(t)
  return piece(t, { off = true, node { anim = "float", angle = -90, node { angle = 90, anim = "pulse",
    pic = parts.solid(130, 100, path("M6 32 H68 V6 L124 50 L68 94 V68 H6z", "#FFE14A", edge("orange", 8))) } } })
end

-- Toys of our own, 120 x 120
local function puppet(behind, dress, hair, more)
  return parts.solid(120, 120, behind, stroke("M50 96 V114 M70 96 V114 M44 64 L24 80 M76 64 L96 80", "#FFCFA3", 11),
    path("M46 52 H74 L88 100 H32z", dress, edge(dress, 6)), circle(60, 30, 25, "#FFD9B3"),
    path("M34 30 A26 26 0 0 1 86 30 Q60 10 34 30z", hair), circle(51, 33, 3, "ink"), circle(69, 33, 3, "ink"),
    stroke("M54 42 q6 6 12 0", "coral", 3), more)
end
parts.doll = puppet(circle(30, 34, 13, "orange") .. circle(90, 34, 13, "orange"), "pink", "orange", circle(60, 76, 6, "white"))
parts.hero = puppet(path("M44 52 L8 108 H112 L76 52z", "leaf"), "grape", "#8A5A34", path(star_path(60, 76, 13), "sun"))

return parts
