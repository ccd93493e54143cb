local planets = include "planets"
return lesson {
  theme = "space", intro = "飞碟刚才怎么飞？照样子点！", friend = "plum",
  sounds = { T26L1XingqiuChuxian = "EffectPop", T26L1FeidieFei = "EffectRotor", T26L1Cuowu = "EffectHit",
    T26L1JiqirenShengli = "EffectFinishLevel" },
  planets.night "rose", mascot { friend = "plum", size = 130, x = -566, y = -280 },
  node { "pathPoint", off = true, pic = picture(12, 12, circle(6, 6, 6, "#FFE766")) }, node { "luxian", x = 0 },
  node { "stars", each(8, function(i)
    return node { "xingqiu" .. i, size = 168, off = true, node { "xingqiu", pic = planets.planet(i, 168), anim = "pop" }, focus(156, 156, 78) }
  end) },
  node { "feidie", off = true, pic = planets.saucer("pink", 144), run = { Anim = {} } },
  node { "rivlo", off = true, node { pic = include "robots".whole("teal"), w = 91, h = 126, x = 62, y = 30, anim = "hop" } },
}
