-- The ice castle's wall at the left, with places for embroidered balls; five lanes of snow lead up to it.
local lanes, pitch = 5, 92
local function lane(row) return 176 - row * pitch end

local function number(name, text, font, y)
  return label { name, text = text, style = "button", font = font, edge = { 5, "ink" }, y = y }
end
local function ball_picture(c)
  return picture(80, 80, stroke("M40 70 V84 M33 72 L28 84 M47 72 L52 84", "#FFB300", 4) .. circle(40, 39, 36, ball(light(c, .4), c, deep(c, .2)))
    .. stroke("M40 3 Q4 39 40 75 Q76 39 40 3 M4 39 H76", "#FFE98A", 3, 'opacity=".8"') .. circle(40, 39, 36, "none", edge("#FFD23F", 4)), { pad = 8 })
end
local tones = { "coral", "orange", "leaf", "sky", "grape", "pink", "teal" }
local gun_clips = { idle = { loop = true, seconds = 2.8, turn = 3 }, attack = { x = { 0, 0, .08, -12, .3, 0 } } }
local function shown_ball(level, t) return piece(t, { pic = ball_picture(tones[level + 1]), number("Text", tostring(1 << level), 38) }) end
local function gun(_, i)
  return shown_ball(i - 1, { "Gun" .. i, off = true, run = { GunT37L5 = { level = i - 1 }, Anim = { clips = gun_clips } } })
end

local function monster_picture(size, c, crown)
  return picture(size, size, zoom(size / 100, path("M26 24 L16 2 L40 14z M74 24 L84 2 L60 14z", "#FFE9B0", edge("#C9A050", 2))
    .. group(clay { rim = 4 }, oval(32, 92, 14, 7, deep(c, .2)), oval(68, 92, 14, 7, deep(c, .2)), path(star_path(50, 52, 44, .88, 12), c, edge(c, 6)))
    .. oval(45, 36, 27, 17, light(c, .75)) .. circle(35, 35, 4.5, "ink") .. circle(55, 35, 4.5, "ink") .. stroke("M28 25 l12 4 M62 25 l-12 4 M39 46 h12", "ink", 3)
    .. (crown and art("crown", 50, 10, 30) or "")), { pad = size * .08 })
end
-- The lane along which it comes is lit before it; a large one takes two.
local way = picture(300, pitch - 12, rect(0, 0, 300, pitch - 12, 30, across({ "#FFC933", 0, 0 }, { "#FFC933", 1, .6 })))
local monster_clips = { idle = { loop = true, seconds = 2.4, scaleY = .02, feet = true }, move = { turn = { 0, 0, .25, 8, .75, -8, 1, 0 } },
  hit = { x = { 0, 0, .08, 14, .3, 0 } } }
local function monster(name, kind, size, c, below)
  local drawn = kind == 0 and size or size * 1.05  -- each keeps to its lane
  return node { name, off = true, run = { EnemyT37L5 = { type = kind }, Body = { trigger = true, middle = { 0, -below }, extent = { size - 20, size - 20 } } },
    node { pic = way, x = -150 }, kind == 0 and node { pic = way, x = -150, y = -pitch },
    node { "Spine", y = -below, pic = monster_picture(drawn, c, kind == 0), run = { Anim = { clips = monster_clips } } },
    number("Hp", "1", drawn * .2 + 18, -below - drawn * .24) }
end

-- Ridges of snow part the lanes, and old footprints lead along them.
local roll = dice(375)
local function ridge(y)
  return path(curve({ 400, y - 4, 560, y - 9, 760, y - 4, 980, y - 10, 1200, y - 5, 1420, y - 9, 1620, y - 4 }, true)
    .. ("V%g H400z"):format(y + 9), down("#FFFFFF", "#BFDDF5"))
end
local function footprints(y)
  return times(9, function(i)
    local x = 560 + i * 112 + roll() * 50
    return oval(x, y - 11, 10, 6, "#B4D3F0") .. oval(x + 46, y + 13, 10, 6, "#B4D3F0")
  end)
