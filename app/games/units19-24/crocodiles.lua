-- crocodiles {title =, art =}: three friends guard three paths up the beach, for the lesson and its challenge
local battle = include "battle"
local lanes, below = { 129, -19, -179 }, -60  -- all that moves stands so much lower, clear of the board
local sand = picture(1600, 960, move(0, 120, rect(0, 128, 1600, 80, 0, down("#3FB6E6", "#8FE3EE"))
  .. stroke("M240 160 h70 M520 176 h60 M1040 158 h80 M1330 178 h60", "#FFFFFF", 4, 'opacity=".6"')
  .. rect(0, 192, 1600, 14, 7, "#FFFFFF", 'opacity=".8"')
  .. rect(0, 200, 1600, 640, 0, down("#FFEFC4", "#F2CD8A")) .. times(30, function(i)
    return stroke(("M%g %g q20 -8 40 0 q20 8 40 0"):format(i * 263 % 1560, 224 + i * 97 % 480), "#DDB574", 4, 'opacity=".45"') end)
  .. times(3, function(i) return rect(0, 360 - lanes[i] - below - 62, 1600, 130, 0, "#D69A5E", 'opacity=".25"') end)
  .. rock(1400, 700, 90, "#D9C6B4") .. grass(1330, 704, 46, "#7CBF62") .. art("palm-tree", 1430, 140, 170)
  .. stroke("M500 230 V680", "coral", 8, 'stroke-dasharray="16 20" transform="translate(-160 0)"')))
local crocodile = picture(144, 72, group(clay { rim = 4, drop = 3 }, path("M104 26 Q132 34 144 12 Q142 54 104 56z", "#2E9E5B"),
  rect(58, 48, 14, 22, 6, "#2E9E5B"), rect(96, 48, 14, 22, 6, "#2E9E5B"), oval(82, 40, 40, 20, "leaf"), rect(2, 22, 62, 17, 8, "leaf"),
  rect(6, 45, 56, 11, 5, "leaf"), circle(46, 20, 12, "leaf")) .. path("M8 38 l5 9 5 -9 5 9 5 -9 5 9 5 -9z", "#FFFFFF")
  .. circle(45, 19, 7, "#FFFFFF") .. circle(43, 19, 3.5, "ink"), { pad = 8 })
local tag = picture(76, 56, rect(0, 0, 76, 56, 22, "paper", edge("orange", 5)), { pad = 4 })
local zigzag = "M0 30 " .. times(20, function(i) return ("L%d %d "):format(i * 50, i == 20 and 30 or i % 2 == 0 and 52 or 8) end)
local bolt = picture(1000, 60, stroke(zigzag, "grape", 26) .. stroke(zigzag, "#FFF27A", 13), { pad = 16 })
local function eyu(i)
  local made = battle.fighter { "eyu" .. i, x = 1200 + i * 150, y = lanes[(i + 1) // 2], w = 136, h = 128, faces = -1, button = true, focus(128, 122, 30),
    node { pic = crocodile, y = -30 }, node { "shuzi", pic = tag, x = 14, y = 32, label { "Text", text = "0", style = "head", font = 42 } } }
  made.run.Anim.clips.beiyunyungongji = { x = { 0, 0, .05, 9, .1, -9, .15, 9, .2, -9, .25, 0 }, scale = { 0, 1, .25, 1.15, .6, 0 } }
  return made
end
local sounds = { T24L2FootPrint = "EffectSteps", T24L2EyuGongji = "EffectCrash", T24L2EyuFangyu = "EffectClink", T24L2DaanTishi = "EffectBell",
  T24L2EyuBeiGongji = "EffectHit", T24L2EyuBeiYunyunGongji = "EffectBurst", T24L2YunyunGongji = "EffectSpray", T24L2XiaoxingGongji = "EffectDiu",
  T24L2GuozaiGongjiA = "EffectJump", T24L2GuozaiGongjiB = "EffectDrum", T24L2YunyunSiwang = "EffectSob", T24L2XiaoxingSiwang = "EffectSob",
  T24L2GuozaiSiwang = "EffectSob" }

return function(t)
  return lesson {
    theme = "beach", title = t.title, art = t.art, intro = "问号是几？点那只鳄鱼！", sounds = sounds, node { pic = sand },
    panel { "tiban", w = 680, h = 92, r = 30, color = "#FFE9B8", y = 196, off = true, anim = "pop",
      node { "timu", each(7, function(i) return label { tostring(i), text = "0", style = "head", font = 56, x = (i - 4) * 92 } end) } },
    node { "beach", y = below, node { "eyus", each(6, eyu) },
      node { "yunyun_shandian_spine", x = -480, y = lanes[1] - 10, off = true, node { pic = bolt, x = 500 }, node { "targetPosition", x = 1000 },
        run = { Anim = { clips = { shandian = { loop = true, scaleY = { 0, 1, .08, .7, .16, 1 } } } } } },
      node { "heroes", battle.hero("yunyun_spine", "plum", 150, -973, 129.5), battle.hero("xiaoxing_spine", "orange", 150, -973, -16.2),
        battle.hero("guozai_spine", "strawberry", 150, -973, -188) },
      node { "zidan", pic = "glowing-star", size = 70, y = lanes[2], off = true },
      node { "xiaoxing_gongji_texiao", pic = "collision", size = 120, off = true, anim = "pop" } },
    wipe {},
  }
end
