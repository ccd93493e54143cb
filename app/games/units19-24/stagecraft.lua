-- Friends and beasts that chase and tussle, flashes and the count before a start. The rules' side is Stagecraft.h.
local burst = include "burst"
local parts = {}

-- `way`: 1 for one who faces right, -1 for left
local function clips(way)
  local function lunge(far, time) return { x = { 0, 0, time * .3, -14 * way, time * .6, far * way, time, 0 } } end
  local function reel(far, time)
    return { x = { 0, 0, time * .3, -far * way, time, 0 }, turn = { 0, 0, time * .3, 16 * way, time, 0 } }
  end
  local trot = { loop = true, y = { 0, 0, .16, 12, .32, 0 }, turn = { 0, -2, .16, 2, .32, -2 } }
  local bow = { y = { 0, 0, .2, 44, .4, 0, .6, 24, .8, 0 }, ease = "thrown" }
  local fall = { turn = { 0, 0, .5, 80 * way }, x = { 0, 0, .5, -50 * way }, y = { 0, 0, .2, 50, .5, -24 } }
  return {
    daiji = { loop = true, seconds = 2.4, scaleY = .02, feet = true }, zou = trot, pao = trot,
    ruchang = { x = { 0, -460 * way, 1, 0 }, y = { 0, 0, .17, 20, .33, 0, .5, 20, .67, 0, .83, 20, 1, 0 } },
    liangxiang = bow, dengchang = bow, huanhu = bow,
    gongji = lunge(40, .4), gongji1 = lunge(40, .5), gongji2 = lunge(90, .8), kaiqiang = reel(24, .4),
    rengzhadan = { turn = { 0, 0, .25, -22 * way, .6, 0 } },
    beigongji = reel(50, .6), beigongji1 = reel(40, .5), baozha = reel(50, .5), shibai = fall, pudao = fall,
    beigongji2 = { x = { 0, 0, .9, -520 * way }, y = { 0, 0, .9, 260 }, turn = { 0, 0, .9, 300 * way } },
  }
end

-- actor{"xiniu", way = -1, clips = {...}, ...}: its children move as one; own clips replace those of the same name
function parts.actor(t)
  local all = clips(t.way or 1)
  for name, clip in pairs(t.clips or {}) do all[name] = clip end
  return piece(t, { run = { Anim = { clips = all } } }, "way clips")
end

function parts.flash(t) return piece(t, { pic = burst(170), off = true, run = { Anim = {} } }) end

function parts.count_in(t)
  return label(piece(t, { text = "3", style = "title", font = 150, edge = { 10, "#C2385A" }, off = true }))
end

-- A sandy way across the screen
function parts.trail(y, tone)
  tone = tone or "#F3D9A4"
  return node { y = y, pic = picture(1600, 130, rect(-9, 0, 1618, 130, 0, deep(tone, .14))
    .. rect(-9, 8, 1618, 114, 0, down(light(tone, .2), tone))
    .. times(16, function(i) return oval(i * 100 - 40, 30 + i * 37 % 76, 13, 5, deep(tone, .12)) end)) }
end

-- A wooden board with a pale face
function parts.board(w, h, face, wood)
  wood = wood or "wood"
  return picture(w, h, rect(0, 6, w, h - 6, 34, deep(wood, .34), drop(10, 10, .3))
    .. rect(0, 0, w, h - 8, 34, down(light(wood, .3), wood)) .. rect(14, 14, w - 28, h - 36, 24, face or "#FFF8E6"),
    { pad = 26 })
end

return parts
