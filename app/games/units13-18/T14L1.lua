-- A sorting machine from above: four belts lead from its hatch to three boards and to the recycling bin.
local guided = include "guided"
local solid = guided.solid

local toys = {
  pingguo = "red-apple", buwawa = guided.doll, konglong = "sauropod", zuqiu = "soccer-ball", maozi = "billed-cap", beizi = "hot-beverage",
  shoutao = "gloves", wanjuqiang = "water-pistol", ganrao_xiangjiao = "banana", ganrao_pingzi = "baby-bottle", ganrao_yanjing = "glasses",
  ganrao_xiezi = "running-shoe", ganrao_feiji = "airplane", ganrao_jiqiren = "robot",
}
local kinds = {}
for kind in pairs(toys) do kinds[#kinds + 1] = kind end
table.sort(kinds)

-- A board shows what it collects, and has three hollows for it
local hollow = picture(92, 92, rect(0, 0, 92, 92, 24, "#FFFFFF", 'opacity=".55"'))
local sign = picture(132, 132, circle(66, 66, 64, "paper", edge("sun", 6)))
local function collector(number, c, x, y, upright, wanted)
  local function at(along) return upright and { y = -along } or { x = along } end
  local w, h = upright and 150 or 470, upright and 470 or 150
  return node { "ban_" .. number, x = x, y = y, solid = true, run = { Touch = {} }, pic = solid(w, h, rect(0, 0, w, h, 34, c)),
    piece(at(-160), { pic = sign }), each(3, function(n) return piece(at(n * 102 - 138), { pic = hollow }) end),
    node { "kinds", each(wanted, function(kind)
      return node { kind, off = true, piece(at(-160), { pic = toys[kind], size = 104 }), node { "slots", each(3, function(n)
        return piece(at(n * 102 - 138), { pic = toys[kind], size = 82, off = true, anim = "pop" })
      end) } }
    end) } }
end
local bin = node { "chuansongdai_huishou", y = 405, solid = true, run = { Touch = {} },
  pic = solid(250, 124, rect(0, 0, 250, 124, 30, "leaf"), circle(62, 62, 48, "white"), art("recycling-symbol", 62, 62, 72)),
  label { text = "回收", style = "button", font = 48, x = 54, edge = { 5, deep("leaf", .6) } } }

local ways = { { 180, -1, 0 }, { 270, 0, -1 }, { 0, 1, 0 }, { 90, 0, 1 } }  -- left, down, right, up
return guided.lesson {
  theme = "factory", friend = "blueberry", intro = "划到一样的格子里，没有就往上划！",
  remote = { ["划到一样的格子里，没有就往上划！"] = "送到一样的格子里，没有就按向上键！",
    ["往下划，把足球送过去！"] = "按向下键，把足球送过去！" },
  voices = { PrimaryIntroduceT14L1Prologue1 = "往下划，把足球送过去！", PrimaryIntroduceT14L1Prologue2 = "没有它的格子，往上送去回收！" },
  sounds = { T14L1CSD = "EffectEngine", T14L1DakaiJixieMen = "EffectLift", T14L1GuanbiJixieMen = "EffectHit",
    T14L1TanchuKuangRuchang = "EffectWhoosh", T14L1ZhengqueLizi = "EffectWinStar1" },
  guided.backdrop(rect(0, -120, 1600, 960, 0, down("#FFF4E0", "#FCE3C0")) .. times(16, function(i)
    return times(12, function(j) return (i + j) % 2 == 0 and rect(i * 100 - 100, j * 100 - 300, 100, 100, 0, "#FFFFFF", 'opacity=".22"') or "" end)
  end) .. rect(0, -120, 1600, 246, 0, down("#BFD6F5", "#DCEBFF")) .. rect(0, 118, 1600, 14, 0, "#8FA9D6")
    .. place({ { 560 }, { 880 } }, function(p)  -- where a tablet shows them; elsewhere the question lies over them
      return rect(p[1], 80, 250, 10, 5, "wood") .. art("package", p[1] + 50, 53, 58) .. art("toolbox", p[1] + 126, 53, 58) .. art("package", p[1] + 202, 53, 58)
    end)
    .. table.concat(each({ { 424, 132, 270, 160 }, { 906, 132, 270, 160 }, { 424, 530, 176, 160 }, { 1000, 530, 176, 160 } }, function(p, i)  -- what stands about on the floor
    local x, y, w, h = table.unpack(p)
    return rect(x, y + h - 46, w, 40, 20, "#B98A5E", 'opacity=".25"')
      .. (i == 1 and art("package", x + 84, y + 82, 112) .. art("package", x + 190, y + 94, 92) or i == 2 and art("gear", x + 84, y + 82, 116) .. art("nut-and-bolt", x + 192, y + 88, 84)
        or i == 3 and art("package", x + 88, y + 80, 112) or "")
  end))),
  steering { swipe = true },
  node { y = -56, scale = .8,
    node { "chuansongdai", each(ways, function(way, i)
      local length = way[2] == 0 and 240 or 480
      local far = 60 + length / 2
      return guided.belt { "chuansongdai" .. i .. "_spine", w = length, h = 150, angle = way[1], x = way[2] * far, y = way[3] * far, color = "#7F8CE0" }
    end) },
    node { "men", pic = solid(220, 220, rect(0, 0, 220, 220, 50, "#7C8CF0"), circle(110, 110, 88, "#EFEAFC"),
      times(4, function(i) return circle(i % 2 * 168 + 26, i // 3 * 168 + 26, 8, "sun") end)) },
    node { "wanju", node { "men_men_spine", pic = solid(170, 170, circle(85, 85, 85, "#C9CFF5"), stroke("M85 4 V166", "#8F98D8", 6)),
        run = guided.clips { kaimen = { scaleX = { 0, 1, .35, 0 } }, guanmen = { scaleX = { 0, 0, .3, 1 } } } },
      each(kinds, function(kind) return node { "wanju_" .. kind, pic = toys[kind], size = 136, off = true, anim = "pop" } end) },
    node { "arrows", each(ways, function(way, i)
      return guided.arrow { "chuansongdai_fangxiang" .. i .. "_spine", angle = way[1], x = way[2] * 290, y = way[3] * 166 }
    end) },
    bin, collector(1, "#FF9CB4", -946, 56, true, { "pingguo", "buwawa", "konglong" }),
    collector(2, "#7CC8FF", 0, -480, false, { "zuqiu", "maozi" }), collector(3, "#FFC070", 950, 56, true, { "beizi", "shoutao", "wanjuqiang" }) },
  mascot { friend = "blueberry", size = 170, x = 292, y = -238 },
}
