-- The sky by day, in the evening and at night, with three lanes. The plane looks to the left, from where the shapes come.
local function sky(top, foot) return picture(1600, 720, high_sky(top, foot, light(foot, .5))) end
local skies = { sky("#4FB4FF", "#D6F1FF"), sky("#FFA98A", "#FFF0D0"), sky("#27357F", "#7F8FDD") }
local clouds = picture(1200, 720, art("cloud", 200, 190, 150, { alpha = .45 }) .. art("cloud", 640, 690, 220, { alpha = .45 })
  .. art("cloud", 980, 380, 130, { alpha = .35 }))

local function shape(outline, c)
  return picture(120, 120, path(outline, "white", edge("white", 20)) .. path(outline, c, edge(c, 8) .. " " .. clay { rim = 6 }), { pad = 12 })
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
local lane = picture(1600, 140, rect(0, 0, 1600, 140, 0, "white", 'opacity=".24"')
  .. stroke("M0 2 H1600 M0 138 H1600", "white", 3, 'stroke-dasharray="22 18" opacity=".8"'))
local bubble = picture(170, 150, group(drop(4, 4), oval(85, 72, 82, 70, "white"), path("M26 116 L6 156 L60 136z", "white")), { pad = 14 })
local function fanfare(x) return node { pic = "party-popper", size = 170, x = x, flip = x > 0, anim = "pulse" } end

return lesson {
  theme = "meadow", intro = "上下飞，一个一个收图形！", ask = "按箭头，飞去收亮圈里的图形！", friend = "blueberry", remote = { ["按箭头，飞去收亮圈里的图形！"] = "按上下键，飞去收亮圈里的图形！" },
  voices = { T9L5CllectPicture = "按箭头，飞去收亮圈里的图形！" }, fields = { moveObjs = shapes, bgTextures = skies },
  sounds = { T9L5aireCraftIn = "EffectWhoosh", T9L5airCraftIdel = "EffectEngine", T9L5aircraftMoving = "EffectCardFly",
    T9L5Shock = "EffectHit", EffectPKWin = "EffectPKWin" },
  node { "bgRawImage", pic = skies[1], fill = true, run = { Picture = { covers = true } } }, endless { "yun2", pic = clouds, speed = -60 },
  each(lanes, function(y) return node { pic = lane, y = y * zoomed - 104 } end),
  panel { "xingZhuangSmall", w = 560, h = 84, r = 42, x = 220, y = 190, off = true, anim = "pop",
    halo { size = 108, x = -220, y = 2 },
    node { w = 520, h = 84, run = { Mask = {} }, node { x = -220, y = 2, node { "objClip", each(13, function(i)
      return node { "slot" .. i, pic = shapes[1], size = 58, x = (i - 1) * 88 }
    end) } } } },
  node { y = -104, scale = zoomed,
    each(lanes, function(y, i)
      return node { x = -1040, y = y, node { "shape" .. i - 1, pic = shapes[i], x = -144,
        run = { Anim = { clips = { blink = { alpha = { 0, 0, .1, 1, .2, 0, .3, 1, .4, 0, .5, 1 } } } } } } }
    end),
    node { "airCraft", x = 1203, run = { Lanes = { places = { -224, 0, 224 }, secondsALane = .2 }, Anim = {} },
      mascot { "pilot", size = 130, x = 20, y = 56 }, node { pic = plane, x = 50 },
      node { "lose2", pic = "dizzy", size = 110, x = -50, y = 80, off = true, anim = "sway" },
      node { "dialogBox", pic = bubble, x = 190, y = 170, off = true, anim = "pop", node { "picture", pic = shapes[1], size = 90 } } } },
  node { "win2", y = -40, off = true, anim = "pop", fanfare(-330), fanfare(330) },
  steering { swipe = true, keys = { { "Up", at = "bottom right", x = -96, y = 216 }, { "Down", at = "bottom right", x = -96, y = 88 } } },
  wipe {},
}
