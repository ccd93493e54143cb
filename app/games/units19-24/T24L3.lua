-- Two friends face a war chariot; while its shot hangs in the air, shields cover a board of portraits.
local battle, burst = include "battle", include "burst"
local faces = { "cat-face", "dog-face", "monkey-face", "panda", "frog", "pig-face", "lion", "rabbit-face" }
local chariot = picture(250, 220, group(clay { rim = 6, drop = 4 }, rect(0, 70, 110, 36, 14, "stone"), rect(70, 40, 140, 90, 36, "grape"),
  rect(30, 110, 216, 70, 20, "wood"), circle(76, 184, 36, "#4A3A86"), circle(200, 184, 36, "#4A3A86"))
  .. times(2, function(i) return circle(124 * i - 48, 184, 20, "sun") .. circle(124 * i - 48, 184, 8, "#B9773F") end)
  .. rect(0, 64, 20, 48, 10, "#6B5A9E") .. stroke("M44 128 H232 M44 148 H232", deep("wood", .25), 4) .. path(star_path(150, 104, 18), "sun") .. art("fox", 150, 36, 84), { pad = 12 })
local whirl = picture(110, 110, group(clay { rim = 4, drop = 3 }, place({ { 56, 18, 48, 12 }, { 60, 39, 37, 10 }, { 52, 58, 27, 9 }, { 59, 75, 18, 8 }, { 52, 91, 10, 7 } }, function(p)
  return oval(p[1], p[2], p[3], p[4], "#C98AE0") end)) .. stroke("M24 16 Q56 26 88 16 M36 38 Q60 46 84 37 M38 57 Q52 63 68 57", "#FFFFFF", 4), { pad = 6 })
-- Its shot lies in here while the friends think.
local arm = picture(140, 170, group(clay { rim = 5, drop = 3 }, stroke("M118 166 L52 46", "wood", 20), path("M2 14 Q6 62 46 62 Q86 62 92 14z", "stone", edge("stone", 8))), { pad = 8 })
local function place(i)
  return node { "place" .. i, pic = picture(120, 120, rect(0, 0, 120, 120, 22, "paper")), node { "picture", pic = faces[i], size = 100 },
    node { "dangban", off = true, pic = picture(120, 120, rect(0, 0, 120, 120, 22, "#B9AEDD") .. art("shield", 60, 60, 110)) } }
end
local function clip(n) return "PrimaryIntroduceT24L3_" .. n end

return lesson {
  theme = "desert", intro = "记住谁在哪里！", fields = { portraits = pictures(faces, 100) },
  voices = { [clip(1)] = "战车来了！", [clip(2)] = "记住谁在哪里！", [clip(3)] = "亮框里的盾牌后面是谁？", [clip(4)] = "挡住！" },
  sounds = { T24L3ZhancheXingzou = "EffectDrum", T24L3XiaoxingGongji = "EffectDiu", T24L3ZhancheBeiGongji = "EffectHit", T24L3Baozha = "EffectBurst",
    T24L3ZhancheGongji1 = "EffectDrum", T24L3ZhancheGongji2 = "EffectWhoosh", T24L3ZhancheGongji3 = "EffectSpray", T24L3ZhancheGongji4 = "EffectMove3",
    T24L3XiaoxingFangyu = "EffectClink", T24L3XiaoxingBeiGongji = "EffectSob", T24L3YunyunGongji = "EffectWhoosh", T24L3YunyunFangyu = "EffectBell",
    T24L3YunyunBeiGongji = "EffectHit", T24L3PaodanBaozha = "EffectCrash" },
  node { "friends", battle.fighter { "yunyun_spine", x = -540, y = -90, mascot { friend = "plum", size = 170 } },
    battle.fighter { "xiaoxing_spine", x = -450, y = -210, mascot { friend = "orange", size = 180 } } },
  battle.fighter { "zhanjiache_spine", pic = chariot, x = 900, y = -170, faces = -1, node { pic = arm, x = -52, y = 106 } }, battle.shot { "star" },
  node { "attacks", each({ "rock", "fire", "high-voltage", whirl }, function(pic, i) return battle.shot { "gongji" .. i, pic = pic, size = 100 } end) },
  node { "guard", x = -490, y = -150, off = true, anim = "pop",
    pic = picture(360, 360, circle(180, 180, 170, "#FFFFFF", 'fill-opacity=".12" ' .. edge("#7CCBFF", 14)) .. circle(180, 180, 170, "none", edge("#FFFFFF", 5)) .. stroke("M70 120 Q96 66 150 48", "#FFFFFF", 12)) },
  node { "baozha_spine", pic = burst(200), off = true, run = { Anim = {} } },
  node { "paodanBaozha_spine", off = true, run = { Anim = {} }, node { pic = "cloud", size = 240 },
    each(3, function(i) return node { pic = "rock", size = 50, x = i * 80 - 160, y = 90 - i % 2 * 40 } end) },
  node { "tiban", y = 900, panel { w = 620, h = 310, r = 36, color = "#FFE9B8", y = 80 }, node { "ps", y = 84, each(8, place) },
    node { "outlineObj", off = true, pic = picture(132, 132, rect(0, 0, 132, 132, 26, "none", edge("coral", 12)), { pad = 8 }) },
    row { "tiban_timu1", y = -220, off = true, anim = "pop", each(3, function(i) return card { i .. "_spine", art = faces[i], w = 160, size = 110 } end) },
    row { "tiban_timu2", y = -220, gap = 24, off = true, each(3, function(i)
      return card { "pair" .. i, w = 220, h = 150, node { "first", x = -50, node { "picture", pic = faces[1], size = 100 } },
        node { "second", x = 50, node { "picture", pic = faces[2], size = 100 } } }
    end) } },
}
