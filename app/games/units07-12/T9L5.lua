-- The sky by day, in the evening and at night, with three lanes. The plane looks to the left, from where the shapes come.
-- Snowy peaks look out of a sea of clouds.
local function peak(x, w, h, c)
  return move(x, 720, path(("M%g 0 L%g -%g Q0 -%g %g -%g L%g 0z"):format(-w / 2, -w * .06, h * .94, h * 1.06, w * .06, h * .94, w / 2),
    across(light(c, .25), c, deep(c, .1)))
    .. path(("M%g -%g L%g -%g Q0 -%g %g -%g L%g -%g l-%g -%g l-%g %g l-%g -%gz"):format(-w * .19, h * .64, -w * .06, h * .94, h * 1.06, w * .06,
      h * .94, w * .19, h * .64, w * .1, h * .07, w * .09, h * .11, w * .09, h * .1), "#FFFFFF", 'opacity=".9"'))
end
local function sea(y, r, c, strength)
  local roll = dice(y)
  return faint(strength, rect(0, y + r * .5, 1600, 300, 0, c), times(18, function(i) return circle(i * 96 - 90, y + r * .6 + roll() * r * .4, r * (.8 + roll() * .5), c) end))
end
-- Others are on their way, too.
local function hot_air(x, y, size, c)
  return move(x, y, zoom(size / 100, stroke("M-14 22 L-8 46 M14 22 L8 46", "#A8743F", 2.5), rect(-10, 44, 20, 14, 4, "wood"),
    group(clay { rim = 5 }, path("M0 -50 Q40 -50 40 -12 Q38 10 14 26 H-14 Q-38 10 -40 -12 Q-40 -50 0 -50z", c),
      path("M0 -50 Q16 -40 16 -12 Q14 12 6 26 H-6 Q-14 12 -16 -12 Q-16 -40 0 -50z", "#FFFFFF"))))
end
local travellers = hot_air(640, 190, 96, "coral") .. hot_air(262, 214, 66, "grape")
local function sky(top, foot, mountains, ...)
  local white = light(foot, .6)
  return picture(1600, 720, high_sky(top, foot, white) .. table.concat { ... } .. travellers .. peak(250, 330, 420, mountains) .. peak(1390, 380, 470, mountains)
    .. peak(90, 300, 320, deep(mountains, .08)) .. peak(1540, 300, 300, deep(mountains, .08)) .. peak(1180, 260, 220, light(mountains, .25))
    .. peak(470, 260, 230, light(mountains, .25)) .. sea(610, 60, white, .75) .. sea(670, 56, white, .9))
end
local skies = {
  sky("#4FB4FF", "#D6F1FF", "#B4D6F4", shine(440, 190, 150, "#FFF3B0"), circle(440, 190, 50, ball("#FFFBE0", "#FFD94F"))),
  sky("#FF9A86", "#FFEBC4", "#E3B3CC", shine(440, 200, 190, "#FFF0B0"), circle(440, 200, 62, ball("#FFF6D0", "#FFC25A"))),
  sky("#222E78", "#7F8FDD", "#5468BE", star_dust(70, 21, "#FFF6D0", 1600, 420), planet(440, 190, 48, "#FFE7A0", { haze = "#FFF3C8",
    craters = { { -.3, -.1, .2 }, { .25, .35, .17 }, { .2, -.45, .12 } } })),
}
local drifting = picture(1200, 420, clouds { { 200, 170, .75, .7 }, { 660, 330, .5, .6 }, { 1000, 230, .6, .6 } })

local function shape(outline, c)
  return picture(140, 140, zoom(7 / 6, path(outline, "white", edge("white", 20)) .. path(outline, c, edge(c, 8) .. " " .. clay { rim = 6 })), { pad = 14 })
end
local shapes = {
  shape("M60 10 a50 50 0 1 0 .1 0z", "coral"), shape("M16 16 H104 V104 H16z", "#2F7FE0"), shape("M60 10 L112 104 H8z", "leaf"),
  shape(star_path(60, 64, 56, .5), "sun"), shape("M60 4 L102 60 L60 116 L18 60z", "grape"),
  shape("M60 108 C-30 46 24 -14 60 32 C96 -14 150 46 60 108z", "pink"),
}
local lanes, zoomed = { 224, 0, -224 }, .72

