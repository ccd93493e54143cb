-- A car park from above: a ring road, and inside it two rows of bays. The keys lie on the shop's roof at the left.
local guided, burst = include "guided", include "burst"

local function car(c, more)  -- heads to the right
  return guided.solid(128, 84, rect(18, 0, 26, 84, 7, "ink"), rect(84, 0, 26, 84, 7, "ink"), rect(0, 4, 128, 76, 28, c),
    rect(22, 14, 74, 56, 18, "#DFF4FF"), rect(36, 13, 40, 58, 10, light(c, .2)), oval(120, 22, 5, 8, "#FFF6C2"), oval(120, 62, 5, 8, "#FFF6C2"), more or "")
end
local function body() return { Body = { extent = { 128, 84 } } } end
local tones = { "sky", "leaf", "grape", "teal", "stone", "pink" }
local bays = { 360, -418, -262, -108, 48, 206, -204, -52, 101, 255, 413, -357 }  -- the first six lie on the upper road
local function bay_y(i) return i <= 6 and 130 or -127 end

local function lane(y) return rect(0, 360 - y - 66, 2000, 132, 0, "#F6F1FF") .. rect(0, 360 - y - 58, 2000, 116, 0, "#8D86B5") end
local function dashes(y) return times(20, function(i) return rect(i * 100 - 80, 357 - y, 44, 6, 3, "#FFFFFF", 'opacity=".35"') end) end
local ground = picture(2000, 720, lane(280) .. lane(-278) .. rect(390, 22, 1222, 674, 60, "#8D86B5") .. dashes(280) .. dashes(-278)
  .. rect(496, 130, 1010, 460, 34, "#FFFFFF") .. rect(506, 140, 990, 440, 26, "#CFC9EA") .. table.concat(each(bays, function(x, i)
    local y = 360 - bay_y(i)
    return stroke(("M%d %d v150 M%d %d v150"):format(x + 924, y - 75, x + 1076, y - 75), "#FFFFFF", 5)
  end)) .. rect(530, 306, 942, 106, 50, "#9FE07F") .. art("deciduous-tree", 610, 354, 92) .. art("tulip", 720, 360, 50)
  .. art("deciduous-tree", 1390, 354, 92) .. art("blossom", 1280, 360, 50))
-- The shop beside the car park, seen from above: its tiles, a skylight and the awning over its door
local roof = picture(510, 960, rect(-30, 250, 500, 740, 30, "#FFD2A6", edge("#F2A05F", 10)) .. times(15, function(row)
    return times(9, function(i) return path(("M%g %g h54 v26 a27 22 0 0 1 -54 0z"):format(i * 56 - 90 - row % 2 * 28, 214 + row * 48),
      row % 2 == 0 and "#FFD2A6" or "#FFCB9C", edge("#F7B984", 3)) end)
  end) .. rect(206, 284, 236, 206, 34, "#FFFFFF") .. rect(220, 298, 208, 178, 24, down("#BFEBFF", "#EAF9FF"))
  .. times(5, function(i) return path(("M462 %g h34 v56 h-34z"):format(232 + i * 56), i % 2 == 0 and "coral" or "#FFFFFF") end))

local function marker(name, side)  -- where to stop on the road, and the bay that is free
  return node { name, off = true,
    node { pic = picture(140, 100, rect(4, 4, 132, 92, 20, "#FFE14A", 'fill-opacity=".3" stroke="#FFE14A" stroke-width="7" stroke-dasharray="16 10"')), anim = "pulse" },
    node { y = side * 148, pic = picture(130, 140, rect(0, 0, 130, 140, 20, "#FFE14A")), label { text = "P", style = "number", font = 84 } } }
end
local straight = picture(110, 60, path("M0 18 H66 V0 L108 30 L66 60 V42 H0z", "#FFFFFF", 'opacity=".85"'))
local bend = picture(100, 100, path("M0 66 H44 V40 H24 L60 0 L96 40 H74 V94 H0z", "#FFFFFF", 'opacity=".85"'))
local function arrow(name, pic, x, y, angle) return node { "jiantou_" .. name .. "_spine", pic = pic, x = x, y = y, angle = angle, off = true, anim = "pulse" } end

return guided.lesson {
  theme = "city", friend = "plum", intro = "按住箭头，开到空车位旁边，再按倒车！",
  remote = { ["按住箭头，开到空车位旁边，再按倒车！"] = "按住方向键，开到空车位旁边，再按确定键！",
    ["按住箭头开车，到空位再倒车。"] = "按住方向键开车，到空位再倒车。" },
  voices = { T13L5TangtangSay = "停车场到啦，别碰到别的车哦！", PrimaryIntroduceT13L5_1 = "按住箭头开车，到空位再倒车。", "后面有车，快开！" },
  sounds = { T13L5Xingshi = "EffectEngine", T13L5Didi = "EffectHorn", T13L5Daoche = "EffectCountdown", T13L5Zhuangche = "EffectCrash",
    T13L5Zhuanwan = "EffectWhoosh" },
  guided.backdrop(lawn("#8FD672", 13)),
  node { x = 150, y = -58, scale = .76, node { pic = ground }, marker("quyu", 1), marker("quyu2", -1),
    node { "arrows", arrow("zhixing1", straight, -380, -278, 0), arrow("zhuanwan1", bend, 540, -266, 0),  -- one for each area
      arrow("zhixing4", straight, 553, -40, 90), arrow("zhuanwan2", bend, 542, 268, 90), arrow("zhixing2", straight, 380, 280, 180),
      arrow("zhuanwan3", bend, -542, 268, 180), arrow("zhixing3", straight, -553, 40, 270), arrow("zhuanwan4", bend, -542, -266, 270) },
    node { "parked", each(bays, function(x, i)
      return node { "che_" .. i, x = x, y = bay_y(i), angle = i <= 6 and 90 or -90, pic = car(tones[i * 5 % 6 + 1]), run = body() }
    end) },
    node { "traffic" },
    node { "daoche_spine", x = -543, y = -277, pic = car("coral", path(star_path(56, 42, 17), "sun")), run = body() },
    node { "pengzhuang_spine", pic = burst(150), off = true, anim = "pop" } },
  node { pic = roof, x = -556 }, mascot { friend = "plum", size = 190, x = -470, y = 108 },
  -- The car sets out close beside them.
  steering { keys = { { "Up", x = 164, y = 258, w = 88, h = 88 }, { "Down", x = 164, y = 70, w = 88, h = 88 },
    { "Left", x = 70, y = 164, w = 88, h = 88 }, { "Right", x = 258, y = 164, w = 88, h = 88 }, { "Attack", text = "倒车", icon = "undo", w = 230, h = 92, at = "center", x = 150, y = -58 } } },
  guided.speaker { "tangtang_spine", friend = "plum", x = 295 }, node { "front", run = { ScreenWipe = {} } },
}
