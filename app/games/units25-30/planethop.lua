-- planethop {title =, art =, star = "StarCtrl"}: a ship that jumps from planet to planet, for the lesson and its challenge
local fleet, planets = include "units25-30/fleet", include "units25-30/planets"

local roll = dice(30)
local twinkle = picture(20, 20, path(star_path(10, 10, 10, .35, 4), "#FFF3B0"))
local mist = picture(1600, 960, place({ { 420, 330, 400, "#FF8FD0" }, { 1130, 300, 420, "#5FD0FF" }, { 760, 690, 460, "#B08CFF" } }, function(p)
  return oval(p[1], p[2], p[3], 200, glow({ p[4], 0, .34 }, { p[4], 1, 0 })) end))
local pull = picture(330, 330, circle(165, 165, 160, "none", 'stroke="#FFF" stroke-width="4" stroke-dasharray="4 18" stroke-linecap="round" opacity=".55"'))
-- Where the ship would fly, while a tap lets it go
local aim = picture(40, 230, times(6, function(i) return circle(20, 250 - i * 40, 10 - i, "#FFF3B0", ('opacity="%g"'):format(1 - i * .12)) end))
local hole = fleet.whirl(250, "#12052E", "#B04CE8")

return function(t)
  local intro = "飞船对准下一颗星球，就点一下！"
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, friend = "blueberry", intro = intro,
    remote = { [intro] = "飞船对准下一颗星球，就按确定键！" },
    voices = fleet.verdicts("T30L1", { PrimaryIntroduceT30L1 = intro }),
    sounds = fleet.sounds("T30L1", { SpaceShipJump = "Whoosh", SpaceShipLanding = "Drop", BlackHole = "Orbit", EatStar = "Bell", RobotSound = "Giggle", Transition = "Whoosh" }),
    fleet.night "rose", node { pic = mist },
    node { "bg", each(36, function() return node { pic = twinkle, x = roll() * 1400 - 700, y = roll() * 1400 - 700, scale = .6 + roll() * .7 } end) },
    node { "planets", off = true, each(6, function(i)
      return node { "planet", node { pic = pull }, node { "goal", pic = "triangular-flag", size = 96, y = 136, x = 26, off = true }, node { pic = planets.planet(i, 226) } }
    end) },
    node { "blackHole", off = true, node { "whirl", pic = hole, anim = "spin" } },
    -- Each lies on a good way past its black hole: above and upwards, above and downwards, and the same below.
    node { "stars", off = true, each({ 10, -140, 140, -10 }, function(y)
      return node { "starPlace", off = true, node { "glow", pic = "glowing-star", size = 70, y = y, anim = "pulse", run = { [t.star] = {} } } }
    end) },
    node { "starEffect", off = true, run = fleet.moves({ baozha = { alpha = { 0, 1, 1, 0 } } }, { Particles = { kind = 0, count = 14 } }) },
    node { "space", scale = .85, y = -50, node { "level", x = 0 },
      node { "spaceShip", off = true, run = fleet.moves { shanshuo = fleet.blink }, node { "aim", pic = aim, y = 196, off = true },
        node { "pilot", pic = friend("blueberry", 90, { mood = "happy", arms = "up", ground = false }), x = 74, y = -4, off = true, anim = "pop" }, node { pic = fleet.ship(116), y = 12 } } },
    pill { "progress", id = "landings", text = "0 / 19", art = "ringed-planet", w = 200, h = 56, font = 32, at = "top left", x = 126, y = -152 },
    node { "effects", x = 0 }, steering {}, node { "touchPanel", fill = true, run = { TestClick = { atOnce = true } } }, node { "front", run = { ScreenWipe = {} } },
  }
end
