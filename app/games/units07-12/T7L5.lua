-- Three places to play, each with a friend who lacks the gear, and a locker with three things to choose from.
local props = include "props"

local balls = {
  pingpangqiu = picture(36, 36, circle(18, 18, 17, ball("#FFE0B0", "orange"))),
  lanqiu = stored("basketball", 84),
  yumaoqiu = picture(64, 64, turn(-50, 32, 32, path("M24 44 L12 4 H52 L40 44z", "white", edge("stone", 3)),
    stroke("M28 44 L25 6 M36 44 L39 6", "stone", 2), path("M23 44 H41 Q41 62 32 62 Q23 62 23 44z", "coral"))),
}
local bat = picture(80, 130, group(clay { rim = 4 }, rect(31, 70, 18, 56, 8, "wood"), circle(40, 42, 39, "coral")))
local racket = picture(80, 190, stroke("M40 90 V150", "sky", 6) .. stroke("M40 150 V182", "ink", 12)
  .. oval(40, 48, 34, 44, "white", 'fill-opacity=".5" ' .. edge("sky", 7)) .. stroke("M26 12 V84 M40 6 V90 M54 12 V84 M10 32 H70 M8 48 H72 M10 64 H70", "sky", 1.5))

local function mesh(x, y, w, h)
  return rect(x, y, w, h, 2, "white", 'fill-opacity=".35" ' .. edge("white", 5))
    .. times(w // 14, function(i) return rect(x + i * 14, y, 1.5, h, 0, "ink", 'opacity=".45"') end)
    .. times(h // 14, function(i) return rect(x, y + i * 14, w, 1.5, 0, "ink", 'opacity=".45"') end)
end
local function court(c)
  return node { x = -140, y = -250, pic = picture(920, 180, path("M90 0 H830 L920 180 H0z", c, edge(c, 16))
    .. path("M108 14 H812 L890 166 H30z M460 14 V166", "none", edge("white", 5)), { pad = 10 }) }
end
local table_tennis = picture(460, 260, group(clay { rim = 4, drop = 5 }, stroke("M60 130 V250 M400 130 V250", "ink", 14),
  path("M50 60 H410 L460 140 H0z", "#2F7FE0", edge("#2F7FE0", 8))) .. path("M54 64 H406 L450 134 H10z M30 100 H430", "none", edge("white", 4))
  .. group('transform="translate(206 10) skewY(56)"', mesh(0, 0, 48, 50)), { pad = 16 })
local hoop = picture(260, 480, group(clay { rim = 5, drop = 5 }, rect(118, 100, 24, 370, 10, "#7F74B0"), rect(60, 450, 140, 30, 14, "#7F74B0"),
  rect(0, 0, 260, 160, 18, "white")) .. rect(84, 60, 92, 70, 4, "none", edge("coral", 6))
  .. stroke("M76 136 L100 214 L114 138 L130 214 L146 138 L160 214 L184 136 M88 176 H172", "#FFF3D6", 5)
  .. oval(130, 136, 58, 11, "none", edge("orange", 9)), { pad = 16 })
local net = picture(180, 380, group(clay { rim = 3, drop = 4 }, rect(0, 0, 14, 270, 7, "sun"), rect(160, 96, 16, 284, 8, "sun"))
  .. group('transform="translate(10 10) skewY(32)"', mesh(0, 0, 154, 98)), { pad = 12 })

-- `at`: where the ball arrives; `side`: to where the friend plays; `flight`: of the ball, from there
local sports = {
  { root = "pinpangQiu_stage", ball = "pingpangqiu", move = "daqiu", gear = { "soccer-ball", "ping-pong", "boxing-glove" },
    at = { -30, -90 }, side = -1, holds = bat, place = { court "#F2A08A", node { pic = table_tennis, x = -330, y = -170 } },
    flight = { x = { 0, 0, 1, -500, 2, 0 }, y = { 0, 0, .25, 70, .7, -40, 1, 30, 1.3, 70, 1.75, -40, 2, 0 } } },
  { root = "lanqiu_stage", ball = "lanqiu", move = "toulan", gear = { "american-football", "basketball", "badminton" },
    at = { -55, -112 }, side = -1, place = { court "#F0B878", node { pic = hoop, x = -410, y = -30 } },
    flight = { x = { 0, 0, .9, -355 }, y = { 0, 0, .55, 320, 1.3, -140, 1.5, -70, 1.7, -140 } } },
  { root = "yumaoqiu_stage", ball = "yumaoqiu", move = "daqiu", gear = { "ping-pong", "baseball", "badminton" },
    at = { -325, -90 }, side = 1, holds = racket, place = { court "#4FBF9A", node { pic = net, x = -120, y = -140 } },
    flight = { x = { 0, 0, 1.5, 500 }, y = { 0, 0, .7, 270, 1.5, -170 } } },
}

local function stage(sport, number)
  local swing = { turn = { 0, 30 * sport.side, .2, -40 * sport.side, .7, 0 } }
  local clip = { ease = "thrown", parts = { flying = sport.flight, held = swing, mimile = { y = { 0, 0, .2, 40, .4, 0 } } } }
  return node { sport.root, off = true,
    node { "content_stage" .. number, x = -1200, sport.place,
      node { "mimile_spine", x = sport.at[1], y = sport.at[2], run = { Anim = { clips = { [sport.move] = clip } } },
        mascot { "mimile", friend = "strawberry", size = 260, x = -125 * sport.side, y = -60, arms = "hold" },
        node { "inPlay", off = true, node { "held", x = -14 * sport.side, y = -84, sport.holds and node { pic = sport.holds, y = sport.holds.h / 2 - 14 } },
          node { "flying", pic = balls[sport.ball] } } } },
    node { "choices", x = 480, y = -54, scale = .85, each(sport.gear, function(thing, i)
      return props.choice { ("choice%d_stage%d"):format(i, number), shows = thing, size = 196, y = (2 - i) * 217 }
    end) } }
end

return lesson {
  theme = "meadow", intro = "帮莓莓选装备！", ask = "打乒乓球，要用哪一个？",
  voices = { "打篮球，要用哪一个？", "打羽毛球，要用哪一个？" },
  sounds = { T7L4BigPicEnter = "EffectWhoosh", T7L4BigPicQuit = "EffectCardFly", T7L4ChoiceItem = "EffectPop",
    T7L4AllQuit = "EffectDiu", T7L5Pingpang = "EffectLottoTable", T7L5Lanqiu = "EffectDrum", T7L5Yumao = "EffectCardFly" },
  node { "bgs", run = { Backgrounds = {} }, backdrop "meadow", backdrop "forest", backdrop "fair" },
  node { pic = props.shelves("sky"), x = 480, y = -54, scale = .85 },
  each(sports, stage),
  each(sports, function(sport) return node { sport.ball, pic = balls[sport.ball], off = true } end),
}
