local fleet, puppet = include "fleet", include "puppets"
local lanes = { { "l", "Left", far = -279, near = -372, key = "back" }, { "m", "Middle", far = 0, near = 0, key = "check" }, { "r", "Right", far = 279, near = 372, key = "next" } }

-- A pitch is in the batting zone after 0.45 of its time, at the bat after 0.8, and past it at its end.
local flights = { idle = { alpha = { 0, 0 } } }
for _, from in ipairs(lanes) do
  for _, to in ipairs(lanes) do
    flights["fly" .. from[1] .. to[1]] = { ease = "even", marks = { { .54, to[2] }, { 1.19, "Check" } },
      x = { 0, from.far, .45, to.far + (to.near - to.far) * .47, .96, to.near, 1.2, to.near * 1.05 }, y = { 0, 110, .96, -180, 1.2, -290 },
      scale = { 0, .55, 1.2, 1.15 }, turn = { 0, 0, 1.2, 500 } }
    flights["sfly" .. from[1] .. to[1]] = { ease = "even", x = { 0, from.near, .66, to.far }, y = { 0, -180, .66, 110 }, scale = { 0, 1, .66, .55 }, turn = { 0, 0, .66, -400 } }
  end
end

-- Two stands with their crowd, behind the fence
local function stand(x)
  local tones, roll = { "#FFB3C6", "#FFE08A", "#B7E3A4", "#A9D4FF", "#D5BDFF" }, dice(x)
  return times(3, function(row)
    local y = 150 - row * 26
    return rect(x + row * 10, y, 460 - row * 20, 30, 6, row % 2 == 0 and "#C9C2F2" or "#DAD4F8")
      .. times(13, function(i) return circle(x + row * 10 + i * 32 - 10, y - 4 + roll() * 5, 11, tones[math.floor(roll() * 5) + 1]) end)
  end)
end

local field = picture(1600, 850, stand(170) .. stand(970) ..  rect(0, 190, 1600, 660, 0, down("#9BE07A", "#5FC25E")) .. rect(0, 150, 1600, 46, 0, "#4C8DF0") .. rect(0, 146, 1600, 9, 0, "sun")
  .. times(7, function(i) return rect(0, 196 + i * i * 12, 1600, 9 * i, 0, "#FFFFFF", 'opacity=".09"') end)
  .. times(40, function(i) return rect(i * 40 - 36, 154, 34, 38, 6, "#FFFFFF", 'opacity=".16"') end)
  .. bush(200, 230, 110) .. bush(1400, 230, 110) .. grass(330, 300, 34) .. grass(1270, 300, 34) .. blossoms { { 240, 330, 24 }, { 1350, 340, 24 } }
  .. times(3, function(i)
    local far, near = 800 + lanes[i].far * .96, 800 + lanes[i].near * 1.253
    return path(("M%g 236 H%g L%g 850 H%g z"):format(far - 88, far + 88, near + 192, near - 192), down("#F5D9A8", "#EDBE7E"), edge("#FFFFFF", 6))
  end))

local ball_picture = picture(70, 70, circle(35, 35, 32, ball("#FFFFFF", "#E6E0F7"), edge("ink", 4)) .. stroke("M17 11 Q33 35 17 59 M53 11 Q37 35 53 59", "coral", 4))

