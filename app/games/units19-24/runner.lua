-- runner {title =, art =, jump =, ...}: a rabbit's way through three lands, for the lesson and its challenge
local stage = include "units19-24/stagecraft"
local ground = -170

local function land(name, sky, hill, top, soil, tree)
  local far = picture(1280, 260, path("M-2 110 Q160 0 320 96 T640 90 T960 100 T1282 110 V260 H-2z", light(hill, .45))
    .. path("M-2 140 Q160 50 320 140 T640 140 T960 140 T1282 140 V260 H-2z", down(light(hill, .15), hill))
    .. art(tree, 170, 76, 130, { alpha = .85 }) .. art(tree, 820, 80, 110, { alpha = .85 }) .. art(tree, 700, 96, 70, { alpha = .6 })
      .. art(tree, 340, 104, 64, { alpha = .6 }) .. bush(500, 160, 90, deep(hill, .06)) .. bush(1090, 158, 100, deep(hill, .06)), { pad = 2 })
  local near = picture(1280, 320, rect(-2, 0, 1284, 320, 0, down(soil, { soil, .5 }, deep(soil, .16))) .. rect(-2, 0, 1284, 30, 0, top)
    .. times(16, function(i) return circle(i * 80 - 40, 28, 20, top) .. oval(i * 80 - 40, 80 + i * 53 % 100, 12, 6, deep(soil, .12)) end)
    .. place({ { 110, 268, 58 }, { 420, 292, 84 }, { 690, 262, 50 }, { 1010, 290, 76 } }, function(p) return rock(p[1], p[2], p[3], mix(soil, "#B9B2D6", .5)) end)  -- a tablet's share
    .. times(9, function(i) return oval(i * 142 - 60, 226 + i * 37 % 70, 16, 7, deep(soil, .2)) end),
    { pad = 2 })
  return node { name, w = 1602, h = 960, off = name ~= "land1" or nil, run = { Mask = {} },
    node { pic = picture(1602, 960, rect(-2, 0, 1606, 960, 0, down(sky, { sky, .12 }, light(sky, .85))) .. shine(1190, 310, 260, "#FFF9D8", .9)
      .. clouds({ { 250, 350, 1, .8 }, { 520, 420, .5, .6 }, { 1060, 370, .6, .7 }, { 1400, 420, 1, .8 } }, light(sky, .75))) },
    endless { "far", pic = far, y = ground + 126 }, endless { "near", pic = near, y = ground - 154 } }
end

local rock = picture(96, 80, path("M2 80 L10 32 L36 4 L72 12 L92 48 L94 80z", "#6E6690", edge("#6E6690", 6) .. " " .. clay { rim = 6, drop = 3 })
  .. stroke("M36 22 L48 42 L40 62 M48 42 L70 46", "#4E4670", 4), { pad = 12 })
local disc = picture(78, 78, circle(39, 39, 37, "paper", drop(4, 5, .2)), { pad = 8 })
local function comb(y)
  return group(clay { rim = 5, drop = 3 }, times(4, function(i)
    local w = ({ 56, 86, 100, 72 })[i]
    return rect(55 - w / 2, y + 25 * i, w, 30, 15, i % 2 == 0 and "#F5A623" or "sun")
  end)) .. circle(55, y + 92, 11, "#7A4A2C")
end
local hive = picture(110, 590, stroke("M55 0 V490", "#4E9A45", 8)  -- so long that it hangs from a tablet's upper edge
  .. times(7, function(i) return oval(55 + (i % 2 * 2 - 1) * 15, i * 66 - 12, 15, 8, "leaf") end)
  .. comb(460), { pad = 10 })
-- Beside each key, clear of the hand that shows how to press it, stands what it is for.
local function meant(x, pic) return node { x = x, pic = disc, node { pic = pic, scale = .52 } } end
local bubble = picture(104, 104, circle(52, 52, 50, "#FFFFFF", 'fill-opacity=".6" ' .. edge("sky", 4)) .. art("key", 52, 52, 74), { pad = 4 })
local flag = picture(150, 250, group(clay { rim = 4, drop = 3 }, rect(4, 0, 12, 250, 6, "wood"), path("M16 8 L146 56 L16 108z", "#F5402F"))
  .. path(star_path(58, 57, 22), "sun"), { pad = 10 })
