-- A chase through the halls of a museum. The thief throws a relic, and four stands rise with relics much like it.
local animals = include "animals"

-- Relics in a box of 140
local function statue(c, arms)
  return rect(38, 118, 64, 20, 6, deep(c, .2)) .. path("M48 120 L56 52 H84 L92 120z", c) .. circle(70, 32, 21, c)
    .. stroke(arms, c, 13) .. circle(62, 30, 3, "ink") .. circle(78, 30, 3, "ink") .. stroke("M64 40 q6 5 12 0", "ink", 2.5)
end
local bodies = { round = "M50 6 H90 L82 34 Q128 56 116 100 Q108 126 90 136 H50 Q32 126 24 100 Q12 56 58 34z",
  slim = "M48 6 H92 Q76 34 88 60 Q108 100 88 136 H52 Q32 100 52 60 Q64 34 48 6z" }
local patterns = {
  dots = function(c) return times(3, function(i) return circle(i * 26 + 18, 86, 10, c) end) end,
  stripes = function(c) return stroke("M36 72 H104 M32 88 H108 M38 104 H102", c, 8) end,
  zigzag = function(c) return stroke("M32 98 l13 -24 l13 24 l12 -24 l12 24 l13 -24 l13 24", c, 7) end,
  star = function(c) return path(star_path(70, 90, 27), c) end,
}
local function vase(body, c, pattern, ink) return path(bodies[body], c) .. patterns[pattern](ink) end
local function cauldron(legs, ears)
  local bronze = "#4FB39A"
  return stroke(legs == 3 and "M38 96 L28 132 M70 100 V132 M102 96 L112 132" or "M44 96 L38 132 M96 96 L102 132", deep(bronze, .2), 12)
    .. (ears == "round" and circle(36, 24, 13, "none", edge(bronze, 8)) .. circle(104, 24, 13, "none", edge(bronze, 8))
      or path("M22 42 L32 4 L52 42z M88 42 L108 4 L118 42z", bronze))
    .. path("M14 38 H126 Q128 106 70 106 Q12 106 14 38z", bronze) .. stroke("M30 62 H110", "sun", 7)
end
local stages = {
  { thrown = 1, { "diaoxiang1_1", statue("#E0A84A", "M56 62 L30 44 L28 16 M84 62 L110 44 L112 16") },
    { "diaoxiang1_2", statue("#E0A84A", "M56 62 L36 82 L34 106 M84 62 L104 82 L106 106") },
    { "huaping1_1", vase("round", "#E0A84A", "stripes", "#9A6238") }, { "huaping1_2", vase("slim", "#E0A84A", "star", "#9A6238") } },
  { thrown = 3, { "huaping2_1", vase("round", "#3F7BE0", "dots", "white") }, { "huaping2_2", vase("round", "#3F7BE0", "stripes", "white") },
    { "huaping2_3", vase("round", "#3F7BE0", "zigzag", "white") }, { "huaping2_4", vase("round", "#3F7BE0", "star", "white") } },
  { thrown = 4, { "wenwu3_1", cauldron(2, "round") }, { "wenwu3_2", cauldron(2, "pointed") },
    { "wenwu3_3", cauldron(3, "pointed") }, { "wenwu3_4", cauldron(3, "round") } },
}
local function relic(it, size)
  return picture(size or 140, size or 140, zoom((size or 140) / 140, group(clay { rim = 5 }, it[2])), { pad = 8 })
end
local function place(k) return (k - 2.5) * 260 - 40 end

local function exhibits(stage, i)
  return node { "relics" .. i, each(stage, function(it, k)
    return node { it[1], x = place(k), y = -200, w = 196, h = 190, button = true, off = true, focus(186, 182, 34),
      run = animals.acts { xuanzhong = { scale = { 0, 1, .15, 1.15, .3, 1 } } }, node { "picture", pic = relic(it, 172) } }
  end) }
