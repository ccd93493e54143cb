-- Out in space an enemy star presses on the heroes' planet. The planet's power comes from a sum made of energy bars.
-- A board: the sum as it stands, and the moves that mend it. "2c>2e" takes bar c of the second digit to place e; "+" is
-- the upright bar of the sign; a move to the same place only takes the bar away. The bars go clockwise from a, on top,
-- to f; g lies in the middle.
local battle = include "battle"
local boards = {
  { "9-6=4 2e>2e", "1+6=6 2e>2e", "9+2=5 1f>1f", "2-1=7 3a>3a", "5-5=8 3g>3g" },
  { "7+3=9 2c>2e", "3+2=4 1c>1e", "6-1=3 3b>3f", "3-4=1 1b>1f", "5-3=0 2b>2f 1f>1b" },
  { "1+5=2 +>1a", "5-6=4 2e>1b", "6-8=2 2b>1b", "9+7=9 2a>1e", "1+4=3 3b>3f +>1a" },
}
local digits = { [0] = "abcdef", "bc", "abdeg", "abcdg", "bcfg", "acdfg", "acdefg", "abc", "abcdefg", "abcdfg" }
local long = 132
local places = { { "a", 0, 1, 0 }, { "f", -.5, .5, 90 }, { "b", .5, .5, 90 }, { "g", 0, 0, 0 }, { "e", -.5, -.5, 90 },
  { "c", .5, -.5, 90 }, { "d", 0, -1, 0 } }
local columns = { -370, 0, 370 }

local outline = "M2 15 L17 1 H107 L122 15 L107 29 H17z"
local function glowing(c) return picture(124, 30, path(outline, down(light(c, .7), c), edge("white", 2)) .. rect(24, 8, 76, 6, 3, "white", 'opacity=".7"'), { pad = 3 }) end
local bar, lit = glowing "#2EE0FF", glowing "#FFD91F"
local socket = picture(124, 30, path(outline, "#3A2C78", edge("#5A4AA8", 2)), { pad = 3 })
local fixed = picture(110, 24, rect(0, 0, 110, 24, 6, down("#FFFFFF", "#CFC8EA")))
local console = picture(1060, 370, group(clay { rim = 8, drop = 8 }, rect(0, 0, 1060, 370, 44, "#CFC8EA")) .. rect(14, 14, 1032, 340, 32, "#241755"), { pad = 24 })
local holder = picture(200, 110, group(clay { rim = 6, drop = 6 }, rect(0, 0, 200, 110, 28, "#CFC8EA")) .. rect(10, 10, 180, 88, 20, "#241755"), { pad = 18 })

local function place(name, x, y, angle, filled)
  return node { name, w = 104, h = 62, x = x, y = y, angle = angle, node { pic = socket },
    node { "picture", pic = bar, off = not filled or nil }, node { "highlight", pic = lit, off = true }, focus(112, 28, 14) }
end

local function level(text, i)
  local a, sign, b, c, from, to, rest = text:match("(%d)(.)(%d)=(%d) (%S+)>(%S+)(.*)")
  local other_from, other_to = rest:match("(%S+)>(%S+)")
  return node { "board" .. i, off = true, run = { T36L5Level = { correctEnergyBar = from, correctPos = to,
      correctEnergyBarOther = other_from or from, correctPosOther = other_to or to } },
    node { "kuang_da", pic = console, y = 55, node { pic = fixed, x = 185, y = 26 },
      node { pic = fixed, x = 185, y = -26 },
      node { "answer", each({ a, b, c }, function(digit, n)
        return each(places, function(p)
          return place(n .. p[1], columns[n] + p[2] * long, p[3] * long, p[4], digits[tonumber(digit)]:find(p[1]))
        end)
      end), place("+", -185, 0, 90, sign == "+") },
      node { pic = fixed, x = -185 },
      node { "numbers", each(columns, function(x, n)
        return label { "number" .. n, text = ({ a, b, c })[n], style = "number", font = 38, color = "#FFE766", x = x + 100, y = -140 }
      end) } },
    node { "kuang_xiao", pic = holder, y = -220, node { "held", w = 180, h = 92, off = true, node { "picture", pic = bar } } } }
end

local star = picture(190, 190, group(clay { rim = 8 }, path(star_path(95, 98, 90, .68, 9), ball("#C9A2FF", "#8A3CE0", "#5B1FA8"), edge("#8A3CE0", 6)))
  .. times(2, function(i) return circle(32 + i * 42, 92, 14, "white") .. circle(28 + i * 42, 96, 7, "ink") end)
  .. stroke("M58 68 L86 80 M132 68 L104 80 M76 128 q19 -14 38 0", "ink", 6))

return lesson {
  theme = "space", intro = "这道题算错啦！拿走一根小棒，让它变对！", friend = "blueberry",
  voices = { PrimaryIntroduceT36L5_1 = "这道题算错啦！拿走一根小棒，让它变对！", T36L5Move = "这道题算错啦！挪一根小棒，让它变对！", PrimaryIntroduceT36L5_2 = "一次只能拿一根哦！",
    T36L5PutBack = "不是这一根，放回去吧！" },
  sounds = { T36L5BigTexEnter = "EffectWhoosh", T36L5SmallTexEnter = "EffectPop", T36L5Hit = "EffectBurst" },
  battle.fighter { "xingqiu", pic = "globe-showing-asia-australia", size = 230, x = -620, y = -340,
    node { pic = friend("blueberry", 84, { arms = "point" }), x = 28, y = 140 } },
  battle.fighter { "siwangzhixing_spine", faces = -1, x = 800, y = 200, node { "xingLook", pic = star } },
  battle.shot { "zhandoudonghua", pic = "high-voltage", size = 90 },
  each(boards, function(list, round) return node { "level" .. round .. "Prefab", each(list, level) } end),
  node { "levelParent" }, round_button { "recover", icon = "undo", color = "orange", size = 104, x = 190, y = -220, off = true },
  node { "drags", run = { DraggedCopy = { lifts = true } } },
}
