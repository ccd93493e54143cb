-- spacelanes {title =, art =, banners =}: three lanes that run into the depth of space, where clocks and rocks come from
local puppet = include "puppets"

local roll = dice(33)
local function lane(from, to, tone, strength)  -- where it leaves the screen
  return path(("M800 480 L%g 960 H%g z"):format(800 + from, 800 + to), down({ tone, 0, .05 }, { tone, 1, strength }))
end
local depth = picture(1600, 960, rect(0, 0, 1600, 960, 0, glow({ "#B88CF0", 0 }, { "#5B3FA8", .3 }, { "#27246C", 1 }))
  .. oval(330, 330, 480, 260, glow({ "#FF8FD0", 0, .3 }, { "#FF8FD0", 1, 0 }))
    .. oval(1300, 360, 480, 260, glow({ "#5FD0FF", 0, .28 }, { "#5FD0FF", 1, 0 }))
  .. times(120, function() return circle(roll() * 1600, roll() * 960, 1 + roll() * 2.2, "white", 'opacity=".7"') end)
  .. planet(270, 380, 90, "#E79A78", { bands = true, ring = true }) .. planet(1370, 420, 110, "#5C8CF0", { bands = true, haze = "#7FD8FF" })
  .. lane(-960, -306, "#7FE3F4", .6) .. lane(-306, 306, "#FFB3E0", .6) .. lane(306, 960, "#7FE3F4", .6)
  .. table.concat(each({ -960, -306, 306, 960 }, function(x) return path(("M800 480 L%g 960 h16z"):format(792 + x), "white", 'opacity=".8"') end))
  .. circle(800, 480, 70, glow({ "white", 0, .8 }, { "white", 1, 0 })))

local streak = picture(90, 4, rect(0, 0, 90, 4, 2, across({ "white", 0, 0 }, { "white", 1, .8 })))
local function speed_line(i)
  local lasts = .7 + i % 4 * .13
  return node { angle = i * 36 + 12, node { pic = streak, run = { Puppet = { clips = { daiji = { ease = "even", x = { 0, 140, lasts, 760 }, scaleX = { 0, .3, lasts, 2 } } } } } } }
end

local hull = picture(210, 130, group(clay { rim = 6 }, path("M4 104 L70 50 H140 L206 104 L200 116 H10z", "coral", edge("coral", 6)),
  rect(56, 52, 98, 66, 28, down("#FFFFFF", "#DCD4F4"))) .. times(2, function(i)
    return circle(38 + i * 45, 104, 17, "ink") .. circle(38 + i * 45, 104, 12, glow("white", "#FFE766", "orange"))
  end), { pad = 6 })
local dome = picture(84, 70, path("M2 68 Q2 2 42 2 Q82 2 82 68z", "#BFF0FF", 'opacity=".45" ' .. edge("white", 3)))

local function rock(c)
  return picture(180, 180, path(curve { 92, 8, 150, 24, 174, 86, 154, 150, 88, 174, 28, 152, 8, 92, 32, 30 }, ball(light(c, .5), deep(c, .12)), clay { rim = 9 })
    .. place({ { 62, 66, 22 }, { 124, 98, 17 }, { 76, 128, 13 }, { 118, 48, 9 } }, function(p)
      return circle(p[1], p[2], p[3], deep(c, .3), 'opacity=".6"') .. circle(p[1] + 2, p[2] + 3, p[3] * .8, deep(c, .16), 'opacity=".8"')
    end), { pad = 8 })
end

-- The first four are drawn large and grow less, the others small and grow more.
local function obstacle(pic, i)
  local size = i <= 4 and 290 or 180
  return node { ("ABCDEFGH"):sub(i, i) .. "_spine", pic = pic, size = size,
    run = { Body = { form = 1, extent = { size * .62, size * .62 } }, Anim = { clips = { po = { scale = { 0, 1, .4, 1.3 }, alpha = { 0, 1, .4, 0 }, turn = { 0, 0, .4, 40 } } } } } }
end

return function(t)
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = t.banners, friend = "blueberry",
    intro = "开着飞船，躲开飞来的东西！", ask = "左右滑动，躲开飞来的东西！",
    voices = { PrimaryIntroduceT33L1_1 = "左右滑动，躲开飞来的东西！", PrimaryIntroduceT33L1_3 = "按左右方向键，躲开飞来的东西！" },
    sounds = { T33L1BGM = "EffectOrbit", T33L1FlyBGM = "EffectEngine", T33L1FlyLeftRight = "EffectCardFly", T33L1TimeTipsT33L1 = "EffectCountdownEnd",
      T33L1StoneBroke = "EffectBurst", T33L1ClockBroke = "EffectCrash" },
    node { pic = depth }, node { "suduxian_texiao", off = true, each(10, speed_line) }, steering { swipe = true },
    node { "zhangAiPrefabList", off = true, each({ "alarm-clock", "mantelpiece-clock", "stopwatch", "timer-clock",
      rock "#C9A48C", rock "#9A9CC4", rock "#E89A7A", "hourglass-done" }, obstacle) },
    node { "zhangAiParent" },
    node { "feiChuan", y = -500, run = { FeiChuan = {}, Body = { form = 1, extent = { 92, 92 } } },
      node { "pilot", puppet { kind = "bear", size = 90, y = 18 } }, node { pic = dome, y = 42 }, node { pic = hull },
      node { "BaoZa", pic = include "burst" (240), off = true, run = { Anim = { clips = { baozha = { scale = { 0, .2, .25, 1 }, alpha = { 0, 1, .7, 1, 1, 0 } } } } } } },
    pill { "RemainTime", text = "35 s", art = "alarm-clock", w = 180, h = 56, font = 32, at = "top right", x = -116, y = -136 },
  }
end
