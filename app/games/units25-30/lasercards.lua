-- lasercards {title =, art =}: cards above a ship on which enemies close in, for the lesson and its challenge
local fleet, laser = include "units25-30/fleet", include "laser"

local back = picture(116, 136, rect(0, 0, 116, 136, 20, down("#4FB8FF", "#3A62D8"), edge("#CFF3FF", 4)) .. circle(58, 68, 36, "none", edge("#CFF3FF", 3))
  .. path("M64 40 L42 72 H56 L51 96 L75 62 H60z", "sun"), { pad = 4 })
local face = picture(116, 136, rect(0, 0, 116, 136, 20, "paper", edge("sun", 5)), { pad = 4 })
local function memory_card(figure)
  return node { "memoryCard", w = 116, h = 136, off = true, run = fleet.moves { xiaoshi = { scale = { 0, 1, .3, 1, 1, .25 } } },
    node { "beimian", pic = back }, node { "face", pic = face, off = true, node { "picture", pic = figure, size = 88 } }, focus(116, 136, 20) }
end
local function field(wave)
  local columns = wave + 2
  return node { "field" .. wave, each(columns * 2, function(i)
    return node { tostring(i - 1), x = ((i - 1) % columns - (columns - 1) / 2) * 140, y = 162 - (i - 1) // columns * 160 }
  end) }
end
local function bar(wave)
  local cells = wave + 2
  return panel { "bar" .. wave, w = cells * 62 + 20, h = 48, r = 20, color = "#4A3A9C", off = true, each(cells, function(i)
    return node { x = (i - (cells + 1) / 2) * 62, y = 2, pic = picture(54, 26, rect(0, 0, 54, 26, 9, "#2B2266")),
      node { "lit", off = true, anim = "pop", pic = picture(54, 26, rect(0, 0, 54, 26, 9, down("#FFF6B8", "sun"))) } }
  end) }
end

-- They come from both sides, below and beside the cards.
local function spawn_point(i)
  local angle, far = math.rad((i - 1) // 2 * 8.5 - 6), 800 + (i - 1) // 2 % 3 * 55
  return node { "point" .. i, x = (i % 2 * 2 - 1) * far * math.cos(angle), y = far * math.sin(angle) - 221 }
end
local function raider(c)
  return node { "raider", run = fleet.moves { baozha = fleet.vanish }, size = 88, pic = picture(76, 76, stroke("M14 30 Q4 14 12 6 M62 30 Q72 14 64 6", deep(c, .2), 6) .. circle(12, 6, 5, "sun") .. circle(64, 6, 5, "sun")
    .. group(clay { rim = 4 }, path("M38 14 Q72 14 72 46 Q74 60 66 74 L54 62 L38 74 L22 62 L10 74 Q2 60 4 46 Q4 14 38 14z", ball(light(c, .5), c)))
    .. times(2, function(i) return circle(i * 24 + 2, 40, 10, "#FFFFFF") .. circle(i * 20 + 8, 42, 5, "ink") .. stroke(i == 1 and "M16 26 L32 32" or "M60 26 L44 32", "ink", 4) end), { pad = 4 }) }
end

return function(t)
  local code = game_code()
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, friend = "blueberry", intro = "翻出一样的两张牌，给激光充电！", voices = fleet.verdicts(code),
    sounds = fleet.sounds(code, { PlaneEnter = "Lift", Shield = "Bell", CreateCardLaser = "Diu", CreateCard = "Pop", Alert = "Siren", Blast = "Crash", CheckCard = "CardTurn",
      CardFly = "CardFly", Laser = "Spray", EnemyBlast = "Burst" }),
    fleet.night "aurora", node { "enemy", off = true, each({ "coral", "orange", "pink" }, raider) }, fleet.blast "enemyBlast",
    node { "card", off = true, each({ "ringed-planet", "rocket", "star", "alien", "rainbow" }, memory_card) },
    node { "enemyParent", each(12, spawn_point) },
    node { "plane", y = -520, run = fleet.moves { daiji = fleet.hover, baozha = fleet.vanish }, node { pic = fleet.ship(120) },
      node { "shield", off = true, pic = picture(220, 220, circle(110, 110, 106, glow({ "#BFF0FF", .6, .05 }, { "#BFF0FF", 1, .6 }), edge("#E6FAFF", 4))) },
      node { "MagicSwordHitYellow", off = true, run = fleet.moves { spread = { scale = { 0, .2, 1, 4 }, alpha = { 0, 1, .7, 1, 1, 0 }, ease = "even" } },
        pic = picture(400, 400, circle(200, 200, 186, "none", edge("sun", 22)) .. circle(200, 200, 186, "none", edge("#FFFFFF", 8))) } },
    node { "energy", y = -326, each(3, bar) }, node { "lasers", each(10, function() return laser { color = "teal" } end) }, node { "cardParent", y = -24, scale = 1.1, each(3, field) },
    node { "effects", x = 0 }, piece({ run = fleet.moves { flash = { loop = true, alpha = { 0, 0, .2, 1, .4, 0 } } } }, fleet.alarm "redScreen"),
    ribbon { "timeOver", text = "时间到！", color = "sky", w = 560, h = 130, font = 72, off = true, anim = "pop" },
  }
end
