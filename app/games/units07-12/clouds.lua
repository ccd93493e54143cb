-- clouds {title =, art =}: a plane in three lanes, a radar with the numbers of the thunderclouds, for lesson and challenge
local lanes = { -240, 0, 240 }
local skies = { { "#4FB4FF", "#BFE8FF" }, { "#FF9E8A", "#FFE0B0" }, { "#6A62C8", "#B9A8F0" } }
-- An island that floats at the side; x, y: the middle of its lawn
local function island(x, y, w)
  return move(x, y, zoom(w / 260, group(clay { rim = 6, dark = .25 }, path("M-126 4 Q-96 70 -44 78 Q-10 130 24 84 Q92 72 126 4z", "#C9A2E0")),
    group(clay { rim = 5, dark = .2 }, oval(0, 0, 130, 30, "#8FDB72")), tree(-78, 4, 96, "#5DB955"), bush(82, 8, 62), blossoms { { -26, 2, 18 }, { 30, 8, 18 } }))
end
local function sky(tones, i)
  return node { tostring(i), off = true, pic = picture(1600, 960, move(0, 120, high_sky(tones[1], tones[2], light(tones[2], .5)) .. island(1300, 456, 250) .. island(292, 494, 140))
    .. times(3, function(k) return rect(800 + lanes[k] - 110, 0, 220, 960, 0, "#FFFFFF", 'opacity=".16"') end)) }
end
local function puff(x, y, k) return oval(x - 16 * k, y + 5 * k, 15 * k, 9 * k, "#FFFFFF") .. circle(x, y, 14 * k, "#FFFFFF") .. oval(x + 17 * k, y + 5 * k, 16 * k, 9 * k, "#FFFFFF") end
local lines = picture(320, 720, group('opacity=".75"', times(6, function(i)  -- of small clouds, between the lanes
  return puff(40, i * 120 - 66, i % 2 == 0 and .9 or .65) .. puff(280, i * 120 - 26, i % 2 == 0 and .65 or .9)
end)))

local puffs = { "M40 104 Q0 102 6 70 Q10 46 38 48 Q46 8 90 8 Q130 6 142 44 Q176 44 178 76 Q178 104 144 104z",
  "M34 102 Q0 96 8 66 Q4 34 42 34 Q58 0 92 10 Q128 0 142 34 Q182 36 176 68 Q182 100 146 102 Q90 116 34 102z",
  "M30 100 Q-2 84 14 58 Q10 22 50 26 Q90 -10 132 26 Q174 22 168 58 Q186 86 152 100 Q126 114 92 106 Q56 114 30 100z" }
local function look(outline, i)
  local function cloud(name, fill, more)
    return node { name, off = true, pic = picture(184, 112, more .. group(clay { rim = 8, dark = .2, drop = 5 }, path(outline, fill))
      .. circle(92, 60, 37, "#FFFFFF"), { pad = 30 }) }
  end
  return node { tostring(i), off = true, cloud("whiteCloud", "#FFFFFF", ""), cloud("blackCloud", "#544A86", art("high-voltage", 146, 110, 56)) }
end
local cloud = node { "cloud", run = { Anim = { clips = { chuanguo = { scaleX = { 0, 1, .25, 1.25, .6, 1 }, alpha = { 0, 1, .25, .55, .6, 1 } } } } },
  node { "qs", each(puffs, look) }, label { "numTxt", text = "1", style = "number", y = -2 } }

local body = picture(170, 140, group(clay { rim = 6, drop = 6 }, path("M85 44 L166 86 V100 L85 86 L4 100 V86z", "coral", edge("coral", 6)),
  path("M85 112 L118 130 V136 H52 V130z", "sun", edge("sun", 5)), path("M85 2 Q112 26 106 80 L94 132 H76 L64 80 Q58 26 85 2z", "#FFFFFF"))
  .. oval(85, 40, 12, 16, "sky"), { pad = 18 })
local function struck(times) return { turn = { 0, 0, .8, 360 * times }, scale = { 0, 1, .4, .8, .8, 1 } } end
local flying = { Anim = { clips = { huidacuowu1 = struck(1), huidacuowu2 = struck(1),
  huidacuowu3 = { turn = { 0, 0, 1.2, 720 }, scale = { 0, 1, 1.2, 0 } }, ti3_daiji = { loop = true, seconds = .8, turn = 5 } } } }

