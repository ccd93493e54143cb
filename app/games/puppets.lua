-- Figures whose head, arms and legs move, and who look calm, glad or sorry.
--   local puppet = include "puppets"
--   puppet { "hero", kind = "bear", size = 200, faces = -1, clips = { wave = { mood = "glad", armR = { 0, 0, .4, 140 } } } }
-- A clip is one of engine/anim.h, with keys for the turn of head, armL, armR, legL and legR; `face` is a clip of its own.
-- All are drawn in a box of 200 x 200, the feet at its lower edge.
local soft = clay { rim = 5, dark = .3, bright = .55 }

local function both(shape) return shape .. group('transform="translate(200 0) scale(-1 1)"', shape) end
local function muzzle(c, nose) return oval(100, 84, 20, 15, c) .. oval(100, 76, 7, 5, nose or "ink") end

-- skin, shirt and shoes; what lies behind the head and on it; a dress in place of the shirt
local kinds = {
  bear = { "#C4834A", "sky", "#8A5A34", snout = muzzle("#FFE2B8"),
    behind = both(circle(60, 30, 19, "#C4834A") .. circle(60, 30, 10, "#FFD0A0")) },
  rabbit = { "#FFF6F4", "pink", "coral", dress = true, snout = oval(100, 77, 6, 4.5, "coral"),
    behind = both(oval(76, 4, 14, 36, "#FFF6F4") .. oval(76, 4, 7, 25, "#FFB9D2")) },
  robot = { "#9FE8DF", "teal", "grape", square = true,
    behind = rect(97, 4, 6, 24, 3, "stone") .. circle(100, 4, 10, "sun") .. both(rect(40, 52, 16, 32, 7, "teal")) },
  orange = { "#FFA23E", "leaf", "#E0701E",
    behind = stroke("M100 26 q1 -12 6 -18", "#8A5A34", 7) .. path("M104 16 C110 -10 142 -12 156 0 C148 24 124 28 104 16z", "leaf") },
  cat = { "#FFC46B", "#4468D8", "ink", snout = muzzle("#FFF3DC", "coral"), behind = both(path("M50 50 L50 6 L88 28z", "#FFC46B", edge("#FFC46B", 8))),
    hat = path("M70 34 Q66 6 100 6 Q134 6 130 34z", "white") .. rect(66, 28, 68, 11, 5, "#4468D8") .. path(star_path(100, 18, 9), "sun") },
  duck = { "#FFE45C", "grape", "orange", snout = oval(100, 80, 22, 8, "orange"), behind = path("M92 26 Q88 2 100 12 Q112 -2 110 26z", "#FFE45C") },
  pig = { "#FFC2D4", "coral", "#C2385A", snout = oval(100, 77, 15, 10, "#FF93B4") .. both(circle(95, 77, 2.6, "#8A2340")),
    behind = both(path("M52 48 L50 14 L84 26z", "#FF93B4", edge("#FF93B4", 8))) },
  wolf = { "#9AA3CF", "#5B35B0", "ink", cross = true, snout = muzzle("#EEF0FF"),
    behind = both(path("M52 50 L50 0 L90 26z", "#7C86BA", edge("#7C86BA", 8)) .. path("M54 62 L34 82 L62 92z", "#9AA3CF", edge("#9AA3CF", 6))) },
  fox = { "#FF8A3C", "teal", "ink", cross = true, snout = oval(100, 88, 32, 17, "#FFF3DC") .. oval(100, 77, 7, 5, "ink"),
    behind = both(path("M52 50 L48 0 L90 26z", "#E0621E", edge("#E0621E", 8)) .. path("M54 62 L32 82 L62 94z", "#FFF3DC", edge("#FFF3DC", 6))) },
  miner = { "#FFD7B0", "#4C8DF0", "#8A5A34", snout = oval(100, 77, 8, 6, "#FFA98A"),
    hat = path("M50 46 Q52 4 100 4 Q148 4 150 46z", "sun") .. rect(40, 40, 120, 12, 6, "#F5A300") .. circle(100, 24, 14, "orange") .. circle(100, 24, 9, "#FFFBE0") },
  witch = { "#D8F0C0", "#7A45D6", "ink", dress = true, cross = true, behind = both(oval(54, 82, 17, 36, "#FF7A4A")),
    hat = path("M62 38 Q84 0 104 -30 Q130 -34 146 -14 Q126 -16 122 -8 L138 38z", "#5B35B0") .. rect(66, 24, 68, 13, 3, "sun") .. oval(100, 42, 74, 11, "#6C42C8") },
  guard = { "#CBD3F2", "coral", "ink", square = true, cross = true,
    hat = rect(62, -6, 76, 44, 10, "#4A3A9C") .. rect(54, 30, 92, 11, 5, "sun") .. circle(100, 13, 9, "sun") .. oval(100, -14, 9, 13, "coral") },
  queen = { "#FFDDBC", "#FF6FA8", "grape", dress = true, behind = both(oval(56, 76, 21, 42, "#F5B02E")),
    hat = path("M48 60 Q52 18 100 20 Q148 18 152 60 Q116 52 100 38 Q84 52 48 60z", "#F5B02E")
      .. path("M70 28 L64 -6 L84 10 L100 -14 L116 10 L136 -6 L130 28z", "#FFE14A", edge("#FFE14A", 4)) .. circle(100, 14, 6, "coral") },
  goblin = { "#B48CF5", "ink", "ink", cross = true, behind = both(path("M58 42 Q38 22 50 0 Q60 22 82 26z", "#FFF3DC")) },
}