local plane = picture(280, 140, group(clay { rim = 6, drop = 4 }, path("M206 56 L244 4 H274 L266 70z", "sun", edge("sun", 6)),
  path("M26 46 Q60 34 150 42 L268 58 Q276 74 262 82 L150 116 Q50 124 26 100z", "coral"), path("M80 78 H160 L190 130 H140z", "sun", edge("sun", 8)),
  oval(16, 72, 9, 56, "white"), circle(16, 73, 14, "sky")), { pad = 12 })
-- A lane is a road of cloud, soft on both sides.
local function puffs(strength, y, rx, ry, seed)
  local roll = dice(seed)
  return faint(strength, times(46, function(i) return oval(i * 36 - 30, y, rx, ry + roll() * 11, "#FFFFFF") end))
end
local lane = picture(1600, 76, puffs(.5, 36, 30, 22, 5) .. puffs(.75, 48, 30, 13, 12))
local bubble = picture(170, 150, group(drop(4, 4), oval(85, 72, 82, 70, "white"), path("M26 116 L6 156 L60 136z", "white")), { pad = 14 })
local function fanfare(x) return node { pic = "party-popper", size = 170, x = x, flip = x > 0, anim = "pulse" } end

return lesson {
  theme = "meadow", intro = "上下飞，一个一个收图形！", ask = "按箭头，飞去收亮圈里的图形！", friend = "blueberry", remote = { ["按箭头，飞去收亮圈里的图形！"] = "按上下键，飞去收亮圈里的图形！" },
  voices = { T9L5CllectPicture = "按箭头，飞去收亮圈里的图形！" }, fields = { moveObjs = shapes, bgTextures = skies },
  sounds = { T9L5aireCraftIn = "EffectWhoosh", T9L5airCraftIdel = "EffectEngine", T9L5aircraftMoving = "EffectCardFly",
    T9L5Shock = "EffectHit", EffectPKWin = "EffectPKWin" },
  node { "bgRawImage", pic = skies[1], fill = true, run = { Picture = { covers = true } } }, endless { "yun2", pic = drifting, speed = -60, y = 120 },
  each(lanes, function(y) return node { pic = lane, y = y * zoomed - 173 } end),
  panel { "xingZhuangSmall", w = 560, h = 80, r = 40, x = 220, y = 208, off = true, anim = "pop",
    halo { size = 96, x = -220, y = 2 },
    node { w = 520, h = 84, run = { Mask = {} }, node { x = -220, y = 2, node { "objClip", each(13, function(i)
      return node { "slot" .. i, pic = shapes[1], size = 58, x = (i - 1) * 88 }
    end) } } } },
  node { y = -114, scale = zoomed,
    each(lanes, function(y, i)
      return node { x = -1040, y = y, node { "shape" .. i - 1, pic = shapes[i], x = -144,
        run = { Anim = { clips = { blink = { alpha = { 0, 0, .1, 1, .2, 0, .3, 1, .4, 0, .5, 1 } } } } } } }
    end),
    node { "airCraft", x = 1203, run = { Lanes = { places = { -224, 0, 224 }, secondsALane = .2 }, Anim = {} },
      mascot { "pilot", size = 150, x = 16, y = 66 }, node { pic = plane, x = 50, scale = 1.15 },
      node { "lose2", pic = "dizzy", size = 84, x = -64, y = 150, off = true, anim = "sway" },
      node { "dialogBox", pic = bubble, x = 190, y = 170, off = true, anim = "pop", node { "picture", pic = shapes[1], size = 90 } } } },
  node { "win2", y = -40, off = true, anim = "pop", fanfare(-330), fanfare(330) },
  steering { swipe = true, keys = { { "Up", at = "bottom right", x = -96, y = 216 }, { "Down", at = "bottom right", x = -96, y = 88 } } },
  wipe {},
}