local fur = "#FFFFFF"
local rabbit = picture(130, 150, group(clay { rim = 5, dark = .3, drop = 3 }, circle(16, 112, 14, fur), oval(40, 141, 22, 9, fur),
  oval(84, 141, 18, 8, fur), oval(58, 112, 38, 31, "pink"), turn(-34, 70, 56, oval(66, 28, 11, 30, fur)),
  turn(-10, 84, 52, oval(84, 24, 11, 30, fur)), oval(86, 70, 35, 30, fur), oval(88, 110, 14, 8, fur))
  .. turn(-10, 84, 52, oval(84, 24, 5, 19, "#FFB3D1")) .. oval(98, 64, 5, 7, "ink") .. circle(119, 73, 5, "coral")
  .. oval(88, 81, 8, 5, "#FFB3D1"), { pad = 14 })
local function key_place(i, t)
  t.x, t.size = (i - 2) * 54, 48
  return node(t)
end
local words = "跳过石头，按住躲蜂窝，拿三把钥匙！"

return function(t)
  local jump = t.jump or 1.8  -- seconds
  return lesson {
    theme = "meadow", title = t.title, art = t.art, banners = true, friend = "strawberry", intro = words,
    voices = { T20L1321go = "三，二，一，开始！", "还差钥匙哦！" },
    sounds = { T20L1Jump = "EffectJump", T20L1Down = "EffectDrop", T20L1Shuaidao = "EffectHit", T20L1GetKey = "EffectAwardCoin",
      T20L1Success = "EffectFinishLevel", T20L1Lose = "EffectPKLose", T20L1SwitchScene = "EffectWhoosh" },
    fields = { jumpTime = jump, pad = ref "MobileInputView", progress = ref "way/filled" },
    node { "Backgrounds", land("land1", "#8FD8FF", "#C4EEA0", "#7FD068", "#D9A66B", "deciduous-tree"),
      land("land2", "#FFD0A0", "#FBE0A8", "#F0C070", "#D9955A", "cactus"),
      land("land3", "#7FA6F5", "#EEF4FF", "#FFFFFF", "#A9B8E6", "evergreen-tree") },
    node { "Borns", off = true,
      node { "rock", node { pic = rock, y = 38 }, node { "hitBox", w = 56, h = 60, y = 30 } },
      node { "hive", node { pic = hive, y = 375 }, node { pic = "honeybee", size = 40, x = 60, y = 180, anim = "float" },
        node { "hitBox", w = 60, h = 470, y = 320 } },
      node { "qipao", node { pic = bubble, anim = "pulse" }, node { "hitBox", size = 90 } },
      node { "hongqi", node { pic = flag, x = 66, y = 120 }, node { "hitBox", w = 60, h = 600, y = 300 } } },
    node { "Barriers", y = ground },
    node { y = ground, stage.actor { "Mimile", x = -380, off = true, clips = { tiao = { turn = { 0, 14, jump / 2, 0, jump - .1, -12, jump, 0 } },
      shibai = { turn = { 0, 0, .4, 70 }, y = { 0, 0, .2, 50, .4, 22 } } },
      node { "body", node { pic = rabbit, y = 72 } } } },
    stage.flash { "sparkle", pic = "sparkles" },
    panel { w = 190, h = 64, r = 32, at = "top left", x = 121, y = -156,
      each(3, function(i) return key_place(i, { pic = picture(48, 48, art("key", 24, 24, 48, { flat = "#D9CFF5" })) }) end),
      node { "UI", run = { TopUI = {} }, each(3, function(i) return key_place(i, { pic = "key", off = true, anim = "pop" }) end) } },
    progress { "way", w = 560, h = 24, y = -300, node { pic = flag, w = 39, h = 65, x = 300, y = 20 } },
    steering { keys = { { "Up", at = "bottom right", x = -100, y = 88, w = 130, h = 120, color = "orange", meant(-146, rock) },
      { "Down", x = 100, y = 88, w = 130, h = 120, color = "sky",
        meant(146, picture(110, 130, comb(-20), { pad = 4 })) } } },
    stage.count_in { "Go321", y = 60 }, kids_of(t),
  }
end
