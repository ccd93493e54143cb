-- The animals of the zoo and of the detectives' town, what they do, and where they hide.
local animals = {}

local coats = include "coats"

local function both(shape) return shape .. group('transform="translate(200 0) scale(-1 1)"', shape) end
-- Seated, and looking at the child; `head` is a face of the store, or shapes. All in a box of 200.
local function seated(it)
  local limbs, size = it.limbs or it.tone, 200 / (200 + (it.tall or 0))
  local feet = it.feet or limbs
  return move(100 - 100 * size, 200 - 200 * size, zoom(size, group(clay { rim = 7 }, it.tail or "", oval(100, 148, 48, 44, it.tone)) .. (it.coat or "")
    .. oval(100, 156, 27, 28, it.belly) .. (it.pouch or "")
    .. group(clay { rim = 4 }, both(oval(72, 188, 22, 11, feet) .. turn(24, 56, 146, oval(56, 146, 12, 24, limbs))))
    .. (it.head:find "<" and it.head or art(it.head, 100, 66, 132))))
end
-- On four legs, as whoever slips through a door is seen
local function walking(it)
  local limbs, neck = it.limbs or it.tone, it.neck or 0
  local size = 200 / (200 + neck)
  return move(100 - 100 * size, 200 - 200 * size, zoom(size,
    group(clay { rim = 6 }, move(25, -38, it.tail or ""), rect(74, 140, 20, 54, 9, limbs), rect(144, 140, 20, 54, 9, limbs))
    .. group(clay { rim = 7 }, rect(48, 136, 22, 60, 10, it.tone), rect(118, 136, 22, 60, 10, it.tone), rect(40, 88, 132, 70, 32, it.tone),
      neck > 0 and rect(42, 60 - neck, 44, 80 + neck, 20, it.tone) or "")
    .. (it.side or "") .. move(-8, 18 - neck, zoom(.72, it.head))))
end
local others = {
  huli = { head = "fox", tone = "#F58A2A", belly = "#FFE3D0", tail = path("M130 176 Q200 170 190 92 Q146 104 130 150z", "#F58A2A") },
  shizi = { head = "lion", tone = "#F5B23A", belly = "#FFE3B0", tail = stroke("M140 170 Q184 170 182 128", "#F5B23A", 9) .. circle(182, 122, 12, "#7A4444") },
  xiong = { head = "bear", tone = "#8E5A4A", belly = "#E8B48A" },
  xiongmao = { head = "panda", tone = "#EFE8FA", belly = "#FFFFFF", limbs = "#4A3F78" },
  qingwa = { head = "frog", tone = "#3FC98F", belly = "#FFD9A0" },
  xiaotou = { head = "raccoon", tone = "#5B5480", belly = "#5B5480", tail = circle(160, 118, 36, "#E8C58A") .. path("M128 92 l-6 -22 l26 10z", "#E8C58A") },
  jingcha = { head = "dog-face", tone = "#3F7BE0", belly = "#7FB0FF" },
}
local worn = {
  xiaotou = stroke("M70 142 h60 M66 162 h68", "#FFFFFF", 8),
  jingcha = path(star_path(100, 154, 14), "sun")
    .. group(clay { rim = 4 }, path("M58 30 Q44 0 100 0 Q156 0 142 30z", "#3F7BE0"), rect(56, 24, 88, 13, 6, "#2A3F8F"))
    .. path(star_path(100, 14, 10), "sun"),
}
local function drawn(name)
  if name == "qie" then return art("penguin", 100, 113, 200) end
  return seated(others[name] or known(coats, name, "animal")) .. (worn[name] or "")
end

-- shape("huli", x, y, size): inside a picture; walking("niu", ...): on four legs; pic("huli", size): as a picture
local function placed(shapes, x, y, size) return move(x - size / 2, y - size / 2, zoom(size / 200, shapes)) end
function animals.shape(name, x, y, size) return placed(drawn(name), x, y, size) end
function animals.walking(name, x, y, size) return placed(walking(known(coats, name, "animal")), x, y, size) end
function animals.pic(name, size) return picture(size, size, animals.shape(name, size / 2, size / 2, size), { pad = 6 }) end

-- acts{own = ...}: the `run` of a node that plays these clips, and its own
function animals.acts(own)
  local shake = { turn = { 0, 0, .1, 12, .3, -10, .5, 8, .7, -6, .9, 3, 1.2, 0 } }
  local clips = { shake = shake, cuowu = shake,
    daantixing = { y = { 0, 0, .25, 26, .5, 0, .75, 26, 1, 0 }, scale = { 0, 1, .25, 1.12, .75, 1.12, 1, 1 } },
    jinzhang = { x = { 0, 0, .06, 4, .18, -4, .3, 4, .42, -4, .5, 0 } } }
  for name, clip in pairs(own or {}) do clips[name] = clip end
  return { Anim = { clips = clips } }
