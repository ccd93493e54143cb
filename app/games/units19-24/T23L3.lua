-- Four sea animals race along lanes of sand to a finish line.
local racers = { { "pangxie", "crab" }, { "yu", "tropical-fish" }, { "zhangyu", "octopus" }, { "she", "snake" } }
local function lane(i) return 290 - i * 128 end
local function clip(n) return "PrimaryIntroduceT23L3_" .. n end
local track = picture(1600, 720, rect(0, 122, 1600, 598, 0, down("#F0CF8E", "#E9BE78")) .. times(4, function(i)
  local y = 360 - lane(i)
  return rect(0, y - 58, 1600, 116, 0, i % 2 == 0 and "#FFE9B8" or "#FFF3D4") .. times(9, function(k)
    return stroke(("M%g %g q24 -9 48 0 q24 9 48 0"):format(k * 176 - 130 + i % 2 * 80, y + (k * 37 % 70) - 34), "#E9C98A", 4, 'opacity=".6"')
  end)
end) .. rect(330, 138, 8, 504, 4, "coral"))
local finish = picture(48, 504, rect(0, 0, 48, 504, 0, "#FFFFFF") .. times(21, function(i) return rect(i % 2 * 24, i * 24 - 24, 24, 24, 0, "ink") end))
local weed = picture(800, 720, times(9, function(i)
  return stroke(("M%d 740 q-50 -190 0 -370 t0 -380"):format(i * 90 - 50), i % 2 == 0 and "leaf" or "teal", 84)
end))
local lines = each({ "一", "二", "三", "四" }, function(place) return "谁是第" .. place .. "名？" end)
local voices = { [clip(1)] = "记住它们到终点的顺序！", [clip(7)] = "三，二，一！" }
for place, line in ipairs(lines) do voices[clip(place + 1)] = line end

return lesson {
  theme = "deep", intro = "记住它们到终点的顺序！", voices = voices, fields = { lines = lines },
  sounds = { [clip(6)] = "EffectWhoosh", [clip(8)] = "EffectCountdownEnd", [clip(9)] = "EffectPop", [clip(10)] = "EffectPond", [clip(11)] = "EffectBell" },
  node { pic = track }, node { "endline", pic = finish, x = 540, y = -30 },
  node { "dongwu", each(racers, function(racer, i)
    return node { racer[1], x = -550, y = lane(i), node { pic = racer[2], size = 112, flip = true, x = -20 },
      run = { Anim = { clips = { pao = { loop = true, seconds = .3, turn = 8 } } } } }
  end) },
  node { "huidazhengque_texiao", off = true, run = { Particles = { count = 24 } } },
  panel { "podium", w = 900, h = 260, r = 44, y = -40, off = true, anim = "pop",
    mascot { size = 150, x = -530, y = -110 }, row { "selectDongwu", gap = 28, each(racers, function(racer) return card { racer[1] .. "_spine", art = racer[2] } end) } },
  label { "go", text = "3", style = "title", font = 180, edge = { 10, "#C2385A" }, off = true },
  node { "haicao_spine", scale = 1.34, node { pic = weed, x = -400 }, node { pic = weed, x = 400 } },
}