end
-- Between the lanes stand young trees and lumps of ice, low enough to hide no monster.
local function hedge(y, row)
  return times(5, function(i)
    local x = 440 + i * 190 + row % 2 * 95 + roll() * 50
    return i % 3 == row % 3 and rock(x, y + 4, 46 + roll() * 16, "#B9D6F2") or pine(x, y + 4, 52 + roll() * 18, "#5FB096", true)
  end)
end
local function stones()  -- of the castle's wall
  return times(10, function(row)
    return times(4, function(i)
      local x = i * 78 - 96 - row % 2 * 39
      local w = math.min(72, 212 - x)
      return w > 12 and rect(x, row * 46 - 8, w, 40, 9, mix("#A9BEF2", "#8CA6E6", roll())) or ""
    end)
  end)
end
local function pennant(x, c)
  return stroke(("M%d 30 V-34"):format(x), "#8A5A34", 6) .. path(("M%d -34 q24 -10 44 4 q-20 2 -44 22z"):format(x + 3), c, edge(c, 3))
end
local field = picture(1600, 620, times(lanes, function(i)
    local y = 40 + (i - 1) * pitch
    return rect(400, y, 1220, pitch, 0, i % 2 == 0 and down("#B9D9F7", "#D3E8FB") or down("#DCEEFE", "#F1F8FF")) .. faint(.55, footprints(y + pitch / 2))
  end) .. times(lanes + 1, function(i) return ridge(40 + (i - 1) * pitch) .. (i <= lanes and hedge(40 + (i - 1) * pitch, i) or "") end)
  .. stroke("M426 48 V496", "coral", 6, 'stroke-dasharray="14 16"') .. pennant(330, "coral")
  .. group(clay { rim = 6, drop = 6 }, rect(-20, 30, 432, 480, 16, "#8099DB"), times(lanes, function(i) return rect(396, i * pitch - 26, 22, 40, 6, "#9DB8F0") end))
  .. stones() .. path("M-20 40 V24 Q40 10 100 24 T220 22 T330 24 T412 26 Q420 40 404 42 Q360 36 330 50 Q290 36 240 44 Q200 60 160 42 Q100 36 60 52 Q20 40 -20 46z", "#FFFFFF")
  .. group(clay { rim = 5, drop = 4 }, rect(244, 502, 136, 96, 26, "#C98A52"))
  .. place({ { 1230, 606, 86 }, { 1296, 612, 110 }, { 1370, 606, 80 }, { 1450, 616, 120 }, { 960, 610, 64 } }, function(p) return pine(p[1], p[2], p[3], "#5FB096", true) end)
  .. rock(1110, 604, 70, "#DCEBFA"), { pad = 40 })
local socket = picture(90, 88, rect(1, 1, 88, 86, 20, "#6F8BD6") .. rect(4, 7, 82, 78, 17, "#E4ECFF"))
local function battery(name, row, x, y)
  return node { name, x = x, y = y, pic = socket, button = true, focus(78, 76, 16), run = { BatteryT37L5 = { row = row } } }
end
local function puff(name, kind, count, y) return node { name, off = true, node { y = y, run = { Particles = { kind = kind, count = count } } } } end

-- What the guide tells is acted out meanwhile: a ball is put onto the wall, and one flies along its lane.
local carried = shown_ball(0, { x = -488, y = -287, anim = "float", node { pic = "backhand-index-pointing-up", size = 70, x = 22, y = -46 },
  run = { Anim = { clips = { float = { loop = true, x = { 0, 0, .4, 0, 1.4, 48, 2.2, 48 }, y = { 0, 0, .4, 0, 1.4, lane(1) + 287, 2.2, lane(1) + 287 } } } } } })
local shot = node { x = -380, y = lane(1), anim = "float", pic = picture(48, 48, circle(24, 24, 22, "coral", edge("#FFD23F", 4))),
  run = { Anim = { clips = { float = { loop = true, x = { 0, 0, 1.2, 560, 1.6, 560 }, alpha = { 0, 1, 1.2, 1, 1.25, 0, 1.6, 0 } } } } } }

