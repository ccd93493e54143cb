-- A lantern festival: riddle tiles lie heaped on a red cloth, and words are put together on a scroll.
local list = {}
for spoken in (include "units604-605/idioms"):gmatch("%S+") do list[#list + 1] = spoken:gsub("%b{}", "") end
local voices = { T604L5NpcGuide = "找出两张能连成词语的牌，别把格子放满哦！",
  T604L5LoseSound = "格子放满啦，再试一次吧！" }

local levels = {  -- words, halves in a group, give or take, half the top layer's side, halves in the stock, room of the row
  { 3, 2, 0, 3, 0, 6 }, { 3, 4, 0, 4, 0, 6 }, { 4, 4, 0, 4, 0, 6 }, { 5, 4, 0, 4, 1, 6 }, { 6, 4, 0, 4, 2, 6 }, { 7, 4, 1, 4, 2, 6 },
  { 8, 4, 1, 3, 2, 6 }, { 9, 5, 1, 3, 3, 6 }, { 10, 5, 1, 3, 3, 6 }, { 11, 6, 1, 3, 3, 6 }, { 12, 4, 1, 4, 2, 5 },
  { 13, 4, 1, 4, 3, 5 }, { 14, 5, 1, 4, 3, 5 }, { 15, 5, 1, 3, 3, 5 }, { 16, 5, 1, 3, 3, 5 }, { 17, 6, 1, 3, 4, 5 },
  { 18, 6, 2, 3, 4, 5 }, { 19, 6, 2, 3, 4, 5 }, { 20, 4, 1, 5, 2, 4 }, { 21, 4, 1, 5, 2, 4 }, { 22, 5, 1, 4, 2, 4 },
  { 23, 5, 1, 4, 3, 4 }, { 24, 5, 1, 4, 3, 4 }, { 25, 6, 1, 4, 3, 4 }, { 26, 6, 2, 4, 3, 4 }, { 28, 6, 2, 4, 4, 4 },
}
local level_lines = each(levels, function(l, i)  -- the first row serves no level
  return table.concat({ i - 1, l[1], 0, math.ceil(2 * l[1] / l[2]), l[2], l[3], 0, 0, l[4], 0, 7, 0, 0, l[5], 0, 0, l[6] }, "\t")
end)

local function tile(w, h)
  return picture(w, h, rect(1, 3, w - 2, h - 3, 14, "#B98A55", drop(3, 3, .4)) .. rect(1, 1, w - 2, h - 8, 14, down("#FFFFFF", "#FFF6E0"))
    .. rect(6, 6, w - 12, h - 18, 10, "none", edge("#EBCB9B", 2)), { pad = 10 })
end
local lying = tile(153, 76)
local function half(name, w, h)
  return node { name, pic = tile(w, h), run = { WordsT604L5 = { goName = name, isHor = w > h }, Button = {} },
    label { "Content", text = "", font = 46, y = 4 }, focus(w - 10, h - 10, 10) }
end
local function layout(name, side)
  local function character(x) return label { text = "", font = 46, x = x, y = 4 } end
  return node { name, x = side * 68, pic = lying, character(-30), character(30), character(-side * 110) }
end

local function swirl(x, y, size, way)  -- a cloud as embroidered on silk
  return move(x, y, group(('transform="scale(%g %g)"'):format(size * way, size),
    stroke("M-40 12 H34 a16 16 0 0 0 0 -32 a10 10 0 0 0 -8 16 M20 -18 a24 24 0 0 0 -44 -6 a12 12 0 0 0 2 20 M-24 -22 a16 16 0 0 0 -16 34", "#FFD56B", 4)))
end
local function peony(x, y, size)
  return move(x, y, zoom(size / 100, times(8, function(i) return turn(i * 45, 0, 0, oval(0, -30, 17, 22, "#F27A8C")) end)
    .. times(6, function(i) return turn(i * 60 + 20, 0, 0, oval(0, -15, 12, 15, "#FFA9B2")) end) .. circle(0, 0, 9, "#FFD56B")))
end
local tassels = times(9, function(i)
  return stroke(("M%d 560 v34"):format(i * 60 - 10), "#FFC24A", 9) .. circle(i * 60 - 10, 562, 8, "#FFD56B")
end)
local cloth = picture(580, 566, tassels .. group(clay { rim = 6, drop = 8 }, rect(0, 0, 580, 566, 28, down("#E05265", "#B93456")))
  .. rect(12, 12, 556, 542, 20, "none", edge("#FFD56B", 3)) .. rect(22, 22, 536, 522, 14, "none", edge("#FFD56B", 1.5))
  .. faint(.5, times(9, function(i)
    local x, y = 290 + ((i - 1) % 3 - 1) * 170, 283 + ((i - 1) // 3 - 1) * 160
    return i % 2 == 0 and swirl(x, y, .9, i % 4 == 0 and 1 or -1) or ""
  end))
  .. faint(.75, peony(72, 72, 88), peony(508, 72, 88), peony(72, 494, 88), peony(508, 494, 88)) .. faint(.4, peony(290, 283, 150)), { pad = 36, detail = .85 })
local scroll = picture(1020, 116, rect(14, 8, 992, 100, 4, down("#FFF6DC", "#F6E2B4"), drop(5, 5, .3)) .. times(2, function(i)
  return group(clay { rim = 4 }, rect((i - 1) * 994, 0, 26, 116, 12, "#C8464F"))
end), { pad = 14 })
local hollow = picture(146, 72, rect(2, 2, 142, 68, 14, "#EAD29E", 'stroke="#C9A565" stroke-width="3" stroke-dasharray="10 8"'))
local function lantern(x, y, size)
  return node { x = x, y = y, anim = "sway", pic = picture(size, size * 1.5, zoom(size / 100, stroke("M50 0 V140", "sun", 4),
    group(clay { rim = 6 }, oval(50, 72, 46, 38, "coral")), oval(50, 72, 22, 38, "none", edge("#FFB36B", 2)),
    rect(32, 28, 36, 10, 4, "sun"), rect(32, 106, 36, 10, 4, "sun"))) }
end

local function helper(name, word, text, c, x)
  local ready, cooling = button { w = 132, h = 132, r = 40, color = c }, button { w = 132, h = 132, r = 40, color = "stone" }
  return piece({ name, x = x, y = -110, run = { CDBtnT604L5 = { cdSprite = cooling.pic } },
    node { pic = word, size = 68, y = 24 }, label { text = text, style = "button", font = 28, y = -32 },
    node { "tips", x = 50, y = 56, pic = picture(54, 54, circle(27, 27, 25, "ink", edge("white", 3))),
      label { "cdText", text = "0", style = "button", font = 28, edge = false } } }, ready)
end

return include "indiegame" {
  levels = 26, color = "coral", pass = { "T604L5Pass" }, lose = { "T604L5LoseSound", "T604L5Lose" }, failure = { stopsMusic = true },
  theme = "night", title = "词语对对碰", art = "red-envelope", intro = "把两张牌连成一个词语！", voices = voices,
  sounds = { T604L5Bgm = "BGMReport", T604L5Match = "EffectCurrect2", T604L5Fireworks1 = "EffectPop", T604L5Fireworks2 = "EffectDiu",
    T604L5Pass = "EffectFinishLevel", T604L5Lose = "EffectPKLose" },
  view = node { "GameView", fill = true, off = true,
    run = { RecycleGoPool = { prefabList = ref "Pieces" }, GameViewT604L5 = {
      wordsTextAssets = table.concat(list, "\n"), levelConfigAssets = table.concat(level_lines, "\n"),
      wordsView = ref "WordsView", answerView = ref "AnswerView", answerFrame = ref "Scroll", wordsCache = ref "Cache",
      tipsCD = ref "TipsBtn", resortsCD = ref "ResortBtn", progressTrans = ref "UI/Progress", progressImg = ref "ProgressImg",
      progressText = ref "ProgressText", levelText = ref "Progress/Level", timeText = ref "UI/Time/Text", scoreTrans = ref "UI/Score",
      scoreText = ref "UI/Score/Text", yanhua = ref "BG_yanhua" } },
    node { "Pieces", off = true, half("HorWords", 153, 76), half("VerWords", 76, 152),
      node { "BaoDian", pic = "sparkles", size = 130, anim = "pop", run = { RecycleGo = { goName = "BaoDian" }, Particles = { kind = 0, count = 12 } } } },
    node { "BG", node { "BG_yanhua", run = { YanHuaT604L5 = {} }, node { "ps", size = 60, off = true, run = { Particles = { kind = 0, count = 26 } } } },
      lantern(-390, 290, 96), lantern(380, 296, 88), node { pic = cloth, y = 66 } },
    node { "AnswerView", y = -38,
      node { "Scroll", y = -255, node { pic = scroll }, run = { Anim = { clips = { open = { scaleX = { 0, .05, .5, 1 } }, loop = { loop = true } } } } },
      node { "Slots", each(6, function() return node { pic = hollow } end) } },
    node { "Cache", w = 300, h = 100, x = 462, y = 110, run = { WordsCacheT604L5 = {}, Button = {} }, focus(300, 100, 22),
      node { pic = picture(300, 100, group(clay { rim = 5, drop = 5 }, rect(0, 0, 300, 100, 22, "wood")), { pad = 14 }) },
      node { "BG", pic = lying, tint = "#B9B9B9" }, layout("Left", -1), layout("Right", 1) },
    node { "WordsView", x = -268, y = 332 },
    node { "UI", fill = true,
      panel { "Progress", w = 280, h = 150, x = -468, y = 120, node { pic = "world-map", size = 56, x = -40, y = 34 },
        label { "Level", text = "1", style = "head", x = 30, y = 34 },
        node { y = -32, pic = picture(230, 38, rect(0, 0, 230, 38, 19, "line")) },
        node { "ProgressImg", y = -32, pic = picture(230, 38, rect(0, 0, 230, 38, 19, "sun")), run = { Picture = { fill = 1 } } },
        label { "ProgressText", text = "0/ 3", style = "head", font = 28, y = -32 } },
      pill { "Score", art = "glowing-star", text = "0", w = 230, h = 72, font = 40, x = -468, y = 90 },
      pill { "Time", art = "stopwatch", text = "00:00", w = 230, x = -468, y = -6 },
      node { pic = friend("strawberry", 170, { mood = "happy", arms = "point" }), x = -468, y = -142, anim = "breathe" },
      helper("TipsBtn", "light-bulb", "提示", "orange", 384), helper("ResortBtn", "cyclone", "重排", "teal", 542) } },
}
