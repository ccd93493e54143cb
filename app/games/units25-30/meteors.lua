-- meteors {title =, art =}: a ship below a sky of meteors, for the lesson and its challenge
local planets = include "units25-30/planets"
local rock = picture(124, 124, path(curve { 62, 2, 104, 16, 122, 60, 106, 106, 60, 122, 18, 104, 2, 60, 20, 20 }, ball("#FFD9A8", "#D6814A"), clay { rim = 8 })
  .. circle(42, 42, 15, "#B5693A") .. circle(86, 66, 11, "#B5693A") .. circle(52, 90, 9, "#B5693A"), { pad = 6 })
local ray = picture(18, 56, rect(0, 0, 18, 56, 9, "#7DF5E8") .. rect(5, 5, 8, 46, 4, "#FFFFFF"))

return function(t)
  local intro = "推圆盘，对准石头，按星星！"
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, intro = intro,
    remote = { [intro] = "按左右键对准石头，按确定键！" }, voices = planets.verdicts,
    sounds = { T27L3HuojianFei = "EffectWhoosh", T27L3Jiguang = "EffectPop" },
    planets.night "far", endless { "bg", pic = planets.dust, downwards = true, speed = 300 },
    node { "templates", off = true, node { "yunshi_template", pic = rock }, node { "jiguang", pic = ray },
      node { "baozha_texiao", pic = "collision", size = 120, run = { Anim = {} } } },
    steering { keys = { { "Attack", x = -96, y = 96 } } }, planets.stick {},
    node { "lasers", x = 0 }, node { "meteors", x = 0 }, node { "blasts", x = 0 },
    node { "feichuan", y = -519, node { pic = planets.ship(104), anim = "breathe" },
      node { "feichuanBaozha", pic = "collision", size = 150, off = true, anim = "pop" } },
  }
end
