-- satellites {title =, art =}: a rocket in three lanes of passing stars, for the lesson and its challenge
local planets = include "units25-30/planets"
local lanes = { -252, -74, 104 }  -- below the clock

local roll = dice(27)
local sky = picture(1280, 720, planets.clouds(lanes)
  .. planets.spiral(420, 580, 60, "#8FD8FF") .. planets.spiral(900, 230, 74, "#FFB0E0") .. planets.spiral(170, 410, 46, "#FFE0A0")
  .. times(12, function(i) return rect(i * 293 % 1150, 150 + i * 97 % 540, 60 + i * 31 % 50, 3, 1.5, "#FFFFFF", 'opacity=".35"') end) .. times(46, function(i)
    local x, y = 20 + roll() * 1240, roll() * 720
    return i % 6 == 0 and path(star_path(x, y, 10, .4, 4), "#FFF3B0") or circle(x, y, 1.5 + roll() * 2, "#FFFFFF", 'opacity=".7"')
  end) .. planets.belts(lanes))

local hull = picture(190, 120, group(clay { rim = 7, drop = 4 },
  path("M20 6 Q60 6 80 36 H36z M20 114 Q60 114 80 84 H36z", "coral", edge("coral", 6)), rect(12, 42, 26, 36, 8, "stone"),
  path("M30 34 Q120 6 186 60 Q120 114 30 86z", down("#FFFFFF", "#DCD4F4")), path("M148 37 Q170 46 186 60 Q170 74 148 83z", "coral"))
  .. circle(104, 60, 25, "sky") .. circle(104, 60, 20, "#DFF4FF"), { pad = 14 })
local flame = picture(80, 44, path("M80 4 Q30 0 0 22 Q30 44 80 40z", "orange") .. path("M80 12 Q50 10 32 22 Q50 34 80 32z", "#FFE766"))

local function probe(c)
  local function wing(y)
    return rect(38, y, 54, 42, 7, "sky") .. stroke(("M65 %d v42 M38 %d h54"):format(y, y + 21), "#DFF4FF", 3)
  end
  return picture(130, 140, group(clay { rim = 5, drop = 3 }, rect(60, 30, 10, 80, 4, "stone"), wing(0), wing(98),
    rect(30, 48, 84, 44, 16, c), path("M10 46 Q46 70 10 94z", "#FFFFFF"), circle(6, 70, 6, "coral"), circle(86, 70, 9, "#FFFFFF")),
    { pad = 10 })
end
local function satellite(c)
  return node { "satellite", size = 130, run = { Body = { extent = { 90, 96 } } }, node { "1", pic = probe(c) },
    node { "spine", pic = planets.burst, size = 170, off = true, anim = "pop" } }
end

-- Where a wave leaves room: a golden gate that flies in with it
local gate = picture(250, 160, rect(4, 4, 242, 152, 60, "#FFFFFF", 'fill-opacity=".25" ' .. edge("#FFE766", 8))
  .. times(3, function(i) return stroke(("M%d 50 l30 30 l-30 30"):format(205 - i * 50), "#FFFFFF", 13) end), { pad = 6 })

return function(t)
  local code = game_code()
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, friend = "blueberry",
    intro = "上下划，别撞到卫星！",
    remote = { ["上下划，别撞到卫星！"] = "按上下键，别撞到卫星！" },
    voices = { T20L5FailLevel = "再试一次！", T20L5PassLevel = "闯关成功！" },
    sounds = { [code .. "HuojianFei"] = "EffectWhoosh", [code .. "HuojianZuoyouYi"] = "EffectCardFly",
      [code .. "Guoguan"] = "EffectFinishLevel" },
    planets.roads(lanes), endless { "bg", pic = sky }, steering { swipe = true },
    node { "gate", off = true, node { "light", pic = gate } }, node { "lights" },
    node { "weixingTemplates", off = true, each({ "sun", "pink", "leaf" }, satellite) },
    node { "satellites" },
    node { "feichuan", x = -900, y = lanes[2], run = { Lanes = { places = lanes }, Body = { extent = { 140, 60 } }, Anim = {} },
      node { "flame", pic = flame, x = -112, anim = "pulse" }, node { pic = hull },
      node { pic = friend("orange", 46, { ground = false }), x = 9, y = 1 } },
    node { "huidaCuowu_texiao", off = true, run = { Particles = { kind = 5, count = 24 } } },
    countdown { "clock", minutes = false },
  }
end
