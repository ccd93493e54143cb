-- Three columns on a low table; a flag marks the last one.
local parts = include "adventure"
local tones = { "sun", "coral", "sky", "leaf" }

local function balls(count, name)
  return node { name, off = true, each(count, function(i)
    local w = 56 + 42 * i
    return node { "ball" .. i, x = -238, y = -120 + 36 * (count - i), anim = "pop",
      pic = picture(w, 40, group(clay { rim = 5 }, rect(0, 0, w, 40, 20, down(light(tones[i], .25), tones[i])))
        .. circle(w / 2 - 12, 17, 3.5, "ink") .. circle(w / 2 + 12, 17, 3.5, "ink") .. stroke(("M%g 25 q6 6 12 0"):format(w / 2 - 6), "ink", 2.5)) }
  end) }
end

local stand = picture(760, 320, group(clay { rim = 6, drop = 5 }, times(3, function(i) return rect(132 + (i - 1) * 238, 10, 20, 230, 10, "#A86A3A") end),
  rect(60, 250, 44, 64, 10, "#A8483A"), rect(656, 250, 44, 64, 10, "#A8483A"), rect(0, 222, 760, 44, 18, "#C9604A"))
  .. rect(518, 222, 200, 12, 6, "sun") .. path("M628 14 L696 38 L628 62z", "coral", edge("coral", 4)) .. path(star_path(652, 38, 11), "#FFF3B0"), { pad = 16 })

-- A round niche in the wall, with a branch in blossom at its rim
local niche = picture(620, 620, circle(310, 310, 300, "#C98A52") .. circle(310, 310, 284, down("#FFFBEF", "#FFE9C4")) .. circle(310, 310, 284, "none", 'stroke="#E8B24A" stroke-width="6"')
  .. path("M40 400 Q170 330 310 392 T580 390 A284 284 0 0 1 40 400z", "#CFE6C2", 'opacity=".75"') .. path("M62 446 Q200 390 330 440 T556 446 A284 284 0 0 1 62 446z", "#B3D8AE", 'opacity=".8"')
  .. stroke("M120 108 Q190 116 236 170 M170 122 Q214 96 262 104 M206 142 Q206 186 190 206", "#8A5A44", 8)
  .. place({ { 236, 170 }, { 262, 104 }, { 190, 206 }, { 206, 116 }, { 160, 112 } }, function(p) return art("cherry-blossom", p[1], p[2], 40) end))

return lesson {
  theme = "school", intro = "一次搬一个，大的不能压小的！", friend = "strawberry",
  voices = { PrimaryIntroduceT16L3_1 = "看，一次搬一个，大的不能压小的！",
    PrimaryIntroduceT16L3_2 = "点柱子，拿起再放下。", PrimaryIntroduceT16L3_3 = "现在轮到你啦！",
    PrimaryIntroduceT16L3_4 = "点柱子，把彩圈都搬到小旗那里！" },
  sounds = { T16L3HuanxiongOut = "EffectJump", T16L3TitleIn = "EffectTitleIn", T16L3AO = "EffectError1",
    T16L3BallMoveUp = "EffectDrag", T16L3BallMove = "EffectCardFly", T16L3BallMoveDown = "EffectDrop" },
  node { pic = niche, x = -20, y = 6, scale = .86 }, node { pic = picture(1500, 120, rug(750, 60, 690, "#E8788C")), y = -262 },
  node { "screen", scale = 1.36, x = -20, y = -10, node { pic = stand, y = -78 },
    node { "levelPanel", balls(2), balls(3), balls(4), balls(3, "yanshi") },
    node { "clickButton", each(3, function(i)
      return node { tostring(i - 1), x = (i - 2) * 238, y = 4, w = 212, h = 320, focus(204, 312, 26) }
    end) } },
  mascot { friend = "strawberry", x = 560, y = -250, size = 160 },
  parts.master { x = -950, y = -208, size = 200 },
}
