-- Three clocks over three doors in the time queen's castle, and one time in digits.
local castle = include "castle"
local function dial(size, tone)
  local r = size / 2
  return picture(size, size, circle(r, r + 4, r, deep(tone, .3), drop(8, 8, .3))
    .. circle(r, r - 2, r, down(light(tone, .3), tone))
    .. circle(r, r - 2, r * .86, down("#FFFFFF", "#F3EEFF")) .. times(12, function(i)
      return turn(i * 30, r, r - 2, rect(r - 2, r * .15, 4, r * .05, 2, "#8C80C4"))
    end), { pad = 20 })
end
-- Twice as long as it is, so that it turns about its end
local function hand(name, size, long, wide, tone)
  local h = size * long
  return node { name, pic = picture(wide + 6, 2 * h, rect(3, 0, wide, h + wide, wide / 2, tone, edge("#FFFFFF", 2))) }
end
local function clock(name, size, tone, t)
  local numbers = each(12, function(i)
    local angle, far = math.rad(i * 30), size * .335
    return label { tostring(i), text = tostring(i), style = "head", font = size * .115, x = math.sin(angle) * far,
      y = math.cos(angle) * far }
  end)
  local r = size * .05
  return piece(t, { name = name, size = size, node { "Z", pic = dial(size, tone), node { "shuzi", y = 2, numbers },
    node { "hands", y = 2, hand("miaozhen", size, .33, size * .012, "#3D2C6B"),
      hand("shizhen", size, .21, size * .056, "coral"), hand("fenzhen", size, .3, size * .042, "sky"),
      node { pic = picture(2 * r, 2 * r, circle(r, r, r - 1, "sun", edge("#FFFFFF", 2))) } } } })
end

local frame_pic = picture(210, 250, path("M0 250 V90 Q0 0 105 0 Q210 0 210 90 V250z", down("#B78BF0", "#8A5CF0"))
  .. path("M18 250 V96 Q18 20 105 20 Q192 20 192 96 V250z", glow({ "#FFF6C2", 0 }, { "#FFD96B", 1 })))
local leaf = picture(178, 232, path("M2 232 V78 Q2 2 89 2 Q176 2 176 78 V232z", down("#FFC98A", "#E08A4A"))
  .. path("M26 220 V88 Q26 28 82 26 V220z M96 220 V26 Q152 28 152 88 V220z", down("#F2AE6B", "#CF7638"))
  .. circle(160, 132, 8, "sun"))
local open = { parts = { leaf = { scaleX = { 0, 1, 0.7, 0.14 }, x = { 0, 0, 0.7, -76 } } } }
local friends = { "pear", "blueberry", "plum" }
local tones = { "coral", "leaf", "sky" }
local function at(i) return 160 + (i - 2) * 290 end

local sign = picture(300, 150, rect(0, 6, 300, 144, 34, deep("ink", .2), drop(10, 10, .3))
  .. rect(0, 0, 300, 142, 34, down("#6250BD", "ink"))
  .. rect(14, 14, 272, 112, 24, down("#1E1440", "#33256B")), { pad = 24 })

return lesson {
  theme = "classroom", intro = "看看时间，找出一样的钟！", ask = "哪个钟和左边的时间一样？",
  friend = "blueberry",
  voices = { PrimaryIntroduceT33L2_1 = "短短粗粗的是时针，走过了几，就是几点。",
    PrimaryIntroduceT33L2_2 = "长一点的是分针，走一圈是一小时。",
    PrimaryIntroduceT33L2_3 = "最细的是秒针，它跑得最快。",
    PrimaryIntroduceT33L2_4 = "钟面上有十二个数字，十二在最上面。",
    PrimaryIntroduceT33L2_5 = "哪个钟和左边的时间一样？" },
  sounds = { T33L2ShowTime = "EffectBell", T33L2ZhongRotate = "EffectWhoosh", T33L2OpenDoor = "EffectGift" },
  castle.hall("#6FA8E8", 624, {}),
  node { "men", y = -158, each(3, function(i)
    return node { "men" .. i, x = at(i), pic = frame_pic, scale = .85,
      node { pic = friend(friends[i], 150, { mood = "cheer", arms = "up" }), y = -42 },
      node { "leaf", pic = leaf, y = -8 }, run = { Anim = { clips = { kai = open } } } }
  end) },
  node { "sign", x = -440, y = 112, pic = sign,
    label { "timeText", text = "12:00", style = "number", font = 84, color = "#25AAFF", edge = false } },
  node { "sao_texiao", x = -440, y = 112, off = true, run = { Particles = { kind = 4, count = 30 } } },
  mascot { x = -440, y = -200, size = 240, arms = "point" },
  node { "ZhongGroup", y = 112, each(3, function(i)
    return clock("zhong" .. i, 220, tones[i], { x = at(i), button = true, focus(220, 220, 110) })
  end) },
  clock("zhong", 280, "grape", { x = 160, y = 94 }),
  button { "SkipBtn", text = "跳过", icon = "next", w = 190, h = 88, font = 34, color = "white", at = "bottom right", x = -124, y = 64,
    off = true },
}
