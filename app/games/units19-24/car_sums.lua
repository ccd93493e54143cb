-- car_sums {title =, art =}: a road of three lanes under a signboard, for the lesson and its challenge
local stage, vista = include "units19-24/stagecraft", include "vista"
local lanes = { -262, -110, 42 }

local verge = vista("verge", rect(0, 0, 1600, 720, 0, down("#7FD0FF", { "#E9FAFF", .24 }, { "#E9FAFF", 1 }))
  .. clouds { { 260, 110, .7, .8 }, { 1330, 100, .8, .8 } }
  .. hill({ -40, 160, 300, 110, 640, 156, 1000, 116, 1300, 100, 1640, 150 }, "#C4E9C0")
    .. hill({ -40, 176, 400, 160, 800, 178, 1200, 158, 1640, 174 }, down("#B3E67E", "#79CF63")))
-- A street with a pavement before its houses; the arrows show the way. Only a tablet shows its near side.
local function house(x, w, h, c, roof)
  return rect(x, 118 - h, w, h, 8, down(light(c, .45), c)) .. path(("M%g %g L%g %g L%g %gz"):format(x - 10, 120 - h, x + w / 2, 84 - h, x + w + 10, 120 - h), roof, edge(roof, 7))
    .. times(w // 40, function(i) return rect(x + i * 40 - 30, 130 - h, 24, 26, 5, "#FFF3B8", edge("#FFFFFF", 3)) end) .. rect(x + w / 2 - 11, 86, 22, 32, 6, deep(c, .35))
end
local road = picture(1280, 740, house(40, 120, 74, "#FFB08A", "#E2685C") .. house(420, 90, 62, "#9CCBFF", "#5F8FE0") .. house(680, 130, 78, "#FFD873", "#F08A4A")
  .. house(1010, 100, 66, "#CDB4FF", "#8A6CE0") .. place({ { 210, 90 }, { 262, 74 }, { 350, 96 }, { 574, 86 }, { 630, 70 }, { 880, 96 }, { 940, 80 }, { 1170, 90 }, { 1232, 78 } },
    function(p) return tree(p[1], 122, p[2], "#6CC25A") end)
  .. rect(-2, 114, 1284, 28, 0, down("#F7EAD2", "#E5CFA8")) .. times(16, function(i) return rect(i * 80 - 60, 114, 3, 22, 0, "#CBB288") end)
  .. rect(-2, 136, 1284, 12, 0, "#FFFFFF") .. times(16, function(i) return rect(i * 80 - 78, 136, 40, 12, 0, "coral") end)
  .. rect(-2, 148, 1284, 454, 0, down("#A59CD0", "#978CC4")) .. rect(-2, 298, 1284, 152, 0, down("#B4ABDC", "#A89ED2")) .. times(60, function(i)
    return oval(i * 213 % 1270 + 5, 160 + i * 97 % 430, 6, 2.5, i % 2 == 0 and "#FFFFFF" or "#4F4488", 'opacity=".16"') end)
  .. times(16, function(i) return rect((i - 1) % 8 * 160 + 30, 293 + (i - 1) // 8 * 152, 96, 10, 5, "#FFFFFF", 'opacity=".9"') end)
  .. times(9, function(i) return rect(920, i * 50 + 112, 84, 26, 5, "#FFFFFF", 'opacity=".34"') end)  -- a crossing, and the trees' shade
  .. place({ { 230, 168, 110 }, { 350, 164, 70 }, { 600, 168, 104 }, { 900, 166, 96 }, { 1170, 168, 96 } }, function(p)
    return faint(.2, oval(p[1], p[2], p[3], p[3] * .3, "#2E2468"), oval(p[1] + p[3] * .5, p[2] + 12, p[3] * .6, p[3] * .22, "#2E2468")) end)
  .. place({ { 460, 372 }, { 1080, 470 } }, function(p) return oval(p[1], p[2], 30, 13, "#6A5F9C") .. oval(p[1], p[2] - 2, 25, 10, "#8F86BC") end)
  .. times(3, function(i) return path(("M%g %g h74 v-20 l44 32 l-44 32 v-20 h-74z"):format(150 + i * 310, 212 + (i - 1) * 152), "#FFFFFF", 'opacity=".28"') end)
  .. rect(-2, 602, 1284, 10, 0, "#FFFFFF") .. times(16, function(i) return rect(i * 80 - 78, 602, 40, 10, 0, "coral") end)
  .. rect(-2, 612, 1284, 130, 0, down("#8ED96B", "#74C95C")) .. place({ { 120, 676, 90 }, { 430, 692, 110 }, { 850, 676, 84 }, { 1140, 694, 116 } }, function(p)
    return bush(p[1], p[2], p[3], "#5DB955") end)
  .. blossoms { { 250, 670 }, { 300, 696, 26 }, { 590, 662 }, { 670, 696, 28 }, { 750, 666 }, { 970, 694, 26 }, { 1030, 664 } }, { pad = 2 })
local crate = picture(136, 132, group(clay { rim = 5, drop = 5 }, rect(0, 0, 136, 132, 16, "orange"))
  .. stroke("M14 14 L122 118 M122 14 L14 118", deep("orange", .2), 10) .. circle(68, 64, 52, "#FFF8E6"), { pad = 14 })
local function shaking(far) return { x = { 0, 0, .1, -far, .25, far / 3, .4, -far / 3, .6, 0 }, turn = { 0, 0, .1, 8, .3, -5, .6, 0 } } end
local driving = { clips = { che1 = { loop = true, y = { 0, 0, .12, 3, .24, 0 } },
  che2 = { loop = true, y = { 0, 0, .15, 6, .3, 0 }, turn = { 0, -2, .15, 2, .3, -2 } }, zhendong1 = shaking(30), zhendong2 = shaking(50) } }

return function(t)
  local words = "算一算，上下划，开到答案那里！"
  return lesson {
    theme = "city", title = t.title, art = t.art, banners = true, friend = "pear", intro = words,
    remote = { [words] = "算一算，按上下键，开到答案那里！" },
    voices = { PrimaryIntroduceT20L5 = words, T20L5FailLevel = "再试一次！", T20L5PassLevel = "闯关成功！" },
    sounds = { T20L5CarMove = "EffectEngine", T20L5CarUpDown = "EffectCardFly", T20L5Question = "EffectPop",
      T20L5Bomb1 = "EffectBurst", T20L5Bomb2 = "EffectCrash" },
    verge, endless { "bg", pic = road, y = -106 },
    node { "bombBox", each(lanes, function(y, i)
      return node { "box" .. i, x = 880, y = y, pic = crate, off = true, label { "num", text = "1", style = "head", font = 64, y = 2 } }
    end) },
    node { "car", x = -847, y = lanes[2], run = { Lanes = { places = lanes, secondsALane = .2 }, Anim = driving },
      node { "smoke", pic = "dashing-away", flip = true, size = 70, x = -124, y = -20, off = true },
      mascot { friend = "pear", size = 92, x = -14, y = 36 },
      node { y = -16, pic = picture(200, 96, path("M130 30 L138 0 L162 30z", "#BFEAFF")
        .. group(clay { rim = 6, drop = 4 }, path("M4 40 Q4 22 24 22 H52 L62 34 H124 L132 26 Q198 28 198 62 V76 H4z", "coral"))
        .. circle(188, 50, 8, "sun") .. times(2, function(i) return circle(i * 104 - 56, 76, 20, "ink") .. circle(i * 104 - 56, 76, 9, "cloud") end),
        { pad = 12 }) } },
    stage.flash { "bang", size = 220 },
    node { "sumBoard", y = 186, off = true, pic = stage.board(430, 116), run = { Anim = {} },
      node { scale = 1.2, y = 4, label { "questionText", text = "1+1+1=?", style = "head", font = 52 } } },
    health { "hp", of = 2 }, steering { swipe = true }, wipe {},
  }
end
