-- A shadow theatre in the raccoon's school. Each animal: its name, its picture, its call.
local parts = include "adventure"
local LevelNames = {
  { { "ma", "horse", "咴咴，哒哒哒！" }, { "niu", "cow", "哞，哞！" }, { "yang", "ewe", "咩，咩！" }, { "gou", "dog", "汪汪汪！" } },
  { { "houzi", "monkey", "吱{zi1}吱{zi1}吱{zi1}！" }, { "zhu", "pig", "哼哼，呼噜噜！" }, { "ji", "rooster", "喔喔喔{wo1}！" }, { "shizi", "lion", "吼！吼！" } },
  { { "laohu", "tiger", "嗷呜，嗷呜！" }, { "yazi", "duck", "嘎{ga1}嘎嘎！" }, { "daxiang", "elephant", "嘟，鼻子吹喇叭！" },
    { "qingwa", "frog", "呱呱呱！" }, { "mao", "cat", "喵，喵！" }, { "jingyu", "spouting-whale", "大海里，哗啦喷水！" } },
}
local voices = { "谁在叫？点一点！" }
for _, animals in ipairs(LevelNames) do
  for _, animal in ipairs(animals) do
    voices["T16L2" .. animal[1]] = animal[3]
  end
end

local w, h = 216, 186
local back = picture(w, h, rect(0, 0, w, h, 22, down("#F07A68", "#D9564A")) .. circle(w / 2, h / 2, 54, "none", edge("#FFD873", 6))
  .. art("musical-notes", w / 2, h / 2, 66, { flat = "#FFD873" }))
local lit = picture(w, h, rect(0, 0, w, h, 22, glow("#FFFDF0", "#FFE9A8")))
local function pai(animal)
  return node { animal[1], w = w, h = h, run = { Anim = {} }, focus(w, h, 22), node { "beimian", pic = back },
    label { "call", text = animal[3], off = true },
    node { "face", pic = lit, off = true, shadow { "jianying", art = animal[2], size = 160, color = "#4A3A80",
      node { pic = animal[2], size = 160, alpha = .22 } },  -- a trace of its features: some outlines are mere ovals
      node { "dongwu", pic = animal[2], size = 160, off = true } } }
end
local roof = picture(900, 70, path("M0 30 Q60 44 90 4 H810 Q840 44 900 30 Q880 70 820 70 H80 Q20 70 0 30z", down("#2FB5A8", "#178F8C"), drop(5, 4, .3)), { pad = 14 })

local function curtain(side)  -- of the theatre, behind the cards
  return node { x = side * 322, y = 2, flip = side > 0, pic = picture(140, 442, path("M0 0 H140 Q132 130 92 238 Q70 300 74 442 H0z", across("#E8556E", "#F58A9A", "#D9405E", "#F07A8E", "#C93A58"))
    .. rect(0, 262, 88, 15, 7, "#FFD873"), { pad = 4 }) }
end

return lesson {
  theme = "school", intro = "听一听，是谁在叫？", voices = voices,
  sounds = { T16L2BigPicEnter = "EffectWhoosh", T16L2BigPicExit = "EffectWhoosh", T16L2Fanpai = "EffectCardTurn",
    T16L2Enter = "EffectJump", T16L2Exit = "EffectJump" },
  node { "Ban", y = 720, node { x = 130, y = -78, node { pic = parts.framed(810, 490, "wood", "#7A3F4E") }, curtain(-1), curtain(1), node { pic = roof, y = 268 },
    node { "PaiMgr", y = 2, each(LevelNames, function(animals)
      return grid { columns = #animals // 2, gap = #animals == 4 and 80 or 28, gapy = 28, off = true, each(animals, pai) }
    end) } } },
  node { "dashi", x = -950, y = -150, parts.master { size = 290 },
    run = { Dashi = { shownAt = -470 }, Anim = { clips = { huidong = { turn = { 0, 0, .3, 8, .7, -8, 1.1, 8, 1.4, 0 } } } } } },
}