end
-- Caught, it comes to rest in the policeman's arms; missed, it falls and breaks.
local function thrown(stage, i)
  local name = "rengwenwu" .. i
  return node { "timu" .. i, off = true, halo { "glow", size = 230 },
    node { "picture", pic = relic(stage[stage.thrown], 172), scale = .94 },
    node { "shards", pic = (include "burst")(170), off = true, anim = "pop" },
    run = { Anim = { clips = {
      [name .. "_yes"] = { x = { 0, 0, .6, 230 }, y = { 0, 0, .25, 30, .6, -150 }, turn = { 0, 0, .6, -20 }, scale = { 0, 1, .6, .6 } },
      [name .. "_no"] = { y = { 0, 0, 1, -190 }, turn = { 0, 0, 1, 70 }, ease = "thrown" } } } } }
end

local hall = picture(1280, 960, rect(-2, 0, 1284, 450, 0, down("#FFF0E2", "#FFD9C2")) .. rect(-2, 450, 1284, 510, 0, down("#F3E9FF", "#BFA9EA"))
  .. times(5, function(row) return times(9, function(i)  -- marble in lozenges
    local x, y = i * 160 - 160 + row % 2 * 80, 600 + row * 80 - 80
    return path(("M%g %g l80 40 l-80 40 l-80 -40z"):format(x, y), "#FFFFFF", ('opacity="%g"'):format(.42 - row * .05)) end) end)
  .. rect(-2, 476, 1284, 134, 0, down("#F07A9A", "#DB5580")) .. rect(-2, 486, 1284, 9, 0, "#FFD873") .. rect(-2, 591, 1284, 9, 0, "#FFD873")
  .. times(16, function(i) return path(star_path(i * 80 - 40, 543, 13, .5, 4), "#FFA9C0") end)
  .. rect(-2, 438, 1284, 16, 0, "#FFFFFF") .. times(4, function(i)
    local x = i * 320 - 300
    return rect(x, 0, 64, 450, 0, across("#FFFFFF", "#FFF6E8", "#DCC6E8")) .. rect(x - 12, 420, 88, 34, 9, "#FFFDF6") .. rect(x - 6, 412, 76, 9, 4, "#E8B24A")
      .. art("framed-picture", x + 186, 310, 110, { alpha = .6 })
  end), { pad = 2 })
local stand = picture(214, 70, group(clay { rim = 6, drop = 5 }, rect(20, 16, 174, 54, 8, "#FFFDF6"), rect(0, 0, 214, 24, 10, "sun")) .. rect(30, 38, 154, 8, 4, "#E8B24A"), { pad = 14 })
local running = { loop = true, y = { 0, 0, .15, 16, .3, 0 }, turn = { 0, 6, .15, 10, .3, 6 } }

local ask = "小偷扔的是哪件宝物？"
return lesson {
  theme = "museum", intro = ask, friend = "blueberry", voices = { T11L5Xiaotouzhanshu = "小偷，站住！" },
  sounds = { T11L5Paobu = "EffectLottoTable", T11L5Paochu = "EffectDiu", T11L5Tiaojie = "EffectJump", T11L5Wupingsui = "EffectCrash",
    T7L4ChoiceItem = "EffectPop", T7L4ChoiceItemDisappear = "EffectCardFly" },
  endless { "bg", pic = hall },
  node { "chase", y = 90,
    node { "xiaotou", x = 920, pic = animals.pic("xiaotou", 190),
      run = animals.acts { xiaotoupaobu = running, huitou = { flip = { 0, 0, .2, 180, .8, 180, 1, 0 } } } },
    node { "jingcha", x = 920, y = -95, pic = animals.pic("jingcha", 210), node { "tears", pic = "sweat-droplets", size = 70, x = 80, y = 70, off = true },
      run = animals.acts { jingchapaobu = running, jingcha_jump = { y = { 0, 0, .4, 90, .9, 0 }, ease = "thrown" },
        jingcha_ku = { loop = true, scaleY = { 0, 1, .25, .9, .5, 1 }, feet = true } } },
    each(stages, thrown), node { "lizidonghua", x = 90, y = 40, pic = "sparkles", size = 220, off = true } },
  node { "stands", each({ "panel1", "panel2", "panle3", "panle4" }, function(name, k)
    return node { name, pic = stand, x = place(k), y = -316, off = true }
  end) },
  each(stages, exhibits),
}
