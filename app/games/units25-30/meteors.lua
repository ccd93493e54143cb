-- meteors {title =, art =}: a ship below a sky of meteors, for the lesson and its challenge
local planets = include "units25-30/planets"
local rock = picture(124, 124, path(curve { 62, 2, 104, 16, 122, 60, 106, 106, 60, 122, 18, 104, 2, 60, 20, 20 }, ball("#EEF0FA", "#8A90B6"), clay { rim = 8 })
  .. circle(42, 42, 15, "#6F759E") .. circle(86, 66, 11, "#6F759E") .. circle(52, 90, 9, "#6F759E"), { pad = 6 })
local ray = picture(18, 56, rect(0, 0, 18, 56, 9, "#7DF5E8") .. rect(5, 5, 8, 46, 4, "#FFFFFF"))
local sky = picture(1280, 720, place({ { 330, 190, 290, "#FF8FD0" }, { 860, 400, 330, "#5FD0FF" }, { 420, 560, 260, "#B08CFF" } }, function(p)
  return oval(p[1], p[2], p[3], 120, glow({ p[4], 0, .38 }, { p[4], 1, 0 })) end) .. planets.specks
  .. faint(.5, planets.spiral(480, 250, 84, "#8FD8FF"), planets.spiral(820, 590, 96, "#FFB0E0"), planets.spiral(1010, 150, 60, "#FFE0A0"), planets.spiral(250, 470, 66, "#C9A6FF"))
  .. place({ { 620, 120 }, { 340, 380 }, { 700, 430 }, { 1080, 360 }, { 560, 640 } }, function(p) return path(star_path(p[1], p[2], 14, .35, 4), "#FFF3B0") end))
-- What the ship guards: a moon with its little domes
local moon = picture(1600, 420, move(0, 100, hill({ -40, 40, 240, 6, 480, 36, 800, 52, 1120, 36, 1360, 4, 1640, 40 }, down("#B8A6EE", "#7F6CC8"), .8),
  planets.dome(520, 42, 50, "sky") .. planets.dome(438, 36, 32, "pink") .. planets.dome(1092, 42, 44, "teal") .. planets.dome(1170, 34, 30, "sun"),
  hill({ -40, 84, 300, 62, 800, 80, 1300, 60, 1640, 84 }, down("#A592E2", "#6653B4"), .7),
  place({ { 640, 98, 34 }, { 900, 92, 24 }, { 460, 104, 22 }, { 1040, 108, 40 }, { 760, 150, 60 }, { 1180, 160, 70 }, { 420, 180, 70 } }, function(p)
    return oval(p[1], p[2], p[3], p[3] * .26, "#5A48A6") .. oval(p[1], p[2] + 3, p[3] * .86, p[3] * .19, "#7A68C4")
  end)))

return function(t)
  local intro = "推圆盘，对准石头，按星星！"
  return lesson {
    theme = "space", title = t.title, art = t.art, banners = true, intro = intro,
    remote = { [intro] = "按左右方向键对准石头，按确定键！" }, voices = planets.verdicts,
    sounds = { T27L3HuojianFei = "EffectWhoosh", T27L3Jiguang = "EffectPop" },
    planets.night "dawn", endless { "bg", pic = sky, downwards = true, speed = 300 }, node { pic = moon, y = -370 },
    node { "templates", off = true, node { "yunshi_template", pic = rock }, node { "jiguang", pic = ray },
      node { "baozha_texiao", pic = planets.burst, size = 120, run = { Anim = {} } } },
    steering { keys = { { "Attack", at = "right", x = -96, y = -128 } } },  -- above the ship, which would hide them
    planets.stick { at = "left", x = 110, y = -120 },
    node { "lasers", x = 0 }, node { "meteors", x = 0 }, node { "blasts", x = 0 },
    node { "feichuan", y = -519, node { pic = planets.ship(124), anim = "breathe" },
      node { "feichuanBaozha", pic = planets.burst, size = 150, off = true, anim = "pop" } },
  }
end