return include "layers" (lesson {
  theme = "snow", intro = "摆好绣球，守住城门！", ask = "雪怪从哪排来，就把球挪到哪排！",
  voices = { "把城墙上的球，挪到雪怪那排！", "挪一个球，打中飘来的球！", T602L5Guide1 = "打中的绣球，会来到这里！", T602L5Guide2 = "把绣球放到城墙上防守！", T602L5Guide3 = "它会打同一行的雪怪！",
    T602L5Guide4 = "一样的绣球，合起来更厉害！" },
  sounds = { T37L5Take = "EffectMove1", T37L5Shoot = "EffectDiu", T37L5Hit = "EffectHit", T602L4GameStart = "EffectDrum" },
  node { pic = field, y = -48 },
  node { "EnemyCreatePos", y = 0, each(lanes, function(i) return node { x = 660, y = lane(i - 1) } end) },
  node { "BatteryPosGroup", y = 0, each(2 * lanes, function(i)
    return battery("Pos" .. i, (i - 1) % lanes, i <= lanes and -440 or -536, lane((i - 1) % lanes))
  end), battery("WaitPos", -1, -488, -287) },
  mascot { friend = "orange", size = 116, x = -350, y = -298, arms = "point" },
  node { "EnemyGoGroup", y = 0 }, node { "GunGoGroup", y = 0 }, node { "BulletGoGroup", y = 0 },
  node { "CheckImg", off = true, pic = picture(92, 92, rect(0, 0, 92, 92, 22, "none", edge("#1E9E48", 9)), { pad = 6 }) },
  node { "Prefabs", node { "GunPrefab", y = 0, each(tones, gun) },
    node { "Bullet", off = true, size = 44, run = { BulletT37L5 = {}, Body = { trigger = true } },
      node { "BulletMove", x = -50, pic = picture(100, 36, rect(0, 0, 100, 36, 18, across({ "#FFC933", 0, 0 }, { "#FF8F3A", 1, .9 }))) },
      node { pic = picture(48, 48, circle(24, 24, 22, "coral", edge("#FFD23F", 4))) }, number("Text", "1", 28) },
    monster("Boss", 0, 172, "#8A5CF0", pitch / 2), monster("Enemy1", 1, 84, "#4C8DF0", 0),
    node { "EnemyBullet", off = true, size = 70, run = { BulletEnemy = { type = 2 }, Body = { trigger = true } },
      node { pic = ball_picture("sun"), scale = .8, anim = "float" }, number("Text", "1", 32) } },
  node { "EffectGroup", puff("EnemyDie", 5, 8, 0), puff("BossDie", 0, 24, -46), puff("BulletHit", 4, 6, 0) },
  node { "GuideGos", off = true, shown_ball(0, { x = -440, y = lane(1) }), carried, shot, node { x = 240, y = lane(1), pic = monster_picture(102, "#4C8DF0") },
    node { x = -110, y = lane(1), pic = picture(560, 40, stroke("M6 20 H520", "coral", 8, 'stroke-dasharray="18 18"') .. icon("next", 536, 20, 48, "coral", 9)), alpha = .5 },
    shown_ball(1, { x = -230, y = lane(3) }), label { text = "+", style = "number", x = -160, y = lane(3) }, shown_ball(1, { x = -90, y = lane(3) }),
    label { text = "=", style = "number", x = -16, y = lane(3) }, shown_ball(2, { x = 60, y = lane(3) }) },
  node { "GuideArea", node { "Guide1", x = -488, y = -287, w = 150, h = 110 }, node { "Guide2", x = -488, y = -62, w = 210, h = 580 },
    node { "Guide3", x = -100, y = lane(1), w = 800, h = 100 },
    node { "Guide4", x = 60, y = lane(3), size = 100, node { x = -76, size = 56 }, node { x = -220, w = 240, h = 100 } } },
  ribbon { "StartImg", text = "雪怪来啦！", w = 400, h = 100, font = 56, x = 80, off = true },
})
