-- What the games of units 28 to 30 share: ships, explosions, a portal, and the names of their sounds
local fleet = {}
local planets = include "units25-30/planets"
fleet.night, fleet.specks, fleet.saucer, fleet.ship, fleet.burst = planets.night, planets.specks, planets.saucer, planets.ship, planets.burst

-- fleet.sounds("T30L1", { EatStar = "Bell" }): the clip T30L1EatStar is EffectBell
function fleet.sounds(code, effects, others)
  local sounds = others or {}
  for event, effect in pairs(effects) do sounds[code .. event] = "Effect" .. effect end
  return sounds
end

function fleet.verdicts(code, others)
  local voices = others or {}
  voices[code .. "PassLevel"], voices[code .. "FailLevel"] = "闯关成功！", "再试一次！"
  return voices
end

function fleet.moves(clips, more)
  local run = more or {}
  run.Anim = { clips = clips }
  return run
end

-- A clip in which only one of these parts is seen
function fleet.showing(one, parts, clip)
  local out = { parts = {} }
  for key, value in pairs(clip or {}) do out[key] = value end
  for _, part in ipairs(parts) do out.parts[part] = { alpha = { 0, part == one and 1 or 0 } } end
  return out
end

fleet.vanish = { scale = { 0, 1, .15, 1.25, .5, 0 } }
fleet.blink = { alpha = { 0, 0, .15, 1, .3, .3, .45, 1, .6, .3, .75, 1, 1, 1 } }
fleet.hover = { loop = true, seconds = 2, y = 4 }

function fleet.blast(name, size)
  return node { name, off = true, node { "flash", pic = planets.burst, size = size or 170 },
    run = fleet.moves({ baozha = { parts = { flash = { scale = { 0, .3, .2, 1, .6, 1.2 }, alpha = { 0, 1, .35, 1, .7, 0 } } } } },
      { Particles = { kind = 0, count = 10 } }) }
end

function fleet.whirl(size, inner, outer)
  local m = size / 2
  return picture(size, size, circle(m, m, m, glow({ inner, 0, 1 }, { outer, .6, .9 }, { outer, 1, 0 })) .. times(4, function(i)
    return turn(i * 90, m, m, stroke(("M%g %g q%g %g %g %g"):format(m + m * .12, m, m * .3, -m * .45, -m * .3, -m * .72), "#FFFFFF", size / 30, 'opacity=".7"'))
  end))
end

function fleet.portal(t)
  return piece(t, { pic = fleet.whirl(t.size or 170, "#FFFFFF", "#35D6E8"),
    run = fleet.moves { chuansongdian = { loop = true, turn = { 0, 0, 3, 360 }, ease = "even" } } })
end

-- A ship that points to the right, with its "flame"
function fleet.runner(t)
  local size, clips = t.size, t.clips or {}
  local function burning(clip, keys)
    clip.parts = { flame = { scale = keys } }
    return clip
  end
  clips.daiji = burning({ loop = true }, { 0, .8, .2, 1.1, .4, .8 })
  clips.dianhuo = burning({}, { 0, 0, .2, 1.7, .5, 1 })
  local flame = picture(size * .5, size * .3, zoom(size / 160, path("M80 4 Q30 0 0 24 Q30 48 80 44z", "orange"), path("M80 13 Q50 11 32 24 Q50 37 80 35z", "#FFE766")))
  return piece(t, { run = fleet.moves(clips, t.also), node { "flame", pic = flame, x = -size * .48 },
    node { "hull", pic = planets.ship(size), angle = -90 } }, "clips also")
end

function fleet.bolt(w, h, c)
  return picture(w, h, rect(0, 0, w, h, h / 2, c) .. rect(h * .3, h * .3, w - h * .6, h * .4, h * .2, "#FFFFFF"))
end

-- The red edge of an alarm. It leaves the middle clear, and so is quick to draw.
function fleet.alarm(name)
  local band = picture(160, 720, rect(0, 0, 160, 720, 0, across({ "#FF2A3C", 0, .85 }, { "#FF2A3C", 1, 0 })))
  return node { name, off = true, fill = true, node { pic = band, at = "left", x = 80 }, node { pic = band, at = "right", x = -80, flip = true } }
end

return fleet
