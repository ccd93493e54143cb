-- A goods station: the train under the crane's rail, and a signal with the number that the train may carry.
local guided, dots = include "guided", include "dots"
local solid = guided.solid

local function wheel(x, y, r) return circle(x, y, r, "#4B3A86") .. circle(x, y, r * .45, "sun") end
local function engine(x, c)
  return node { x = x, y = -14, pic = solid(240, 200, rect(34, 20, 36, 70, 8, deep(c, .3)), rect(10, 76, 160, 84, 38, c), rect(136, 16, 96, 144, 14, deep(c, .1)),
    rect(124, 2, 116, 22, 10, "sun"), rect(156, 40, 56, 48, 10, "#DFF4FF"), rect(0, 148, 240, 18, 8, "#6F679E"), circle(12, 112, 12, "#FFF6C2"),
    wheel(50, 174, 25), wheel(112, 174, 25), wheel(190, 168, 31)) }
end
local function wagon(from, to)
  local w = to - from
  return node { x = (from + to) / 2, y = -84, pic = solid(w, 62, rect(0, 0, w, 26, 10, "#8A5CF0"), wheel(44, 38, 23), wheel(w / 2, 38, 23), wheel(w - 44, 38, 23)) }
end
local crate = solid(108, 108, rect(0, 0, 108, 108, 14, "#E8AC62"), rect(12, 12, 84, 84, 12, "#FFF6E5"))
local function boxes(name, xs)
  return node { name, each(xs, function(x, i)
    return node { "xiangzi" .. i, x = x, size = 108, button = true, focus(104, 104, 16),
      node { "box", pic = crate, label { "number", text = "0", style = "number", font = 54, y = 16, off = true, anim = "pop",
      node { y = -42, dots(14, 80) } } } }
  end) }
end

local gantry = picture(1600, 840, rect(0, 628, 1600, 212, 0, down("#D9C7A8", { "#D9C7A8", .4 }, "#C4AD88"))
  .. place({ { 300, 800, 60 }, { 640, 770, 40 }, { 980, 806, 66 }, { 1260, 776, 44 } }, function(p) return rock(p[1], p[2], p[3], "#C9BBA8") end)
  .. times(27, function(i) return rect(i * 60 - 50, 628, 30, 22, 5, "#A9774A") end)
  .. rect(0, 622, 1600, 10, 4, "#8F98D8") .. rect(590, 140, 26, 482, 6, "#F2A93A") .. rect(1290, 140, 26, 482, 6, "#F2A93A")
  .. rect(570, 128, 766, 36, 12, "sun") .. times(12, function(i) return path(("M%d 128 h22 l-20 36 h-22z"):format(560 + i * 60), "ink", 'opacity=".25"') end)
  .. rect(330, 330, 20, 292, 6, "#8F98D8"))
local function lamp(name, c) return node { name, off = true, y = 104, pic = picture(130, 130, circle(65, 65, 65, glow({ c, .5, .7 }, { c, 1, 0 })) .. circle(65, 65, 36, ball("white", c, c))) } end

local voices = {}
for _, sum in ipairs { 10, 12, 13, 14, 15 } do voices["T14L4Sum" .. sum] = "拿走哪一箱，剩下的合起来是" .. sum .. "？" end
return guided.lesson {
  theme = "meadow", intro = "火车上多了一个箱子！", voices = voices,
  sounds = { T14L4HuocheChuchang = "EffectSteps", T14L4Jingbao = "EffectCountdownEnd", T14L4JiqiYidong = "EffectEngine", T14L4Laba = "EffectHorn",
    T14L4JiqiXiajiangShangsheng = "EffectLift", T14L4JiqiXizhuXiangzi = "EffectDrag", T14L4XiangziDiaoluo = "EffectHit" },
  node { pic = gantry, y = -60 },
  node { "signal", x = -460, y = 66, node { "deng", lamp("lvdeng", "leaf"), lamp("hongdeng", "coral") },
    node { pic = solid(220, 150, rect(0, 0, 220, 150, 26, "#7C8CF0"), rect(12, 12, 196, 122, 18, "#2E2560")) },
    label { "display", text = "00", style = "number", font = 104, color = "#7CF08C", y = 6 } },
  node { y = -42,
    node { "xiaohuoche", x = 1100, y = -110, off = true, wagon(-76, 300), engine(-196, "coral"), boxes("xiangzit", { -7, 112, 232 }) },
    node { "dahuoche", x = 1100, y = -110, off = true, wagon(-190, 430), engine(-310, "teal"), boxes("xiangzit", { -120, 0, 118, 238, 359 }) },
    node { "xipanRoot", x = 112, y = 262, run = guided.clips { xi = { parts = { cup = { scaleY = { 0, 1, .2, .7, .4, 1 } } } } },
      node { "cable", w = 10, h = 70, y = -35, pic = picture(10, 10, rect(0, 0, 10, 10, 0, "#6F679E")) },
      node { "xipan_spine", y = -70, node { "cup", y = -20, pic = solid(96, 56, rect(36, 0, 24, 24, 6, "stone"), path("M2 54 Q8 16 48 16 Q88 16 94 54z", "coral")) } },
      node { y = -6, pic = solid(120, 56, rect(0, 0, 120, 56, 20, "sky"), circle(28, 26, 10, "white"), circle(92, 26, 10, "white")) } } },
  mascot { size = 130, x = 560, y = -290 },
}
