-- The bear and the boss face each other; between them hangs the board of lamps from which the bear draws his strength.
local puppet = include "puppets"

local function icon_of(c, angles)
  return picture(84, 84, circle(42, 42, 40, ball(light(c, .3), c, deep(c, .2)), edge("white", 3)) .. table.concat(each(angles, function(angle)
    return turn(angle, 42, 42, stroke("M16 42 H68", "#FFF06A", 8) .. path("M5 42 l14 -10 v20z M79 42 l-14 -10 v20z", "#FFF06A"))
  end)))
end
local icons = { icon_of("#F0566F", { 0 }), icon_of("#2B8FE0", { 60, -60 }), icon_of("grape", { 0, 60, -60 }), icon_of("#2BA84A", { 60 }),
  icon_of("#F07A1E", { -60 }) }
local function disc(name, shapes, off) return node { name, pic = picture(88, 88, shapes, { pad = 4 }), off = off } end
local cell = node { "cellTemplate", size = 88, off = true,
  disc("ball", circle(44, 44, 44, glow({ "#FFF6B8", .7 }, { "#FFE14A", 1, .3 })) .. circle(44, 44, 37, ball("#FFFFFF", "#FFE766", "#FFB81C"))),
  disc("cover", circle(44, 44, 44, "#4A3A9C") .. circle(44, 44, 37, ball("#7D70BE", "#5C4FA3", "#352873"))),
  disc("tips", circle(44, 44, 37, "#FFF6B8", 'fill-opacity=".55" stroke="#FFF" stroke-width="4" stroke-dasharray="8 8"'), true),
  disc("select", circle(44, 44, 43, "none", edge("white", 5)), true), node { "tu", pic = icons[1], size = 78, off = true },
  node { "huise", pic = "locked", size = 40, x = 26, y = -26, off = true }, focus(76, 76, 38) }
local beam = picture(560, 26, times(2, function(i)
  return rect(i * 322 - 322, 0, 238, 26, 0, i == 1 and across({ "#FFF06A", 0, 0 }, { "#FFF06A", 1, .8 }) or across({ "#FFF06A", 0, .8 }, { "#FFF06A", 1, 0 }))
end))
local hollow = picture(96, 96, circle(48, 48, 47, down("#B9AEDD", "#EAE4FB")))
local board_pic = picture(520, 450, rect(90, -24, 14, 40, 4, "stone") .. rect(416, -24, 14, 40, 4, "stone")
  .. group(clay { rim = 8, drop = 8 }, rect(0, 0, 520, 450, 44, "#CFC8EA")) .. rect(12, 12, 496, 424, 34, "#33256B"), { pad = 24 })

local function bar(name, x, c, face)
  return panel { name, w = 350, h = 48, r = 24, x = x, y = 600, node { pic = face, size = 56, x = x < 0 and 146 or -146 },
    node { "segments", x = x < 0 and -22 or 22, y = 2, each(20, function(i)
      return node { pic = picture(12, 26, rect(0, 0, 12, 26, 4, c)), x = (i - 10.5) * 14 }
    end) } }
end

local function blows(way, lands, count, hits)  -- he crosses the field, and strikes after so many seconds
  local clips, far = {}, 760 * way
  for step = 1, count do
    clips["gongji" .. step] = { x = { 0, 0, lands - .7, -30 * way, lands, far, lands + .2, far, lands + .8, 0 },
      y = { 0, 0, lands - .7, 0, lands - .35, 90 * (step - 1), lands, 0 }, turn = step == 3 and { 0, 0, lands - .7, 0, lands, -360 } or nil,
      [way > 0 and "armR" or "armL"] = { 0, 0, lands - .3, 150 * way, lands, 70 * way, lands + .8, 0 } }
  end
  for step = 1, hits do
    clips["beigongji" .. step] = step == 3 and { mood = "sorry", turn = { 0, 0, .5, 85 * way }, up = { 0, 0, .2, .12, .5, -.24 } }
      or { mood = "sorry", x = { 0, 0, .1, -30 * step * way, 1, 0 }, turn = { 0, 0, .1, 16 * way, 1, 0 } }
  end
  return clips
end

return lesson {
  theme = "night", intro = "把光球拖上去，让灯全亮！",
    remote = { ["把光球拖上去，让灯全亮！"] = "把光球放上去，让灯全亮！" },
  sounds = { T36L4SmallTexEnter = "EffectCardFly", T36L4BigTexEnter = "EffectWhoosh", T36L4BigTexOut = "EffectWhoosh",
    T36L4Drag = "EffectDrag", T36L4Overlap = "EffectError2", T36L4LightUp = "EffectBell", T36L4BackTiBan = "EffectDrop",
    T36L4QZAttack1 = "EffectSteps", T36L4QZAttack2 = "EffectJump", T36L4QZAttack3 = "EffectLift", T36L4BossAttack1 = "EffectDrum",
    T36L4BossAttack2 = "EffectHorn", T36L4XiaoXingBeAttacked = "EffectHit" },
  fields = { xiaoxingHealthArr = ref "xiaoxingshengming/segments", bossHealthArr = ref "bossshengming/segments" },
  node { "qzRoot", puppet { "xiaoxing_spine", kind = "bear", size = 240, x = -460, y = -170, clips = blows(1, 1.5, 3, 2) } },
  node { "bossRoot", puppet { "Boss_spine", kind = "guard", size = 330, x = 460, y = -125, faces = -1, clips = blows(-1, 1.2, 2, 3) } },
  node { "bars", y = -116, bar("xiaoxingshengming", -450, "leaf", "bear"), bar("bossshengming", 450, "coral", "guard") },
  node { "levelPrefab", off = true, run = { T36L4Level = { icons = icons } }, node { pic = board_pic, y = 15 },
    panel { w = 520, h = 120, y = -285 }, cell,
    node { "pieceTemplate", pic = hollow, off = true, node { "tu", pic = icons[1] }, focus(88, 88, 44) },
    node { "ques", y = 15 }, node { "answer", y = -283 } },
  node { "levelParent" }, 
  -- In the hand a piece shines in the ways in which it will light the lamps.
  node { "ghost", pic = icons[1], off = true, each({ { "across", 0 }, { "falling", -60 }, { "rising", 60 } }, function(way)
    return node { way[1], pic = beam, angle = way[2] }
  end) },
}
