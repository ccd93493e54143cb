-- cannon {title =, art =, flyer =, kinds =}: for CannonGame. A cannon under a glass dome on the heroes' planet. `flyer`
-- is the dragons' component, and `kinds` are its fields for each of the four. The field is drawn smaller than it is.
local scale, ground = .7, -290
local tones = { "leaf", "sky", "orange", "#D84FC8" }

local function wing(c)
  return picture(170, 80, times(2, function(i)
    return group(i == 2 and 'transform="translate(170 0) scale(-1 1)"' or "",
      path("M80 70 Q60 0 4 6 Q20 24 12 42 Q34 38 34 62 Q56 50 80 78z", light(c, .35), edge(deep(c), 4)))
  end), { pad = 4 })
end
local function dragon(c, armoured)
  return picture(130, 130, group(clay { rim = 6 }, path("M84 96 Q122 112 122 70 Q136 128 80 118z", c), oval(68, 88, 28, 34, c),
      path("M40 26 L34 2 L56 18z M70 18 L84 0 L86 28z", "#FFF3DC"), circle(60, 44, 31, c), oval(34, 56, 26, 17, c))
    .. oval(64, 94, 15, 22, "#FFF3DC") .. times(2, function(i) return circle(28 + i * 21, 38, 10, "white") .. circle(25 + i * 21, 41, 5, "ink") end)
    .. circle(18, 52, 3, "ink") .. stroke("M18 64 Q36 72 52 62", "ink", 3)
    .. (armoured and path("M28 28 Q60 -14 92 28z", "stone", edge("white", 4)) .. path("M46 76 H90 V98 Q68 124 46 98z", "stone", edge("white", 4)) or ""))
end
local flight = { daiji = { seconds = .7, y = 4, parts = { wings = { scaleY = .3 } } },
  beigongji = { scale = { 0, 1, .1, .75, .3, 1 }, turn = { 0, 0, .1, 25, .3, 0 } },
  siwang = { turn = { 0, 0, .5, 360 }, scale = { 0, 1, .5, .2 }, alpha = { 0, 1, .3, 1, .5, 0 } } }

local barrel = picture(110, 360, group(clay { rim = 6 }, path("M24 20 H86 L98 180 H12z", across("#FFB25C", "#FF8F3A", "#E0701E")),
  rect(14, 4, 82, 32, 12, "coral")))
local aim = picture(10, 760, stroke("M5 5 V755", "white", 7, 'stroke-dasharray="1 30" opacity=".7"'))
local dome = picture(400, 300, path("M10 200 A190 190 0 0 1 390 200z", "#BFEAFF", 'fill-opacity=".3" ' .. edge("#DFF6FF", 6))
  .. stroke("M56 140 Q80 70 140 44", "white", 9, 'opacity=".6"') .. group(clay { rim = 6 }, rect(0, 196, 400, 104, 26, "grape")))
local warning = picture(400, 200, path("M10 200 A190 190 0 0 1 390 200z", "#FF4D5E", 'fill-opacity=".5" ' .. edge("#FF4D5E", 10)), { pad = 6 })
local hub = picture(150, 150, group(clay { rim = 6 }, circle(75, 75, 72, "sun")) .. circle(75, 75, 56, "paper"))
local shot = picture(44, 130, path("M4 24 L22 130 L40 24z", down({ "#FFE766", 0, .9 }, { "#FFE766", 1, 0 })) .. circle(22, 22, 20, ball("white", "sun", "orange")))
local cloud = picture(260, 120, group('opacity=".5"', oval(130, 78, 126, 38, "#D9C4FF"), circle(90, 54, 46, "#D9C4FF"), circle(164, 56, 40, "#D9C4FF")))
-- The base that the dragons are after: houses under domes, at both sides of the cannon
local function house(x, r, c, windows)
  return group(clay { rim = 5 }, path(("M%g 150 V%g A%g %g 0 0 1 %g %g V150z"):format(x - r, 150 - r * .5, r, r, x + r, 150 - r * .5), down(light(c, .45), c)))
    .. times(windows, function(i) return rect(x + (i - (windows + 1) / 2) * 24 - 8, 150 - r * .75, 16, 20, 8, "#FFF0A8") end)
