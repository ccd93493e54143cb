-- turret {title =, art =}: the ship in its ring, the energy bar and the key of the wave, for the lesson and its challenge
local planets = include "units25-30/planets"
local ray = picture(16, 50, rect(0, 0, 16, 50, 8, "#7DF5E8") .. rect(5, 5, 6, 40, 3, "#FFFFFF"))
local ring = picture(260, 260, circle(130, 130, 124, "#FFFFFF", 'fill-opacity=".2" ' .. edge("#FFFFFF", 8)))
local home = picture(240, 240, planet(120, 120, 74, "#5CC9A8", { craters = { { -.5, .35, .2 }, { .45, -.4, .24 }, { .5, .45, .16 }, { -.35, -.55, .14 } }, haze = "#9BF0D8" }))
-- Rocks and two little moons circle the planet.
local roll = dice(27)
local orbit = picture(960, 700, circle(480, 350, 236, "none", 'stroke="#9BF0D8" stroke-width="3" stroke-dasharray="3 16" stroke-linecap="round" opacity=".5"')
  .. times(84, function(i)
    local at, far, r = i * math.pi / 42, 318 + roll() * 26, 3 + roll() * roll() * 10
    return oval(480 + far * math.cos(at), 350 + far * math.sin(at), r, r * .8, ball("#A99AE8", "#5A48A6"))
  end) .. planet(322, 174, 17, "#F2A87C", { craters = { { -.3, -.2, .24 }, { .3, .35, .2 } } }) .. planet(676, 480, 13, "#8FB8FF"))
local wave = picture(400, 400, circle(200, 200, 200, glow({ "#7DF5E8", .6, 0 }, { "#FFFFFF", .92, .9 }, { "#7DF5E8", 1, 0 })))
local charged = picture(176, 176, circle(88, 88, 80, "none", edge("#FFE14A", 13)))
local cell = picture(18, 26, rect(0, 0, 18, 26, 5, "orange"))
local hollows = picture(216, 26, times(10, function(i) return rect(i * 22 - 22, 0, 18, 26, 5, "line") end))

return function(t)
  local code = game_code()
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true,
    voices = { "能量满啦，按星星键发射！", T20L5FailLevel = planets.verdicts.T20L5FailLevel,
      T20L5PassLevel = planets.verdicts.T20L5PassLevel },
    intro = "点飞碟，把它们打下来！",
    remote = { ["点飞碟，把它们打下来！"] = "按左右方向键，对准飞碟！",
      ["能量满啦，按星星键发射！"] = "能量满啦，按确定键发射！" },
    sounds = { [code .. "JiguangLianxu"] = "EffectRotor", [code .. "Baozha"] = "EffectBurst", [code .. "Jingbao"] = "EffectBell",
      [code .. "Tanchu"] = "EffectSpray" },
    planets.night "giant", node { "sky", fill = true, solid = true },
    node { "templates", off = true, node { "jiguang", pic = ray }, node { "spark", pic = "high-voltage", size = 54 },
      node { "enemysTemplate", each({ "pink", "orange", "teal" }, function(c)
        return node { "diji", node { "hull", pic = planets.saucer(c, 96) }, node { "baozha", pic = planets.burst, size = 110, off = true } }
      end) } },
    node { pic = orbit }, node { pic = home }, node { "neiquan", pic = ring, tint = "teal" }, node { "lasers", x = 0 },
    node { "feichuan", pic = planets.ship(110), node { "shibai", pic = planets.burst, size = 170, off = true, anim = "pop" } },
    node { "strengthEffect", pic = wave, off = true,
      run = { Anim = { clips = { wave = { scale = { 0, .3, .8, 3 }, alpha = { 0, 1, .5, 1, .8, 0 }, ease = "even" } } } } },
    node { "red", fill = true, alpha = 0, pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, glow({ "#FF5D6E", .3, 0 }, { "#FF5D6E", 1, 1 })), { detail = .2 }) },
    halo { "ready", size = 190, at = "bottom right", x = -110, y = 110, off = true },
    steering { keys = { "Attack" } }, planets.stick {},
    node { "charged", at = "bottom right", x = -110, y = 110, pic = charged, run = { Picture = { fill = 5, filled = 0 } } },  -- as a clock fills
    label { "frontText", text = "能量波", style = "button", font = 28, edge = { 4, "ink" }, at = "bottom right", x = -110, y = 50 },
    panel { "power", w = 250, h = 60, r = 24, at = "top right", x = -150, y = -152, node { pic = hollows },
      row { "powerItems", gap = 4, each(10, function() return node { pic = cell, off = true } end) },
      node { "charge", pic = "high-voltage", size = 62, x = -128 },
      node { "changeTitle", pic = "high-voltage", size = 92, x = -128, off = true, anim = "pulse" } },
    countdown { "RemainTimeText", minutes = false, at = "top left", x = 96, y = -152 },
    node { "enemyRoot", x = 0 },  -- before the keys and panels, so that nothing comes unseen
    node { "black", fill = true, alpha = 0, pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, "#1E1450")) },
  }
end
