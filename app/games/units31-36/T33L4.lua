-- The queen beside her big clock, and a shelf with what it lacks.
local puppet, castle = include "puppets", include "castle"

local dial = picture(420, 420, circle(210, 214, 208, deep("sun", .35), drop(8, 8, .3)) .. circle(210, 210, 206, down("#FFE36B", "#F5B02E"))
  .. circle(210, 210, 186, down("#FFFFFF", "#F3EEFF")) .. times(60, function(i)
    return turn(i * 6, 210, 210, i % 5 == 0 and rect(207, 26, 6, 14, 3, "#8C80C4") or rect(209, 26, 2, 8, 1, "#B9AEDD"))
  end), { pad = 22 })

-- The colours of the clocks at the kingdom's gate. A button shows a hand at `scale`, and so does the dial.
local hands = { { "ShiZhen", 176, 48, "coral", .5 }, { "FenZhen", 320, 36, "sky", .4 }, { "MiaoZhen", 400, 13, "ink", .37 } }
local function hand_picture(hand) return picture(hand[3], hand[2], rect(0, 0, hand[3], hand[2], hand[3] / 2, hand[4], clay { rim = 4 })) end
local function hand_on_dial(hand)
  return node { hand[1], off = true, node { pic = hand_picture(hand), scale = hand[5], y = hand[2] * hand[5] / 2 - 10 } }
end

local function place(i)
  local angle = math.rad(i * 30)
  return node { tostring(i), x = math.sin(angle) * 142, y = math.cos(angle) * 142,
    node { "dot", pic = picture(20, 20, circle(10, 10, 10, "grape")) }, label { "Text", text = tostring(i), style = "head", font = 44 } }
end
-- While the hands are asked for, it is a clock all the same.
local pale = node { "paleNumbers", alpha = .28, each(12, function(i)
  local angle = math.rad(i * 30)
  return label { text = tostring(i), style = "head", font = 44, x = math.sin(angle) * 142, y = math.cos(angle) * 142 }
end) }
local clock = node { "zhong", x = -1050, y = 34, pic = dial, pale,
  node { "shijianNum", off = true, node { "numbers", each(12, place) },
    node { "yuan", off = true, pic = picture(70, 70, circle(35, 35, 30, "#FFF0B0", edge("#F47B1F", 8) .. ' fill-opacity=".4"')) } },
  node { "zhen", each(hands, hand_on_dial) }, node { pic = picture(26, 26, circle(13, 13, 12, "sun", edge("white", 2))) } }

local function answers(name, count, w, content)
  return row { name, y = 4, gap = 28, off = true, each(count, function(i) return card { "Button_" .. i, w = w, h = 132, lip = "sun", content(i) } end) }
end
local function text(words, font) return function() return label { "Text", text = words, style = "number", font = font, y = 6 } end end
local shelf = panel { "tiBan", w = 860, h = 164, color = "wood", x = -140, y = -620,
  answers("ti1", 3, 220, function() return node { "Icon", y = 6, angle = -62, run = { Picture = {} } } end),
  answers("ti2", 5, 132, text("12", 64)), answers("ti3", 3, 240, text("12:00", 58)) }

return lesson {
  theme = "museum", intro = "帮女王修好大钟！", friend = "strawberry",
  fields = { zhenSpriteList = each(hands, hand_picture) },
  voices = { PrimaryIntroduceT33L4_1 = "时针又短又粗，是哪一根？", PrimaryIntroduceT33L4_2 = "分针长{chang2}一些，是哪一根？",
    PrimaryIntroduceT33L4_3 = "秒针最细，是哪一根？", PrimaryIntroduceT33L4_4 = "圆圈里应该是几？", PrimaryIntroduceT33L4_5 = "现在是几点几分？" },
  sounds = { T33L4TextureEnter = "EffectWhoosh", T33L4TextureOut = "EffectCardFly", T33L4Click = "EffectClink", T33L4zhongSheng = "EffectBell",
    T33L4NvWangCorrect = "EffectGiggle", T33L4NvWangError = "EffectSob", T33L4ZhiZhenZhuan = "EffectLottoTable" },
  castle.hall("#F08CB4", 520, { 852 }),
  puppet { "nvWang", kind = "queen", size = 330, x = 390, y = -40 }, shelf, clock,
  node { "flying", label { "MoveText", text = "1", style = "head", font = 44, off = true } },
}