end

-- card{"huli", w =, h =}: an animal to choose
function animals.card(t)
  local size = math.min(t.w, t.h or t.w) * .76
  return card(piece(t, { run = animals.acts(), node { pic = animals.pic(t[1], size), y = 6 } }))
end

-- standing{"huli", size =, clips =}: an animal that is chosen where it stands; four = "niu": on four legs, whatever its name
function animals.standing(t)
  local size = t.size
  local figure = t.four and animals.walking(t.four, size / 2, size / 2, size) or animals.shape(t[1], size / 2, size / 2, size)
  local ground = picture(size, 40, oval(size / 2, 20, size * .44, 14, "#3A1A7A", 'opacity=".2" ' .. blur(4)))
  return piece(t, { button = true, w = size + 16, h = t.h or size + 30, node { pic = ground, y = -size / 2 + 8 },
    focus(size, t.h or size + 14, 34),
    node { "figure", pic = picture(size, size, figure, { pad = 6 }), run = animals.acts(t.clips) } }, "size clips four")
end

-- cover("bush", w, h): whatever lies behind its middle, below its upper edge, cannot be seen
local covers = {}
function covers.bush()
  return path("M14 200 Q-10 150 12 110 Q-4 50 40 34 Q52 -8 104 2 Q150 -22 196 2 Q248 -8 260 34 Q304 50 288 110 Q310 150 286 200z",
    down("#6FD06A", "#2F9E55")) .. table.concat(each({ { 70, 70 }, { 150, 48 }, { 226, 84 }, { 110, 136 }, { 200, 150 } },
    function(at) return circle(at[1], at[2], 8, "#FFE3F0") .. circle(at[1], at[2], 3.5, "sun") end))
end
function covers.rock()
  return path("M0 200 L8 80 L38 8 L130 -8 L252 2 L290 76 L300 200z", down("#CFC8E6", "#948CBA"), edge("#B4ACD4", 8))
    .. stroke("M80 30 l20 50 l-18 40 M214 70 l-24 40 l14 44", "#8078A8", 5) .. oval(150, 196, 140, 12, "#5FB85A")
end
function covers.grass()  -- stout blades, for thin tips melt away in clay
  return path("M12 30 Q12 12 30 12 H270 Q288 12 288 30 V176 Q150 212 12 176z", "#C9A945") .. times(13, function(i)
    local x, top = i * 21 + 3, i % 2 * 20 - 12
    local foot, tip = 200 - (i - 7) ^ 2 * .6, x + (i - 7) * 2.5
    return path(("M%g %g Q%g 90 %g %g q6 -12 12 0 Q%g 90 %g %gz"):format(x - 15, foot, x - 20, tip - 6, top, x + 20, x + 15, foot),
      i % 2 == 0 and "#F2DA70" or "#D9BC50")
  end)
end
function covers.wood()
  return rect(24, 10, 252, 186, 20, "#7A4A2E") .. times(12, function(i)
    local x, y = (i - 1) % 4 * 70 + 45, (i - 1) // 4 * 66 + 32
    return circle(x, y, 37, "#A86A3C") .. circle(x, y, 29, "#F0C98A") .. circle(x, y, 15, "none", edge("#D69A5E", 4))
  end)
end
function animals.cover(kind, w, h)
  return picture(w, h, group(clay { rim = 9, drop = 6 },
    group(('transform="scale(%g %g)"'):format(w / 300, h / 200), covers[kind]())), { pad = 36 })
end

-- sounds{...}: those of pictures that come and go, and a game's own
function animals.sounds(own)
  local all = { ShowBigPic = "EffectWhoosh", ShowSmallPic = "EffectPop", HidenBigPic = "EffectCardFly",
    HidenSmallPic = "EffectDrop" }
  for clip, effect in pairs(own or {}) do all[clip] = effect end
  return all
end

-- A ring of stars, which leaves free what it celebrates
function animals.sparkle()
  return node { "partical", off = true, anim = { "pop", "spin" }, pic = picture(280, 280, times(8, function(i)
    return turn(i * 45, 140, 140, path(star_path(140, 20, 12 + i % 2 * 7), "sun", edge("white", 3)))
  end)) }
end

return animals
