-- Galleries between blocks of rock, seen from above: a door below, a door above, and soldiers on the crossings.
local puppet, treasure = include "puppets", include "treasure"
local width, bottom, top = 700, -236, 132  -- of the outer crossings

local floor = picture(830, 490, rect(0, 6, 830, 484, 40, "#5A4499", drop(8, 8, .3)) .. rect(0, 0, 830, 482, 40, "#7A64BC")
  .. rect(16, 16, 798, 450, 28, down("#FFEFD0", "#F7DCAE")), { pad = 22 })
local gems = { "teal", "sun", "pink" }
local function level(size, i)
  local dx, dy = width / (size[1] - 1), (top - bottom) / (size[2] - 1)
  local streets = times(size[1], function(x) return stroke(("M%g 0 V%g"):format((x - 1) * dx, top - bottom), "#E6BE86", 5) end)
    .. times(size[2], function(y)
      return stroke(("M0 %g H%g"):format((y - 1) * dy, width), "#E6BE86", 5) .. times(size[1], function(x) return circle((x - 1) * dx, (y - 1) * dy, 10, "#D69A5E") end)
    end)
  local block = picture(dx - 58, dy - 40, rect(0, 0, dx - 58, dy - 40, 13, "#B4A6DE", clay { rim = 5, drop = 2 }), { pad = 8 })
  local middle = (top + bottom) / 2
  return node { "level" .. i, off = i > 1, each((size[1] - 1) * (size[2] - 1), function(k)
    return node { "block", pic = block, x = -width / 2 + ((k - 1) % (size[1] - 1) + .5) * dx, y = top - ((k - 1) // (size[1] - 1) + .5) * dy,
      k % 7 == 3 and node { pic = treasure.pic(k % 2 == 0 and "crystal" or "ore", gems[k % 3 + 1], 30), x = dx * .12 } or nil,
      k == 1 and node { pic = picture(width, top - bottom, streets, { pad = 12 }), x = width / 2 - dx / 2, y = middle - top + dy / 2 } or nil }
  end) }
end

local function door(name, clip, tone, y, way)
  local leaf = picture(64, 70, path("M0 70 V30 Q0 0 32 0 Q64 0 64 30 V70z", down(light(tone, .3), tone)) .. icon("up", 32, 40, 44, "white"))
  return node { name, y = y, pic = picture(88, 84, path("M0 84 V40 Q0 0 44 0 Q88 0 88 40 V84z", deep(tone, .35)) .. path("M12 84 V44 Q12 14 44 14 Q76 14 76 44 V84z", "#FFF3B0")),
    node { "leaf", pic = leaf, y = -7 }, node { "passing", y = -6, puppet { kind = "bear", size = 72 } },
    run = { Puppet = { clips = { daiji = { parts = { passing = { alpha = { 0, 0 } } } },
      [clip] = { parts = { leaf = { scaleX = { 0, 1, .3, .1, .8, .1, 1, 1 }, x = { 0, 0, .3, -30, .8, -30, 1, 0 } },
        passing = { alpha = way > 0 and { 0, 0, .3, 1, .99, 1, 1, 0 } or { 0, 1, .7, 1, 1, 0 }, y = way > 0 and { 0, 0, .3, 0, 1, 80 } or { 0, -50, .7, 0 } } } } } } } }
end

local sides = { B_ = { alpha = { 0, 0 } }, C_ = { x = { 0, 6 } }, Z_ = { x = { 0, 0 } } }  -- from behind, the side, the front
local walks = {}
for side, face in pairs(sides) do
  walks[side .. "daiji"] = { face = face, seconds = 2.4, scaleY = .02, feet = true }
  walks[side .. "zou"] = { face = face, seconds = .5, turn = 4, legL = 24, legR = -24, armL = -20, armR = -20 }
end
-- Left and right are the bear's own: round it point arrows in the colours of the buttons, and turn with it.
local tones = { "orange", "sky", "#C264E8" }
local heading = picture(136, 136, circle(68, 68, 42, "white", 'opacity=".5"') .. times(3, function(i)
  return turn(i * 90 - 180, 68, 68, path("M68 2 L90 28 H46z", tones[i], edge("white", 5)))
end), { pad = 4 })

local signs = { "M70 78 V52 Q70 36 54 36 H26 M42 20 L24 36 L42 52", "M50 80 V20 M32 38 L50 18 L68 38", "M30 78 V52 Q30 36 46 36 H74 M58 20 L76 36 L58 52" }
local presses = { Anim = { clips = { suofang = { scale = { 0, 1, .3, 1.12, .6, 1 } }, dianji = { scale = { 0, 1, .1, .9, .25, 1 } } } } }
local function direction(given, i)
  return button { given[1], w = 250, h = 124, r = 36, color = tones[i], y = 312 - i * 186, run = presses,
    node { pic = picture(100, 100, stroke(signs[i], "white", 13)), x = -76, y = 6, scale = .85 },
    label { text = given[2], style = "button", font = 32, y = 6, edge = { 4, deep(tones[i], .5) } },
    node { "hui", off = true, pic = picture(250, 124, rect(0, 0, 250, 124, 36, "#C9C4DC", 'opacity=".7"')) },
    node { x = 80, y = 6, pic = picture(72, 72, circle(36, 36, 36, "white")), label { "Text", text = "0", style = "number", font = 50 } } }
end

return lesson {
  theme = "night", intro = "点右边的箭头，带小熊走到门口！", friend = "pear",
  remote = { ["点右边的箭头，带小熊走到门口！"] = "选右边的箭头，带小熊走到门口！" },
  fields = { jixiebing = ref "enemyParent", buttons = ref "btnRoot" },
  sounds = { T31L5Walk = "EffectSteps", T31L5Click = "EffectPop", T31L5EnemyAttack = "EffectDiu", T31L5Hit = "EffectHit",
    T31L5PassLevel = "EffectFinishLevel", T31L5Failed = "EffectDrop", T31L5FailLevel = "EffectSob" },
  treasure.cave(),
  node { "levelRoot", x = -1240, node { pic = floor, y = (top + bottom) / 2 }, node { "levels", each({ { 6, 5 }, { 6, 6 }, { 7, 6 } }, level) },
    door("men_chuchang", "chuchang", "leaf", 198, -1), door("men_ruchang", "ruchang", "wood", -316, 1),
    node { "enemyParent", each(3, function() return node { "jixiebing", off = true, pic = picture(84, 84, circle(42, 42, 40, "coral", 'opacity=".45"')),
      puppet { kind = "guard", size = 98, y = 12 } } end) },
    node { "walker", size = 90, off = true, node { "heading", pic = heading, size = 156 }, puppet { "xiaoxing", kind = "bear", size = 98, y = 4, clips = walks } } },
  node { "btnRoot", x = 940, each({ { "btnLeft", "左转" }, { "btnStraight", "直走" }, { "btnRight", "右转" } }, direction) },
  node { "caidai", off = true, run = { Particles = { kind = 1, count = 80 } } },
}
