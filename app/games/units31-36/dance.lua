-- dance {title =, art =, ...}: two little stages in the ballroom, and the moves to choose below them
local puppet, castle = include "puppets", include "units31-36/castle"

-- Eight moves that differ at a glance. Each takes its pose quickly and holds it for most of its time.
local function held(value, rest) return { 0, rest or 0, .2, value, 1.1, value, 1.3, rest or 0 } end
local function beat(one, other) return { 0, 0, .2, one, .42, other, .65, one, .88, other, 1.1, one, 1.3, 0 } end
local moves = {
  A = { armL = beat(-135, -115), armR = beat(135, 115), mood = "glad" },                        -- both hands up
  B = { armL = beat(-85, -45), armR = beat(85, 45) },                                           -- wings
  C = { turn = held(32), armR = held(140), up = held(-.03) },                                   -- a bow to the side
  D = { up = { 0, 0, .32, .2, .65, 0, .97, .2, 1.3, 0 }, armL = held(20), armR = held(-20), scaleX = held(.85, 1), ease = "thrown" },  -- jumps
  E = { legL = held(-88), legR = held(88), up = held(-.15), armL = held(110), armR = held(-110) },  -- the splits
  F = { flip = { 0, 0, 1.3, 720 }, armL = held(-30), armR = held(30), ease = "even" },          -- a spin
  G = { turn = held(-75), legL = held(-30), legR = held(70), armR = held(60), armL = held(-40) },  -- a swallow
  H = { turn = held(180), armL = held(-140), armR = held(140), legL = beat(-35, 0), legR = beat(35, 0) },  -- a handstand
}

local function stage(name, dancer, kind, tone, x)
  local curtain = path("M14 14 H96 Q86 150 14 230z", "coral")
  return node { name, x = x, pic = picture(460, 400, rect(0, 0, 460, 400, 36, "sun", drop(8, 8, .3)) .. rect(14, 14, 432, 372, 24, glow("white", light(tone, .55)))
    .. rect(14, 336, 432, 50, 18, "wood") .. oval(230, 358, 120, 15, "#FFF3B0", 'opacity=".7"')
    .. group(clay { rim = 6 }, curtain, group('transform="translate(460 0) scale(-1 1)"', curtain)), { pad = 22 }),
    puppet { dancer, kind = kind, size = 260, y = -32, clips = moves } }
end

local function move_button(i)
  return card { "Button_" .. i, w = 176, h = 158, y = 14, off = true, puppet { "dancer", kind = "guard", size = 112, y = 8, clips = moves },  -- a handstand, too, stays on its card
    node { "order", x = 68, y = 66, off = true, anim = "pop", pic = picture(60, 60, circle(30, 30, 28, deep("leaf", .2), edge("white", 4))),
      label { "Text", text = "1", style = "button", font = 40, edge = false } } }
end

return function(t)
  return lesson {
    theme = "party", title = t.title, art = t.art, friend = "strawberry", intro = "跟着守卫学跳舞！",
    voices = { PrimaryIntroduceT33L5_1 = "看仔细，记住跳舞的顺序！", PrimaryIntroduceT33L5_2 = "守卫刚才怎么跳？照样子点！" },
    sounds = { T33L5TextureEnter = "EffectWhoosh", T33L5TextureOut = "EffectCardFly", T33L5DanceBGM = "EffectDance", T33L5XiaoXingCorrect = "EffectGiggle" },
    castle.hall("#B48CF5", 520),
    node { "timu", y = 38, stage("kuang1", "shouwei_spine", "guard", "sky", -1060), stage("kuang2", "xiaoxing_spine", "bear", "leaf", 1060) },
    node { "tiban", y = -620, each(5, move_button) }, kids_of(t),
  }
end
