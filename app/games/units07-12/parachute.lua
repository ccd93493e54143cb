-- parachute {zones =, title =, art =, ...}: a plane among clouds, a friend in its door, and a bar on which a marker runs
-- over the zones, for the lesson and its challenge
local sky = picture(1600, 720, high_sky("#4FB4FF", "#E4F6FF")
  .. circle(1320, 120, 190, glow({ "#FFF9D8", 0, .95 }, { "#FFF3A8", .3, .7 }, { "#FFFFFF", 1, 0 })))
local puff = picture(460, 180, group(clay { rim = 12, dark = .12, shade = "#5B8CFF" },
  path("M60 170 Q0 168 10 120 Q18 84 64 90 Q74 36 138 44 Q172 0 234 20 Q290 10 310 62 Q372 50 388 96 "
    .. "Q450 92 448 138 Q444 172 396 170z", "#FFFFFF")), { pad = 20 })
local function cloud(x, y, scale) return node { x = x, y = y, scale = scale, alpha = .9, pic = puff } end

local plane = picture(960, 330,
  path("M770 150 L890 8 Q904 0 922 4 L948 12 Q930 80 900 160z", down("#FF8CA0", "#F0566F"), drop(8, 8, .25))
  .. path("M40 190 Q60 84 250 70 L720 70 Q860 90 930 130 Q940 180 860 210 Q740 262 560 268 L230 268 Q70 262 40 190z",
    down("#FFFFFF", "#FFFFFF", "#CFE3FF"), drop(12, 12, .28))
  .. path("M44 206 Q300 236 905 186 Q820 232 740 244 Q640 268 560 268 L230 268 Q80 262 44 206z",
    down("#FF7E93", "#F0566F"))
  .. path("M66 150 Q96 92 190 84 L186 146 Q120 158 66 150z", down("#8FD4FF", "#3E9BE8"), edge("#DCEBFF", 8))
  .. times(3, function(i) return circle(570 + i * 76, 136, 23, down("#8FD4FF", "#3E9BE8"), edge("#DCEBFF", 8)) end)
  .. path("M620 214 L800 214 L700 322 Q690 330 670 328 L632 326z", down("#FFD65C", "#F5A623"), drop(8, 8, .25))
  .. rect(296, 74, 176, 188, 34, down("#5B3F9E", "#8E6FD8"), edge("#CFDDF5", 10)), { pad = 26 })
local leaf = picture(176, 188, rect(2, 2, 172, 184, 32, down("#FFFFFF", "#D6E6FF"), edge("#B9CDF0", 5))
  .. circle(88, 66, 28, down("#8FD4FF", "#3E9BE8"), edge("#B9CDF0", 7)) .. rect(128, 104, 12, 40, 6, "#FF7E93"))

local silk = { "#FFC933", "#FF5D6E", "#49C25A", "#37A6F7", "#FF8F3A" }
local strings = stroke("M14 96 L104 184 M74 100 L116 184 M176 100 L134 184 M236 96 L146 184", "#FFFFFF", 5)
local chute = picture(250, 190, strings .. group(clay { rim = 6, drop = 4 }, times(5, function(i)
  local k = i - 1
  return path(("M125 6 Q%g 10 %g 98 q24 -18 48.4 0 Q%g 10 125 6z"):format(8 + k * 48, 4 + k * 48.4, 56 + k * 46), silk[i])
end)), { pad = 12 })

local npcs = { "orange", "strawberry", "blueberry" }
local function moods(mood, arms)
  return each(npcs, function(npc) return friend(npc, 170, { mood = mood, arms = arms, ground = false }) end)
end
local idle, laugh, cry, sad = moods("smile", "wave"), moods("cheer", "up"), moods("wow", "up"), moods("sad", "down")

local bar = picture(1060, 64, rect(0, 5, 1060, 59, 32, deep("coral", .4), drop(8, 8, .3))
  .. rect(0, 0, 1060, 56, 28, down("#FF9AA8", "coral")) .. rect(14, 6, 1032, 9, 4, "#FFFFFF", 'opacity=".5"'), { pad = 20 })
local arrow = picture(70, 76, path("M35 70 L6 22 Q2 8 16 6 H54 Q68 8 64 22z", down("#9A7BFF", "#5B35C8"),
  edge("#FFFFFF", 7) .. " " .. drop(5, 5, .35)), { pad = 10 })

return function(t)
  local scene = lesson {
    theme = "meadow", title = t.title, art = t.art, intro = "箭头走到绿色里，就快快按！", ask = "箭头走到绿色里，就快快按！",
    friend = "plum", fields = { idle = idle, laugh = laugh, cry = cry, sad = sad },
    sounds = { T12L5FlyIn = "EffectWhoosh", T12L4Thunder = "EffectMove2", T12L5Door = "EffectDrum",
      T12L5PlaneIdle = "EffectMove1", T12L5In = "EffectPop",
      T12L5mimileIn = "EffectJump", T12L5xiaoxingIn = "EffectJump", T12L5yunyunIn = "EffectJump",
      T12L5mimileLaug = "EffectReward", T12L5xiaoxingLaug = "EffectReward", T12L5yunyunLaug = "EffectReward",
      T12L5mimileCry = "EffectDiu", T12L5xiaoxingCry = "EffectDiu", T12L5yunyunCry = "EffectDiu",
      T12L5mimileDown = "EffectDrop", T12L5xiaoxingDown = "EffectDrop", T12L5yunyunDown = "EffectDrop",
      T12L5Success = "EffectFinishLevel", T12L5Failure = "EffectError1" },
    node { "cloudSpine", cloud(-420, 170, 1), cloud(330, 200, .7), cloud(860, 60, 1.1), cloud(1500, 180, .8),
      cloud(-1000, 40, .9) },
    node { "renwusTrans", y = 66, node { "plane", pic = plane },
      node { "window", x = -96, y = -3, w = 166, h = 178, run = { Mask = {} },
        node { "renwu", y = -140, pic = idle[1] }, node { "door", pic = leaf } },
      node { "jumper", x = -96, off = true, node { "parachute", pic = chute, y = 132 }, node { "npc", pic = laugh[1] } } },
    node { x = -560, y = -60, scale = .8, pic = puff }, node { x = 540, y = -70, scale = .9, pic = puff },
    node { y = 40, node { "slider", y = -223, off = true, anim = "rise", pic = bar, t.zones,
      node { "triangle", x = -490, y = 50, pic = arrow } } },
    button { "jumpbtn", text = "跳！", w = 300, h = 92, font = 50, y = -290, off = true },
    kids_of(t),
    node { "blink", w = 1600, h = 720, pic = picture(8, 8, rect(0, 0, 8, 8, 0, "#DDF2FF")), off = true },
  }
  scene.pic = sky
  return scene
end
