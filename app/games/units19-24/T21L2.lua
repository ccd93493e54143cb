-- A race track of three lanes, run from right to left. Below it energy drifts through a ring.
local stage = include "stagecraft"
local lanes = { 89, -49, -178 }
local races = {
  { ma_spine = "horse", lu_spine = "deer", lingyang_spine = "goat" },
  { laohu_spine = "tiger", baozi_spine = "leopard", banma_spine = "zebra" },
  { daishu_spine = "kangaroo", gou_spine = "dog", tuzi_spine = "rabbit" },
}
local function entrants(race)
  local list = {}
  for name, kind in pairs(race) do list[#list + 1] = node { name, pic = kind, size = 170 } end
  table.sort(list, function(a, b) return a.name < b.name end)
  return node { "race", list }
end

local lawn = picture(1600, 960, rect(0, 0, 1600, 960, 0, down("#7FD0FF", "#E9FAFF", "#E9FAFF"))
  .. move(0, 120, clouds { { 300, 60, .5, .8 }, { 1320, 50, .5, .8 } }, hill({ -40, 96, 400, 70, 800, 104, 1200, 72, 1640, 100 }, "#BFE8B0"),
  place({ { 190, 104 }, { 264, 80 }, { 420, 70 }, { 1190, 72 }, { 1350, 86 }, { 1420, 108 } }, function(p) return tree(p[1], 146, p[2], "#7CCB72")
    end), hill({ -40, 136, 800, 128, 1640, 136 }, down("#A4E57C", "#62C35C")),
  place({ { 210, 660 }, { 460, 690 }, { 760, 668 }, { 1050, 694 }, { 1370, 664 } }, function(p) return grass(p[1], p[2], 40)
    .. blossoms { { p[1] + 60, p[2] - 6, 24 } } end)))
-- A fence with garlands, three lanes of mown grass with arrows the way they run, and sand along both sides
local function lane(y, c)
  return rect(-2, y, 1284, 130, 0, down(light(c, .2), c, deep(c, .07)))
    .. times(8, function(i) return rect(i * 160 - 160, y, 80, 130, 0, "#FFFFFF", 'opacity=".13"') end)
    .. rect(-2, y, 1284, 9, 0, deep(c, .3), 'opacity=".25"') .. times(4, function(i)
    return stroke(("M%g %g l-26 24 l26 24 m30 -48 l-26 24 l26 24"):format(i * 320 - 110, y + 41), "#FFFFFF", 9, 'opacity=".45"')
  end) .. times(9, function(i) return grass(i * 148 - 70, y + 44 + i * 53 % 78, 16, deep(c, .16)) end)
end
local track = picture(1280, 480, times(8, function(i)
    return rect(i * 160 - 88, 6, 12, 64, 6, across("#FFFFFF", "#D9E3F7")) .. circle(i * 160 - 82, 8, 10, ball("#FFE38A", "#F5A300"))
  end) .. rect(-2, 50, 1284, 8, 0, "#FFFFFF") .. times(9, function(i) return bunting(i * 160 - 242, 14, 160, 9, 4) end)
  .. rect(-2, 58, 1284, 422, 0, "#F3D59A") .. lane(72, "#93D977") .. lane(207, "#A9E38C") .. lane(342, "#93D977")
  .. times(4, function(i) return rect(-2, 67 + (i - 1) * 135, 1284, 8, 0, "#FFFFFF") end), { pad = 2 })
local chequer = picture(58, 406, rect(0, 0, 58, 406, 0, "#FFFFFF")
  .. times(14, function(i) return rect(i % 2 * 29, (i - 1) * 29, 29, 29, 0, "ink") end))
local start_line = picture(12, 406, rect(0, 0, 12, 406, 0, "#FFFFFF"))
local function token(name, c, sign)
  return node { name, pic = picture(84, 84, circle(42, 42, 40, c, edge("#FFFFFF", 4)) .. (sign and art(sign, 42, 42, 62) or ""), { pad = 3 }) }
end
local function effect(name, pic)
  return stage.flash { name, pic = pic, size = 84, x = 120, run = { Anim = { clips = { animation = { scale = { 0, 0, .2, 1 }, alpha = { 0, 1, 1.6, 1, 2, 0 } } } } } }
end
local pressed = picture(190, 136, rect(5, 5, 180, 126, 58, "#FFF0A8", edge("sun", 10)), { pad = 4 })  -- now is the moment
local own = picture(44, 34, path("M4 4 H40 L22 30z", "#FFD91F", edge("ink", 4)), { pad = 3 })

return lesson {
  theme = "fair", intro = "帮小动物跑第一！", friend = "pear", banners = true,
  voices = { PrimaryIntroduceT21L2_1 = "选一只小动物去赛跑！", PrimaryIntroduceT21L2_2 = "闪电进圈就按，别按蜗牛！",
    T21L2321go = "三，二，一，开始！", T21L2PassLevel = "闯关成功！", T21L2FailLevel = "再试一次！", "它们先到啦，你也跑到终点吧！" },
  sounds = { T21L2datujin = "EffectPop", T21L2datuchu = "EffectCardFly", T21L2laohu_Shizi = "EffectDrum",
    T21L2Ma_lu_lingyang = "EffectMove4", T21L2ClickRight = "EffectDiu", T21L2ClickWrong = "EffectDrop", T21L2Caidai = "EffectReward" },
  node { pic = lawn }, endless { "bgImages", pic = track, y = -16 },
  node { "lines", y = -49, node { "start", node { pic = start_line, x = 420 } }, node { "finish", x = -2000, node { pic = chequer, x = -450 } } },
  node { "animals", off = true, each(races, entrants) },
  node { "lanes", each(lanes, function(y, i)
    return stage.actor { "lane" .. i, x = 510, y = y + 6, node { "picture", pic = "horse", size = 146 },
      i == 2 and { node { pic = own, x = 14, y = 74 }, effect("faster", "dashing-away"), effect("slower", "snail") } or nil }
  end) },
  panel { w = 700, h = 44, r = 22, y = 200, node { pic = "trophy", size = 48, x = -330, y = 4 },
    node { "markers", w = 590, h = 40, x = 18, each(3, function(i)
      return node { y = (2 - i) * 10 + 2, pic = i == 2 and picture(54, 54, circle(27, 27, 25, "#FFD91F", edge("ink", 3))) or nil,
        node { "picture", pic = "horse", size = i == 2 and 42 or 34 } }
    end) } },
  node { "operationControl", fill = true, off = true,
    panel { w = 1010, h = 100, r = 50, x = 110, y = -296, color = "ink" },
    node { x = 110, y = -294, w = 960, h = 120, run = { Mask = {} }, node { "energyObjParent", x = -110 } },
    node { y = -294, node { "enerageControl", x = -200, size = 116, solid = true, halo { size = 116 },
      run = { Touch = {}, Anim = { clips = { press = { scale = { 0, 1.2, .1, 1.2, .11, 1 } } } } } } },
    steering { keys = { { "Attack", at = "bottom left", x = 130, y = 72, w = 170, h = 116, r = 50, color = "grape", icon = false,
      node { "now", pic = pressed, off = true, anim = "pulse" }, node { pic = "high-voltage", size = 84, y = 4 } } } } },
  node { "engerObj", off = true, node { "kong", pic = picture(84, 84, circle(42, 42, 34, "none", edge("#8A80C4", 5) .. ' stroke-dasharray="12 10"'), { pad = 3 }) }, token("jiansu", "#BFE6A8", "snail"), token("jiasu", "grape", "high-voltage") },
  row { "frames", x = -110, y = -30, gap = 36, off = true, anim = "pop", each(3, function(i)
    return card { "frame" .. i, w = 240, h = 260, lip = ({ "sky", "sun", "leaf" })[i], art = "horse", size = 180 }
  end) },
  stage.count_in { "go123" },
  node { "victoryColoured", y = 100, off = true, run = { Particles = { kind = 1, count = 60 } } },
}
