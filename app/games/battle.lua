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

-- A friend. Who is beaten sits down, dizzy, with stars round the head.
function battle.hero(name, kind, size, x, y)
  local stars = picture(size, size * .4, times(3, function(i)
    return path(star_path(size * (.5 + (i - 2) * .26), size * (i == 2 and .12 or .22), size * .08), "#FFE14A", edge("#E07B00", 2))
  end), { pad = 4 })
  local made = battle.fighter { name, x = x, y = y, node { "well", pic = friend(kind, size) },
    node { "dizzy", node { pic = friend(kind, size, { mood = "sad" }) }, node { pic = stars, y = size * .42, anim = "sway" } } }
  made.run = { Puppet = made.run.Anim }  -- whose clips choose the face, too
  local clips = made.run.Puppet.clips
  for clip, moves in pairs(clips) do
    local isBeaten = clip == "siwang" or clip == "shibai"
    if isBeaten then moves = { turn = { 0, 0, .15, -14, .4, 8, .6, 0 }, up = { 0, 0, .4, -.08 }, scaleY = { 0, 1, .4, .84 } } end
    moves.parts = { well = { alpha = { 0, isBeaten and 0 or 1 } }, dizzy = { alpha = { 0, isBeaten and 1 or 0 } } }
    clips[clip] = moves
  end
  return made
end

-- shot{"zidan", pic = "star"}: what flies, and its burst where it lands
function battle.shot(t)
  return node { t[1], off = true, node { "flying", pic = t.pic or "glowing-star", size = t.size or 70 },
    node { "burst", pic = burst(150), off = true, anim = "pop" } }
end

return battle