local scope = picture(250, 250, group(clay { rim = 6, drop = 6 }, circle(125, 125, 124, "cloud")) .. circle(125, 125, 112, "#14524A")
  .. times(2, function(i) return circle(125, 125, i * 38, "none", edge("#2F8F74", 2)) end) .. stroke("M125 16 V234 M16 125 H234", "#2F8F74", 2), { pad = 18 })
local warning = picture(92, 56, zoom(.5, group(clay { rim = 8, dark = .2, drop = 5 }, path(puffs[1], "#544A86")) .. art("high-voltage", 92, 62, 84)), { pad = 12 })
local beam = picture(220, 220, path("M110 110 V0 A110 110 0 0 1 188 32z", "#7FFFC0", 'opacity=".22"'))
local function blip(i)  -- ten in a ring, four within it
  local angle, far = i <= 10 and i * math.pi / 5 or (i + .5) * math.pi / 2, i <= 10 and 84 or 33
  return node { "num" .. i, x = far * math.sin(angle), y = far * math.cos(angle), off = true, anim = "pop",
    pic = picture(46, 46, circle(23, 23, 22, "#FFFFFF")), label { text = "1", style = "number", font = 36, color = "#D81B3C" } }
end
local function veil(name, c, anim)
  return node { name, w = 1600, h = 960, off = true, anim = anim,
    pic = picture(160, 72, rect(0, 0, 160, 72, 0, glow({ c, .55, 0 }, { c, 1, .55 }))) }
end

return function(t)
  local code = game_code()
  local sounds = {}
  for clip, effect in pairs { RadarScan = "EffectPkSearching", Thunder = "EffectFire", In = "EffectWhoosh", Idle = "EffectEngine",
    Move = "EffectCardFly", CrashWhiteCloud = "EffectPop", Error12 = "EffectBurst", Error3 = "EffectCrash", Alert = "EffectSiren",
    HeartFade = "EffectDrop", Timer = "EffectCountdown" } do sounds[code .. clip] = effect end
  local scene = lesson {
    theme = "meadow", title = t.title, art = t.art, banners = true, friend = "blueberry", sounds = sounds,
    intro = "按箭头，躲开黑云上的数字！",
    remote = { ["按箭头，躲开黑云上的数字！"] = "按左右方向键，躲开黑云上的数字！" }, voices = { T20L5FailLevel = "再试一次！", T20L5PassLevel = "闯关成功！" },
    node { "bgs", each(skies, sky) }, endless { "bgSpine", pic = lines, downwards = true, speed = 60 },
    node { "leidian", off = true, node { pic = "cloud-with-lightning", size = 96, x = 560, y = 150, alpha = .4 } },
    node { "templates", off = true, cloud }, node { "pool" },
    node { "myPlane", y = -520, node { "smoke", pic = "dashing-away", size = 90, y = -96, angle = 90, off = true, anim = "pulse" },
      node { "plane", pic = body, run = flying }, node { "bombSpine", pic = "sparkles", size = 260, off = true } },
    node { "radarTrans", x = -496, y = 30, pic = scope, node { pic = beam, anim = "spin" }, node { "numTrans", each(14, blip) },
      node { x = 104, y = 104, pic = warning } },  -- whose numbers these are
    mascot { "resultSpine", friend = "blueberry", size = 170, x = 500, y = -8 },
    veil("blink", "#FFFFFF"), veil("alert", "coral", "pulse"),
    steering { swipe = true, keys = { { "Left", x = 140, y = 100 }, { "Right", at = "bottom right", x = -140, y = 100 } } },
    health { "hps" }, pill { "numTime", text = "60", art = "alarm-clock", w = 140, h = 56, font = 32, at = "top right", x = -96, y = -136 },
    pill { text = "躲开黑云上的数字！", w = 400, h = 52, font = 30, at = "bottom", y = 30, node { pic = warning, x = -196, y = 4 } },
    label { "numCountTxt", text = "4", style = "title", font = 170, y = 90, off = true },
  }
  scene.pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, down(table.unpack(skies[1]))))
  return scene
end