local function holding(figure, limbs)
  for _, limb in ipairs(figure) do limb[#limb + 1] = limbs[limb.name] end
  return figure
end
local function bat(size, way)
  return node { x = 22 * way, y = -size * .36, angle = 20 * way, pic = picture(26, size * .5, zoom(size / 200, path("M10 0 H16 L24 86 Q13 104 2 86z", "wood", edge("#A9713A", 3))), { pad = 4 }) }
end
local function swing(arm, way) return { [arm] = { 0, 0, .15, 150 * way, .3, 30 * way, .5, 0 } } end
local function running(way) return { turn = { 0, -12 * way, .3, 0 }, legL = { 0, 30, .15, -30, .3, 0 }, legR = { 0, -30, .15, 30, .3, 0 } } end
local horns = node { y = 76, pic = picture(70, 34, path("M0 34 L10 8 L22 30z M24 28 L35 0 L46 28z M48 30 L60 8 L70 34z", "#FFF3DC")) }
local alien = holding(puppet { "figure", kind = "goblin", size = 160, clips = { da1 = swing("armL", -1), da2 = swing("armR", 1), tiao = { up = { 0, 0, .15, .2, .3, 0 } } } },
  { armL = bat(140, -.4), armR = bat(140, .4), head = horns })
local rabbit = holding(puppet { "figure", kind = "rabbit", size = 150, y = 80, x = -46, clips = { zuo = running(-1), you = running(1), jida = { armL = { 0, 0, .15, -120, .3, 0 } },
  huanhu = { mood = "glad", loop = true, up = { 0, 0, .3, .16, .6, 0 }, armL = { 0, -130 }, armR = { 0, 130 } } } }, { armL = bat(150, -.4) })  -- on the side away from the buttons

local counted = { "3", "2", "1", "开始！" }
local countdown_clip = { parts = {} }
for i in ipairs(counted) do
  countdown_clip.parts["count" .. i] = { scale = { 0, 0, (i - 1) * .8 + .01, 0, (i - 1) * .8 + .2, 1, i * .8 - .1, 1, i * .8, 0 } }
end

local function plate(lane, i)
  return node { "anniu" .. i, x = lane.near, w = 240, h = 240, solid = true, run = { Touch = {} },
    node { y = -44, pic = picture(130, 100, group(clay { rim = 5, drop = 5 }, path("M4 4 H126 V60 L65 96 L4 60z", "sky", edge("sky", 8))) .. icon(lane.key, 65, 42, 56, "white"), { pad = 16 }) },
    node { "anniu", y = -44, run = fleet.moves { anniu = { parts = { ring = { scale = { 0, 1, .4, 18 }, alpha = { 0, 1, .4, 0 } } } } },
      node { "ring", size = 10, pic = picture(180, 180, circle(90, 90, 84, "none", edge("#FFFFFF", 10))), scale = 1 } } }
end

return lesson {
  theme = "meadow", banners = true, intro = "球飞到哪边，就按哪边的蓝按钮！",
    remote = { ["球飞到哪边，就按哪边的蓝按钮！"] = "球飞到哪边就按哪边，中间按确定键！" }, friend = "strawberry", voices = fleet.verdicts "T20L5",
  sounds = fleet.sounds("T28L5", { DuojiaoshouDazhongBangqiu = "Whoosh", JizhongBangqiu = "Hit", TimukuangYidong = "Whoosh", MimileJiao = "Jump", BQLD = "Drop",
    DuojiaoshouShibai = "Sob", MimileKaixin = "Giggle", DuojiaoshouKaixin = "Giggle" }, { T28l5Kaishi = "EffectCountdown" }),
  node { pic = field, y = -65 }, steering {},
  node { "duojiaoxingren_spine", x = 5, y = 158, alien }, node { "buttonRoot", y = -587, each(lanes, plate) },
  node { "mimile_spine", x = -67, y = -290, rabbit },
  node { "bangqiu_animator", pic = ball_picture, run = fleet.moves(flights, { T28L5Bangqiu = {} }) },
  each(lanes, function(lane, i) return node { ("hit%dObj"):format(i), pic = include "planets".burst, size = 150, x = lane.near, y = -280, off = true } end),
  node { "huidacuowu_texiao", off = true, run = { Particles = { kind = 5, count = 16 } } },
  node { "startingText", off = true, run = fleet.moves { ["321go"] = countdown_clip }, each(counted, function(text, i)
    return label { "count" .. i, text = text, style = "title", font = 130, edge = { 10, "ink" } }
  end) },
}
