-- The robot's power disc. Slots 1 and 8, 2 and 7 ... mirror each other across the line.
local axis = 157.45
local function battery(c, sign)
  return picture(230, 190, group(clay { rim = 9, drop = 5 }, rect(200, 70, 28, 50, 10, "stone"), rect(4, 34, 204, 122, 30, c))
    .. circle(106, 93, 48, "#FFFFFF") .. art(sign, 106, 93, 72), { pad = 14 })
end
local textures = { battery("coral", "red-heart"), battery("sky", "droplet"), battery("sun", "star"), battery("leaf", "four-leaf-clover") }

local hollow = picture(230, 140, rect(0, 0, 230, 140, 34, "#2B2A72", edge("#8FB4EA", 5)), { pad = 4 })
local ring = picture(250, 160, rect(0, 0, 250, 160, 42, "#FFF6B8", 'fill-opacity=".35" ' .. edge("#FFE14A", 14)), { pad = 10 })
local function socket(i)
  local angle = axis - 22.5 + 45 * i
  return node { "dianchi" .. i, angle = angle, x = 196 * math.cos(math.rad(angle)), y = 196 * math.sin(math.rad(angle)),
    node { "spine", scale = .6, pic = hollow, node { "guangbiao", pic = ring, off = true, anim = "pulse" },
      node { "battery", pic = textures[1], off = true, anim = "pop" } } }
end

local rim = picture(600, 600, path(star_path(300, 300, 298, .95, 28), "#8FB4EA", edge("#8FB4EA", 4)))
local disc = picture(560, 560, circle(280, 280, 278, ball("#6A62B0", "#43358C")) .. circle(280, 280, 84, "#8FB4EA")
  .. art("high-voltage", 280, 280, 110))
local line = picture(580, 26, rect(0, 0, 580, 26, 13, "#7DF5E8", 'opacity=".5"') .. rect(4, 8, 572, 10, 5, "#FFFFFF"))

return lesson {
  theme = "factory", intro = "两边要一模一样，空格里放哪个？", friend = "plum", fields = { textures = textures },
  sounds = { T25L4YuanxingZhuandong = "EffectLift", T25L4DianchiTanchu = "EffectPop", T25L4WupingFei = "EffectCardFly",
    T25L4CuowuDoudong = "EffectHit", T25L4ZhengqueLizi = "EffectGift" },
  node { "rivloJiqiren", x = -490, y = -160, pic = include "robots".whole("grape"), scale = .85, anim = "breathe" },
  node { "bg", x = 0, y = -54, pic = rim },
  node { "dianchi", x = 0, y = -54, pic = disc, each(8, socket), node { "zhixian", angle = axis, pic = line, off = true, anim = "fade" } },
  node { "ban", x = 920, panel { w = 190, h = 540, y = -16, color = "cloud" }, each(4, function(i)
    return node { "ban_dianchi" .. i, pic = textures[i], y = 310 - i * 129, scale = .5, focus(230, 150, 40) }
  end) },
  node { "huidazhengqueTexiao", off = true, run = { Particles = { kind = 4, count = 50 } } },
}