end
local town = picture(230, 160, stroke("M60 60 V18", "#C9B8FF", 5) .. circle(60, 16, 7, "sun") .. house(60, 46, "#8F7CE0", 2) .. house(180, 38, "#7C9CF0", 1) .. house(122, 52, "#B07CE8", 3), { pad = 6 })
local lairs = { { -320, 775 }, { -160, 815 }, { 0, 830 }, { 160, 815 }, { 320, 775 } }  -- so near each other that a slow hand can follow

return function(t)
  local code, sounds, voices = game_code(), {}, {}
  for name, effect in pairs { PaoAttack = "EffectDiu", BulletNone = "EffectError2", LongDead = "EffectPop", GetGold = "EffectAwardCoin",
    Alarm = "EffectBeep", BaoZha = "EffectBurst" } do sounds[code .. name] = effect end
  for i, words in ipairs { "按左边的箭头，转动大炮！", "按确定键，发射！", "按住下键，把金币换成炮弹！", "按住磁铁，把金币换成炮弹！",
    "按星星，发射！", "转动大炮，打退飞龙！" } do voices["PrimaryIntroduce" .. code .. "_" .. i] = words end
  voices.T20L5FailLevel = t.title and "再试一次！" or nil
  local function key(name, corner, x, more)
    return { name, at = "bottom " .. corner, x = x, y = 84, more, finger { "pointer", x = 30, y = -50, off = true } }
  end
  return lesson {
    title = t.title, art = t.art, theme = "space", intro = "守住基地，打退飞龙！", ask = "转动大炮，打退飞龙！",
    voices = voices, sounds = sounds, fields = { keys = ref "MobileInputView", bulletNumText = ref "BulletNum" },
    node { "longPrefabsList", each(t.kinds, function(kind, i)
      kind.typeIndex = i - 1
      return node { "Long" .. i, off = true, anim = "pop", run = { [t.flyer] = kind, Anim = { clips = flight } },
        node { "wings", pic = wing(tones[i]), y = 6 }, node { "look", pic = dragon(tones[i], kind.maxLife) } }
    end) },
    coin { "goldPrefab", size = 70, off = true }, node { "bulletPrefab", pic = shot, off = true },
    node { pic = town, x = -262, y = -262 }, node { pic = town, x = 250, y = -262, flip = true },
    node { "field", y = ground, scale = scale,
      node { "CreatePos", each(lairs, function(at) return node { pic = cloud, x = at[1], y = at[2] } end) },
      node { "GuidePos", x = -380, y = 520 }, node { "GoldGroup" }, node { "FeiLongGroup" }, node { "BulletGroup" },
      node { "ring", off = true, anim = "pulse", pic = picture(190, 190, circle(95, 95, 88, "none", edge("#FFE766", 10))) },
      node { "PaoGroup", y = -300,
        node { "Pao", node { pic = aim, y = 560 }, node { "barrel", pic = barrel }, run = { Anim = { clips = {
          daiji = { seconds = 2, y = 0, parts = { barrel = { y = { 0, 0 }, turn = { 0, 0 } } } },
          gongji = { parts = { barrel = { y = { 0, 0, .06, -26, .2, 0 } } } },
          huai = { parts = { barrel = { turn = { 0, 0, .2, -20, .6, 80 }, y = { 0, 0, .6, -30 } } } } } } } },
        node { "Cover", pic = dome, y = 50, node { "warning", pic = warning, y = 50 }, run = { Anim = { clips = {
          daiji = { seconds = 2, parts = { warning = { alpha = { 0, 0 } } } },
          jingbao = { parts = { warning = { alpha = { 0, 0, .3, 1, .6, 0 } } } } } } } },
        node { pic = hub, label { "BulletNum", text = "0", style = "number", font = 68, y = 3 } },
        node { "BaoZha", y = 80, size = 300, off = true, run = { Particles = { kind = 5, count = 30 } } } } },
    node { "OperateGroup", fill = true, alpha = 0, steering { keys = { key("Left", "left", 90), key("Right", "left", 220),
      key("Down", "right", -270, node { pic = picture(84, 84, circle(42, 42, 42, "white") .. art("magnet", 42, 42, 62)), y = 4 }),
      key("Attack", "right", -110) } } },
    wipe { color = "grape" },
  }
end
