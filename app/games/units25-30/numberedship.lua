-- numberedship {title =, art =}: the ship with its four plates, and the saucers before it, for the lesson and its challenge
local planets, order_sign = include "units25-30/planets", include "order"
local hull = picture(580, 430, path("M60 160 Q-20 215 60 270z", "sun") .. group(clay { rim = 9, drop = 6 },
    path("M40 10 Q150 10 200 80 H90z M40 420 Q150 420 200 350 H90z", "coral"), rect(480, 196, 76, 38, 12, "stone"),
    path("M60 110 Q60 56 120 56 H340 Q490 70 524 215 Q490 360 340 374 H120 Q60 374 60 320z", down("#FFFFFF", "#DCD4F4")))
  .. circle(456, 215, 46, "sky") .. circle(456, 215, 39, "#DFF4FF")
  .. stroke("M506 139 A110 80 0 0 1 506 291", "#7DF5E8", 10), { pad = 20 })
local unchosen = picture(136, 124, rect(0, 0, 136, 124, 28, "#DFF4FF", edge("sky", 7)), { pad = 6 })
local chosen = picture(136, 124, rect(0, 0, 136, 124, 28, "#FFE766", edge("orange", 7)) .. circle(126, 8, 18, "orange") .. art("high-voltage", 126, 8, 26, { flat = "#FFFFFF" }), { pad = 14 })
local sockets = picture(300, 280, times(4, function(i) return rect((i - 1) % 2 * 160 + 2, (i - 1) // 2 * 148 + 4, 136, 124, 28, "line") end))
local ray = picture(70, 14, rect(0, 0, 70, 14, 7, "pink") .. rect(6, 4, 58, 6, 3, "#FFFFFF"))
local beam = picture(720, 620, path("M0 290 L720 0 V620 L0 330z", across({ "#FFFFFF", 0, .95 }, { "#7DF5E8", 1, .3 })))
local cell = picture(14, 28, rect(0, 0, 14, 28, 5, "leaf"))
local lost = picture(14, 28, rect(0, 0, 14, 28, 5, "line"))

return function(t)
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, intro = "排好数字，赶走飞碟！",
    voices = { PrimaryIntroduceT27L4_3 = "从小到大，先按最小的！", PrimaryIntroduceT27L4_2 = "从大到小，先按最大的！",
      T20L5FailLevel = planets.verdicts.T20L5FailLevel, T20L5PassLevel = planets.verdicts.T20L5PassLevel },
    sounds = { T27L4Jiguang = "EffectPop", T27L4Baozha = "EffectHit", T27L4B = "EffectBurst", T27L4PlaneFly = "EffectWhoosh",
      T27L4PlaneFly2 = "EffectLift", T27L4HuojianFei = "EffectWhoosh", T27L4NengliangpaoFashe = "EffectSpray" },
    planets.night "harbour", endless { "bg", pic = planets.dust, speed = 300 },
    node { "templates", off = true, node { "jiguang", pic = ray }, node { "baozha", pic = planets.burst, size = 120, run = { Anim = {} } } },
    node { "stage", y = -66, scale = .96,
      node { "dijis", each({ "pink", "orange", "teal", "grape", "sun", "coral" }, function(c, i)
        return node { "diji" .. i, off = true, node { pic = planets.saucer(c, 130), anim = "float" } }
      end) },
      node { "lasers", x = 0 },
      node { "berth", x = -330, node { "feichuan", x = -800, run = { Anim = {} },
        node { "cannon", pic = beam, x = 620, off = true, anim = "fade" }, node { pic = hull },
        node { pic = friend("orange", 74, { ground = false }), x = 166 }, node { pic = sockets, x = -50 },
        order_sign { "order", x = -50, y = -252, off = true },
        grid { "plates", columns = 2, x = -50, off = true, anim = "fade", each(4, function(i)
          return node { "shuzi" .. i, pic = unchosen, node { "kuangYixuan", pic = chosen, off = true },
            label { "number", text = "0", style = "number" }, focus(136, 124, 28) }
        end) },
        node { "yanwus", off = true, each({ { -200, 150 }, { 130, 110 }, { 100, -120 } }, function(at)
          return node { "yanwu", x = at[1], y = at[2], run = { Particles = { kind = 5, count = 10, loop = true } } }
        end) } } },
      node { "blasts", x = 0 } },
    panel { "shengmingRoot", w = 430, h = 52, r = 26, x = -360, y = 200, off = true, node { pic = "red-heart", size = 44, x = -184 },
      row { gap = 4, x = 20, y = 2, each(20, function() return node { pic = lost } end) },
      row { "ming", gap = 4, x = 20, y = 2, each(20, function() return node { pic = cell } end) } },
    node { "tishi", off = true, run = { Anim = { clips = { tishi = { x = { 0, 900, .7, 0, 2, 0, 2.6, 900 } } } } },
      each({ "pink", "teal", "sun" }, function(c, i) return node { pic = planets.saucer(c, 220), x = (i - 2) * 250, y = i % 2 * -90 } end) },
    node { "red", fill = true, alpha = 0, pic = picture(1600, 720, rect(0, 0, 1600, 720, 0, "coral")) },
    node { "huidazhengque_texiao", off = true, run = { Particles = { kind = 0, count = 30 } } },
  }
end
