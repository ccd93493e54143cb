-- Four sea animals race along lanes of sand to a finish line.
local racers = { { "pangxie", "crab" }, { "yu", "tropical-fish" }, { "zhangyu", "octopus" }, { "she", "snake" } }
local function lane(i) return 290 - i * 128 end
local function clip(n) return "PrimaryIntroduceT23L3_" .. n end
-- Ropes with floats part the lanes; beyond them the reef, before them its foot.
local function shell(x, y, c)
  return move(x, y, path("M0 12 Q-24 2 -20 -10 Q-10 -22 0 -20 Q10 -22 20 -10 Q24 2 0 12z", down(light(c, .5), c)),
    stroke("M0 9 V-16 M-3 9 L-12 -12 M3 9 L12 -12", deep(c, .15), 2.5))
end
local function rope(y)
  return rect(0, y - 2, 1600, 5, 0, "#FFFFFF", 'opacity=".8"') .. times(27, function(i)
    local c = i % 2 == 0 and "#FFFFFF" or "coral"
    return oval(i * 60 - 40, y + 7, 15, 5, "#A9743A", 'opacity=".25"') .. rect(i * 60 - 55, y - 8, 30, 16, 8, down(light(c, .35), c, deep(c, .14)))
  end)
end
local track = picture(1600, 960, move(0, 120, water() .. reef("#3E9BE8", .55),
  place({ { 250, 132, 100, "#2FB58E" }, { 420, 130, 76, "#47C48E" }, { 1190, 130, 80, "#47C48E" }, { 1360, 134, 110, "#2FB58E" } }, function(p) return weed(
    p[1], p[2], p[3], p[4]) end),
  rock(330, 136, 90, "#9A8FD0"), rock(1275, 136, 100, "#9A8FD0"), corals(490, 136, 66, "#FF7FA0"), corals(1110, 136, 64, "#FFA45C"),
  hill({ -40, 124, 400, 110, 800, 126, 1200, 112, 1640, 124 }, down("#CDE9DA", "#FFEDC2", "#F8DDA2", "#EFC681")),
  times(40, function(i)
    return stroke(("M%g %g q24 -9 48 0 q24 9 48 0"):format(i * 263 % 1560, 160 + i * 107 % 470), "#D9B470", 5, 'opacity=".4"')
  end),
  times(3, function(i) return faint(.22, path(("M%g 130 h%d l-190 520 h-%dz"):format(i * 420 + 60, 90 + i * 20, 150 + i * 20), down({ "#FFFFFF", 0, .9 },
    { "#FFFFFF", 1, .1 }))) end),
  place({ { 470, 192, "#FF9DB4" }, { 900, 236, "#B9A4F0" }, { 1180, 330, "#FFB08A" }, { 640, 352, "#B9A4F0" }, { 420, 460, "#FFB08A" },
    { 1010, 474, "#FF9DB4" }, { 760, 604, "#FFB08A" }, { 1230, 590, "#B9A4F0" } }, function(p) return shell(p[1], p[2], p[3]) end),
  times(5, function(i) return rope(i * 128 + 6) end),
  rect(328, 134, 12, 512, 6, "#FFFFFF"), weed(214, 760, 110, "#2FB58E"), weed(560, 764, 90, "#47C48E"), weed(1150, 764, 96, "#47C48E"),
  weed(1400, 760, 116, "#2FB58E"), rock(300, 744, 130, "#9A8FD0"), rock(1290, 746, 150, "#9A8FD0"), corals(400, 744, 84, "#FF7FA0"),
  corals(680, 742, 70, "#FFA45C"), corals(960, 744, 76, "#FF7FA0"), corals(1200, 742, 84, "#FFA45C"),
  path("M480 690 q12 -26 24 0 q28 -4 10 18 q10 26 -22 14 q-32 12 -22 -14 q-18 -22 10 -18z", "#FFB52E", edge("#FFB52E", 6))))
local finish = picture(60, 524, rect(6, 10, 48, 504, 4, "#FFFFFF") .. times(21, function(i) return rect(6 + i % 2 * 24, i * 24 - 14, 24, 24, 0, "ink") end)
  .. times(2, function(i) return circle(30, i * 508 - 500, 16, ball("#FFE38A", "#F5A300")) end), { pad = 8 })
local weeds = picture(800, 720, times(9, function(i)
  return stroke(("M%d 740 q-50 -190 0 -370 t0 -380"):format(i * 90 - 50), i % 2 == 0 and "leaf" or "teal", 84)
end))
local medal = picture(76, 76, circle(38, 38, 35, ball("#FFE38A", "sun"), edge("#FFFFFF", 5) .. " " .. drop(3, 4, .25)), { pad = 8 })
local lines = each({ "一", "二", "三", "四" }, function(place) return "谁是第" .. place .. "名？" end)
local voices = { [clip(1)] = "看好谁先到，谁后到！", [clip(7)] = "三，二，一！" }
for place, line in ipairs(lines) do voices[clip(place + 1)] = line end

return lesson {
  theme = "deep", intro = "看好谁先到，谁后到！", voices = voices, fields = { lines = lines },
  sounds = { [clip(6)] = "EffectWhoosh", [clip(8)] = "EffectCountdownEnd", [clip(9)] = "EffectPop", [clip(10)] = "EffectPond", [clip(11)] = "EffectBell" },
  node { pic = track }, node { "endline", pic = finish, x = 540, y = -30 },
  node { "dongwu", each(racers, function(racer, i)
    return node { racer[1], x = -550, y = lane(i), node { pic = racer[2], size = 112, flip = true, x = -20 },
      run = { Anim = { clips = { pao = { loop = true, seconds = .3, turn = 8 } } } } }
  end) },
  node { "huidazhengque_texiao", off = true, run = { Particles = { count = 24 } } },
  panel { "podium", w = 900, h = 260, r = 44, y = -40, off = true, anim = "pop",
    mascot { size = 150, x = -530, y = -110 }, row { "selectDongwu", gap = 28, each(racers, function(racer)
      return card { racer[1] .. "_spine", art = racer[2], node { "place", pic = medal, x = 62, y = 62, off = true, anim = "pop", label { "Text", text = "1", style = "head", font = 44 } } }
    end) } },
  label { "go", text = "3", style = "title", font = 180, edge = { 10, "#C2385A" }, off = true },
  node { "haicao_spine", scale = 1.34, node { pic = weeds, x = -400 }, node { pic = weeds, x = 400 } },
}