local function face(kind, mood)
  local eyes = mood == "glad" and stroke("M70 69 q9 -14 18 0", "ink", 5) or oval(79, 65, 6.5, 9, "ink") .. circle(77, 61, 2.6, "white")
  local brow = mood == "sorry" and stroke("M68 56 L86 51", "ink", 3.5) or kind.cross and mood == "calm" and stroke("M68 52 L89 58", "ink", 4) or ""
  local mouths = { calm = stroke("M90 89 q10 8 20 0", "#5A2340", 4), glad = path("M88 87 q12 24 24 0z", "#B02A50"),
    sorry = stroke("M91 96 q9 -9 18 0", "#5A2340", 4) .. path("M66 76 q-7 11 0 14 q7 -3 0 -14z", "#6CC8FF") }
  return both(oval(66, 84, 9, 6, "coral", 'opacity=".35"') .. eyes .. brow) .. (kind.snout or "") .. mouths[mood]
end

local function usual_clips(way, is_villain)
  local function lunge(far, lasts)
    return { x = { 0, 0, lasts * .3, -12 * way, lasts * .6, far * way, lasts, 0 },
      [way > 0 and "armR" or "armL"] = { 0, 0, lasts * .3, 150 * way, lasts * .6, 70 * way, lasts, 0 } }
  end
  local function arms(clip, keys)
    clip.armR, clip.armL = keys, each(keys, function(key, i) return i % 2 == 0 and -key or key end)
    return clip
  end
  return {
    daiji = { loop = true, seconds = 2.4, scaleY = .02, feet = true, armL = 4, armR = -4 },
    zou = { loop = true, seconds = .5, turn = 3, legL = 24, legR = -24, armL = -20, armR = -20 },
    gongji = lunge(26, .5), gongjiA = lunge(20, .5), gongjiB = lunge(50, .6),
    beigongji = { mood = "sorry", x = { 0, 0, .1, -26 * way, .6, 0 }, turn = { 0, 0, .1, 16 * way, .6, 0 } },
    siwang = is_villain and { mood = "sorry", turn = { 0, 0, .5, 85 * way }, up = { 0, 0, .2, .12, .5, -.24 }, alpha = { 0, 1, .6, 1, 1, .4 } }
      or { mood = "sorry", up = { 0, 0, .15, .06, .4, -.16 }, legL = { 0, 0, .4, -68 }, legR = { 0, 0, .4, 68 },  -- a friend sits down dizzy
        armL = { 0, 0, .4, -24 }, armR = { 0, 0, .4, 24 }, head = { 0, 0, .3, 0, .5, -16, .7, 14, .85, -10, 1, 8 } },
    huidazhengque = arms({ mood = "glad", up = { 0, 0, .25, .16, .5, 0, .75, .1, 1, 0 } }, { 0, 0, .2, 125, .8, 125, 1, 0 }),
    huidacuowu = { mood = "sorry", head = { 0, 0, .2, 10, .5, -10, .8, 8, 1, 0 } },
    shengli = arms({ mood = "glad", loop = true, up = { 0, 0, .3, .14, .6, 0 } }, { 0, 105, .3, 135, .6, 105 }),
    shibai = { mood = "sorry", loop = true, seconds = 1.6, head = 7 },
    luoxia = arms({ mood = "sorry" }, { 0, 90, .1, 140, .2, 90, .3, 140, .4, 90 }),
  }
