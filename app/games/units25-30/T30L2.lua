local fleet, planets = include "fleet", include "planets"

local function saucer(c)
  return node { "saucer", run = fleet.moves({ baozha = fleet.vanish, tip = { scale = { 0, 1, .4, 1.35, .8, 1, 1.2, 1.35, 1.6, 1, 2, 1.35, 2.4, 1 } } }, { EnemyCtrl = {} }),
    node { pic = fleet.saucer(c, 260), y = 30 }, node { y = -50, pic = picture(150, 104, rect(0, 0, 150, 104, 36, "paper", edge(deep(c, .2), 7)), { pad = 5 }) },
    label { "number", text = "27", style = "number", font = 88, y = -46 },
    node { "shield", off = true, pic = picture(320, 320, circle(160, 160, 154, glow({ "#7DF5E8", .5, .1 }, { "#7DF5E8", 1, .8 }), edge("#FFFFFF", 6))) } }
end
local function arrow(name, sign, side)
  return node { name, at = side, x = side == "left" and 50 or -50, y = -190, w = 100, h = 120, solid = true, run = { Touch = {} }, node { pic = icon_picture(sign, 84, "sun"), anim = "pulse" } }
end
local sight = picture(220, 220, times(4, function(i) return turn(i * 90, 110, 110, stroke("M8 58 V8 H58", "ink", 16), stroke("M8 58 V8 H58", "#FFD91F", 9)) end), { pad = 4 })
local rocket = picture(30, 76, path("M9 56 L15 76 L21 56z", "sun") .. path("M15 0 Q30 18 25 46 L30 60 H0 L5 46 Q0 18 15 0z", "coral", edge("#FFFFFF", 2)), { pad = 2 })

-- The city that the ship guards runs on below the whole sky.
local roll = dice(30)
local city = picture(2720, 330, place({ { 90, "sky", 52 }, { 170, "pink", 34 }, { 560, "teal", 44 }, { 900, "sun", 30 }, { 962, "sky", 48 }, { 1330, "pink", 50 }, { 1410, "teal", 32 },
    { 1760, "sky", 40 }, { 1830, "sun", 52 }, { 2190, "teal", 48 }, { 2262, "pink", 30 }, { 2600, "sky", 54 } }, function(p)
  return planets.dome(p[1], 122 - math.sin(p[1] / 260) * 14, p[3], p[2]) end)
  .. path("M0 120 " .. times(34, function(i) return ("L%g %g "):format(i * 80, 120 - math.sin(i * 80 / 260) * 14) end) .. "V330 H0z", down("#B98FE0", "#7A4FBE"))
  .. times(40, function(i) return oval(i * 67 - 20, 160 + roll() * 150, 16 + roll() * 30, 5 + roll() * 5, "#5F3AA6", 'opacity=".5"') end))

return lesson {
  theme = "space", banners = true, friend = "blueberry", intro = "算一算，打拿着答案的飞碟！", voices = fleet.verdicts("T30L2", { "划一划，找一找！" }),
  remote = { ["划一划，找一找！"] = "按左右方向键，找一找！" },
  sounds = fleet.sounds("T30L2", { QuestionPop = "Pop", LaserSphere = "Diu", Missile = "Whoosh", Alert = "Horn", Blast = "Burst", Shield = "Clink", Transition = "Whoosh" }),
  fleet.night "dawn", node { "enemy", off = true, each({ "coral", "teal", "grape", "orange" }, saucer) },
  node { "bullet", off = true, pic = picture(80, 80, circle(40, 40, 40, glow({ "#FFFFFF", .3, 1 }, { "#35E0C8", .7, 1 }, { "#35E0C8", 1, 0 }))) },
  fleet.blast("missileEffect"), fleet.blast("enemyBlast", 220),
  node { "sky", y = -90,
    node { "bg", node { pic = city, x = 640, y = -225 }, node { "enemyParent", x = 0 }, node { "sight", pic = sight, off = true }, node { "poolParent", x = 0 } },
    node { "plane", pic = fleet.ship(130), y = -196, run = fleet.moves { doudong = { x = { 0, 0, .06, 14, .16, -12, .26, 9, .36, -5, .45, 0 } } } },
    node { "missile", pic = rocket, off = true } },
  node { "effects", x = 0 }, fleet.alarm "redScreen",
  panel { "questionPanel", w = 450, h = 84, r = 30, y = 204, color = "#FFF3C4", off = true,
    label { "numbers", text = "9 + 9 + 9 =", style = "number", font = 52, x = -48, y = 4 }, label { "answer", text = "?", style = "number", font = 56, color = "#C2385A", x = 160, y = 4 } },
  health { "hp" }, steering {}, node { "touchPanel", fill = true, run = { TestClick = {} } },
  arrow("leftArrow", "back", "left"), arrow("rightArrow", "next", "right"), node { "front", run = { ScreenWipe = {} } },
}
