-- crocodiles {title =, art =}: three friends guard three paths up the beach, for the lesson and its challenge
local battle, burst = include "battle", include "burst"
local lanes, below = { 129, -19, -179 }, -60  -- all that moves stands so much lower, clear of the board
-- Three trails come up the beach between the dunes; a row of sand towers guards the friends.
local function dune(y, seed)
  local roll = dice(seed)
  return path(("M-10 %g Q200 %g 420 %g T820 %g T1220 %g T1620 %g v26 Q1400 %g 1180 %g T780 %g T380 %g T-10 %gz"):format(y, y - 16, y, y - 4, y, y - 4,
    y + 40, y + 22, y + 26, y + 22, y + 26), down("#FFF6D8", "#F7DDA4"))
    .. times(9, function(i)
      local x = i * 172 + roll() * 70 - 60
      return i % 3 == 0 and rock(x, y + 14, 44 + roll() * 20, "#D9C6B4") or grass(x, y + 16, 34 + roll() * 16, "#7CBF62")
    end)
end
local function tower(x, y)
  return move(x, y, oval(4, 2, 26, 7, "#B5824A", 'opacity=".35"'), path("M-20 0 L-15 -34 H15 L20 0z", across("#FFF0C4", "#F0C98A", "#DDA860")),
    rect(-17, -42, 9, 11, 2, "#F7D9A0"), rect(-4, -42, 9, 11, 2, "#F2CF92"), rect(9, -42, 9, 11, 2, "#E6BC7C"))
end
local sand = picture(1600, 960, move(0, 120, rect(0, 118, 1600, 90, 0, down("#3FB6E6", "#8FE3EE"))
  .. stroke("M240 150 h70 M520 172 h60 M1040 150 h80 M1330 178 h60", "#FFFFFF", 4, 'opacity=".6"')
  .. path("M0 190 Q200 176 400 192 T800 190 T1200 192 T1600 188 V240 H0z", "#FFFFFF", 'opacity=".8"')
  .. path("M0 204 Q200 190 400 206 T800 204 T1200 206 T1600 202 V840 H0z", down("#FFEFC4", "#F2CD8A")) .. times(3, function(i)
    return rect(0, 360 - lanes[i] - below - 58, 1600, 126, 0, down("#E3B272", "#EDC289"), 'opacity=".75"')
  end) .. times(36, function(i)
    return stroke(("M%g %g q10 -7 20 0"):format(i * 263 % 1560, 282 + i % 3 * 152 + i * 31 % 44), "#B5824A", 7, 'opacity=".28"') end)
  .. dune(216, 5) .. dune(364, 11) .. dune(512, 23) .. dune(664, 31)
  .. art("umbrella-on-ground", 1352, 212, 104) .. art("palm-tree", 210, 190, 150)
  .. place({ { 392, 352 }, { 402, 500 }, { 394, 652 } }, function(p) return move(p[1], p[2], zoom(1.7, tower(-24, 0) .. tower(24, 0) .. tower(0, 8))) end)
  -- On a tablet there is more of the beach.
  .. art("spiral-shell", 330, 776, 74) .. art("ring-buoy", 1210, 782, 92) .. art("coconut", 760, 790, 62)
  .. place({ { 520, 790, "#FF9A7A" }, { 980, 768, "#FFC65C" } }, function(p)
    return group(clay { rim = 5, drop = 3 }, path(star_path(p[1], p[2], 32, .5), p[3], edge(p[3], 10)))
  end)))
local crocodile = picture(148, 96, group(clay { rim = 5, drop = 4 }, path("M104 40 Q134 46 146 8 Q152 74 104 80z", "#2E9E5B"),
  path("M66 34 l9 -13 9 13 9 -13 9 13 8 -9 6 16z", "#2E9E5B"), rect(54, 70, 18, 24, 8, "#2E9E5B"), rect(98, 70, 18, 24, 8, "#2E9E5B"), oval(84, 58, 41, 27, "leaf"),
  rect(0, 32, 66, 24, 11, "leaf"), rect(5, 60, 60, 14, 7, "leaf"), circle(50, 26, 16, "leaf")) .. path("M8 55 l6 11 6 -11 6 11 6 -11 6 11 6 -11z", "#FFFFFF")
  .. oval(84, 68, 25, 13, "#D9F2A8", 'opacity=".8"') .. circle(49, 24, 10, "#FFFFFF") .. circle(46, 25, 5, "ink") .. circle(8, 38, 2.5, "ink"), { pad = 8 })
local tag = picture(86, 60, rect(0, 0, 86, 60, 24, "paper", edge("orange", 5)), { pad = 4 })
local zigzag = "M0 30 " .. times(20, function(i) return ("L%d %d "):format(i * 50, i == 20 and 30 or i % 2 == 0 and 52 or 8) end)
local bolt = picture(1000, 60, stroke(zigzag, "grape", 26) .. stroke(zigzag, "#FFF27A", 13), { pad = 16 })
local function eyu(i)
  local made = battle.fighter { "eyu" .. i, x = 1200 + i * 150, y = lanes[(i + 1) // 2], w = 136, h = 128, faces = -1, button = true, focus(128, 122, 30),
    node { pic = crocodile, y = -22 }, node { "shuzi", pic = tag, x = 14, y = 37, label { "Text", text = "0", style = "head", font = 48 } } }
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
      node { "xiaoxing_gongji_texiao", pic = burst(130), off = true, anim = "pop" } },
    wipe {},
  }
end
