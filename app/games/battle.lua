-- Figures and shots of a battle that answers decide (common/Battle.h).
local burst = include "burst"
local battle = {}

-- fighter{"boss", pic = "dragon", size = 200, faces = -1}: one who looks to the right, or with -1 to the left
function battle.fighter(t)
  local way = t.faces or 1
  local function lunge(far) return { x = { 0, 0, .2, -14 * way, .35, far * way, .6, 0 } } end
  local hit = { x = { 0, 0, .1, -36 * way, .6, 0 }, turn = { 0, 0, .1, 18 * way, .6, 0 } }
  local fall = { turn = { 0, 0, .5, 85 * way }, y = { 0, 0, .2, 30, .5, -24 }, alpha = { 0, 1, .5, 1, 1, .35 } }
  local clips = { daiji = { loop = true, seconds = 2.4, y = 3 }, zou = { loop = true, seconds = .5, turn = 4 },
    gongji = lunge(50), gongjiA = lunge(20), gongjiB = lunge(60), beigongji = hit, siwang = fall, shibai = fall,
    fangyu = { scale = { 0, 1, .15, 1.2, .7, 1.2, .9, 1 } }, pose = { y = { 0, 0, .3, 50, .6, 0 } },
    out = { turn = { 0, 0, .6, 180 * way }, y = { 0, 0, .3, 60, .6, 0 }, alpha = { 0, 1, .4, 1, .8, 0 } } }
  return node(piece(t, { run = { Anim = { clips = clips } } }, "faces"))
end

function battle.hero(name, kind, size, x, y)
  return battle.fighter { name, pic = friend(kind, size), x = x, y = y }
end

-- shot{"zidan", pic = "star"}: what flies, and its burst where it lands
function battle.shot(t)
  return node { t[1], off = true, node { "flying", pic = t.pic or "glowing-star", size = t.size or 70 },
    node { "burst", pic = burst(150), off = true, anim = "pop" } }
end

return battle
