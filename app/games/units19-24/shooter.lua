-- shooter {title =, art =}: a friend guards its harvest from boars, for the lesson and its challenge
local stage, beast = include "units19-24/stagecraft", include "beasts"

local outlines = {  -- in a box of 110
  changfangxing = "M4 32 H106 V78 H4z", sanjiaoxing = "M55 10 L104 96 H6z", tixing = "M32 26 H78 L106 86 H4z",
  wubianxing = "M55 8 L103 43 L85 99 H25 L7 43z", yuanxing = "M55 9 a46 46 0 1 0 .1 0z", zhengfangxing = "M15 15 H95 V95 H15z",
}
-- Light and dark enough apart to be told by a child who takes red for green
local tones = { fen = "#FFB2DC", lan = "#3B8CFF", huang = "#FFE63A", lv = "#62C482", chen = "#D0344C", zi = "#6F42BE" }
local figures = { "changfangxing_fen", "changfangxing_lan", "sanjiaoxing_fen", "sanjiaoxing_huang", "sanjiaoxing_lv",
  "tixing_lan", "wubianxing_lv", "yuanxing_chen", "yuanxing_lv", "zhengfangxing_fen", "zhengfangxing_zi", "zhengfangxing_lv" }
local function figure(name)
  local outline, tone = name:match("(.*)_(.*)")
  return node { name, pic = picture(110, 110,
    path(outlines[outline], tones[tone], edge(tones[tone], 9) .. " " .. clay { rim = 8, dark = .38, bright = .75, drop = 5 }), { pad = 12 }) }
end

local columns = { -332, -200, -68, 65, 198, 330 }
local function cell(i)
  return node { "cell" .. i, x = columns[(i - 1) % 6 + 1], y = 132 - (i - 1) // 6 * 132, size = 120, button = true,
    node { "holder" }, focus(104, 104, 22) }
end

local voices = { T19L1Prologue = "选对图形，就能赶走野猪！" }
for clip, word in pairs { Sanjiaoxing = "三角形", Zhengfangxing = "正方形", Changfangxing = "长{chang2}方形", Yuanxing = "圆形",
  Wubianxing = "五边形", Sibianxing = "四边形" } do voices["T19L1" .. clip] = "找出" .. word .. "！" end
for clip, word in pairs { Hongse = "红", Lvse = "绿", Huangse = "黄", Lanse = "蓝", Zise = "紫", Fense = "粉" } do
  voices["T19L1" .. clip] = "找出" .. word .. "色的图形！"
end

local jet = picture(130, 34, path("M0 17 Q70 0 112 0 a17 17 0 0 1 0 34 Q70 34 0 17z", across("#BFEAFF", "sky"))
  .. oval(108, 11, 10, 4, "#FFFFFF"))
local post = picture(30, 110, rect(0, 0, 30, 110, 8, deep("wood", .2)))
local lane = -246
local harvest = picture(140, 130, art("leafy-green", 32, 40, 64) .. art("eggplant", 72, 34, 66) .. art("carrot", 108, 42, 66)
  .. rect(4, 56, 132, 70, 10, "wood", clay { rim = 5, drop = 5 }) .. rect(10, 76, 120, 6, 3, deep("wood", .25)) .. rect(10, 98, 120, 6, 3, deep("wood", .25)),
  { pad = 10 })

return function(t)
  return lesson {
    theme = "meadow", title = t.title, art = t.art, intro = voices.T19L1Prologue, voices = voices,
    sounds = { T19L1XiaoxingLiangxiang = "EffectJump", T19L1XiaoxingGongji = "EffectDiu", T19L1YezhuGongji = "EffectDrum",
      T19L1YezhuBeiGongji = "EffectSplash", T19L1XiaoxingBeiGongji = "EffectHit", T19L1HuaKai = "EffectPop" },
    fields = { killText = ref "tally/Text" },
    node { pic = post, x = -280, y = -140 }, node { pic = post, x = 280, y = -140 }, stage.trail(lane - 40),
    node { pic = stage.board(740, 392), y = 52 },
    node { "tiban_ban", y = 56, w = 836, h = 416, scale = .85, run = { Mask = {} },
      node { "leaving" }, node { "buttons", each(18, cell) } },
    node { "templates", off = true, each(figures, figure) },
    node { "flowers", y = lane + 52, each(10, function(i)
      return node { pic = ({ "tulip", "sunflower", "hibiscus" })[i % 3 + 1], size = 66, x = i * 307 % 10 * 86 - 250, y = i % 2 * 10, off = true, anim = "pop" }
    end) },
    node { pic = harvest, x = -572, y = lane + 60 },
    stage.actor { "xiaoxing_spine", x = -440, y = lane + 14, size = 180, mascot { size = 190, arms = "point" },
      node { pic = "water-pistol", flip = true, size = 100, x = 96, y = -10 } },
    stage.actor { "yezhu_spine", way = -1, off = true, pic = beast("boar", 150), clips = {
      gongji = { x = { 0, 0, .2, 30, .4, -70, .7, 0 } },
      beigongji = { turn = { 0, 0, .6, -200 }, x = { 0, 0, .6, 110 }, y = { 0, 0, .3, 80, .6, 0 }, alpha = { 0, 1, .5, 1, 1, 0 } } } },
    node { "yezhus", y = lane }, node { "loaded", x = -350, y = lane + 10 },
    node { "jiguang", pic = jet, x = -370, off = true }, node { "beams", y = lane + 16 },
    stage.flash { "beigongji_texiao", x = -397, y = lane + 40 },
    pill { "tally", text = "0/10", art = beast("boar", 64), w = 190, h = 56, at = "top right", x = -121, y = -140 },
  }
end