end

-- Every clip names every part, since a part keeps the pose that the last clip gave it.
local function whole(given)
  local clip = { parts = { face = given.face or { x = { 0, 0 } } } }
  for key, value in pairs(given) do clip[key] = value end
  for _, limb in ipairs { "head", "armL", "armR", "legL", "legR" } do
    clip.parts[limb], clip[limb] = { turn = given[limb] or { 0, 0 } }, nil
  end
  for _, mood in ipairs { "calm", "glad", "sorry" } do clip.parts[mood] = { alpha = { 0, mood == (given.mood or "calm") and 1 or 0 } } end
  clip.mood, clip.face = nil, nil
  return clip
end

return function(t)
  local kind, size = known(kinds, t.kind, "puppet"), t.size or 200
  local skin, shirt, shoes, k = kind[1], kind[2], kind[3], size / 200
  local function drawn(name, joint, box, shapes)  -- the box: left, top, width, height
    return node { name, x = (box[1] + box[3] / 2 - joint[1]) * k, y = (joint[2] - box[2] - box[4] / 2) * k,
      pic = picture(box[3] * k, box[4] * k, zoom(k, move(-box[1], -box[2], shapes))) }
  end
  local function limb(name, joint, angle, box, shapes, more)
    return node { name, x = (joint[1] - 100) * k, y = (100 - joint[2]) * k, angle = angle, drawn("look", joint, box, group(soft, shapes)), more }
  end
  local function leg(name, x) return limb(name, { x, 158 }, 0, { x - 18, 148, 36, 54 }, rect(x - 10, 150, 20, 42, 9, skin) .. oval(x, 190, 15, 9, shoes)) end
  local function arm(name, x, angle)
    return limb(name, { x, 120 }, angle, { x - 14, 108, 28, 66 }, rect(x - 9, 111, 18, 48, 9, shirt) .. circle(x, 160, 11, skin))
  end
  local neck = { 100, 108 }
  local skull = kind.square and rect(50, 26, 100, 84, 28, skin) or oval(100, 66, 52, 45, skin)
  local trunk = kind.dress and path("M78 104 H122 L148 176 Q100 188 52 176z", shirt) or rect(68, 102, 64, 68, 24, shirt)
  local clips = {}
  for name, clip in pairs(usual_clips(t.faces or 1, kind.cross)) do clips[name] = whole(clip) end
  for name, clip in pairs(t.clips or {}) do clips[name] = whole(clip) end
  return piece(t, { w = size * .7, h = size, run = { Puppet = { clips = clips } }, leg("legL", 86), leg("legR", 114),
    drawn("trunk", { 100, 100 }, { 48, 98, 104, 92 }, group(soft, trunk) .. circle(100, 130, 4, "#FFE766") .. circle(100, 146, 4, "#FFE766")),
    limb("head", neck, 0, { 20, -38, 160, 160 }, (kind.behind or "") .. skull .. (kind.hat or ""),
      node { "face", each({ "calm", "glad", "sorry" }, function(mood) return drawn(mood, neck, { 52, 44, 96, 62 }, face(kind, mood)) end) }),
    arm("armL", 68, -20), arm("armR", 132, 20) }, "kind size faces clips")
end
