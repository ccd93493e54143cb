local fleet = include "fleet"
local ids, skin, soft = { "A_", "B_", "C_", "D_", "E_" }, "#FFD7B0", clay { rim = 5, dark = .3 }

-- All is drawn round a head whose middle is (130, 150).
local hats = {
  top = function(c) return rect(82, 14, 96, 82, 12, c) .. rect(56, 84, 148, 18, 9, deep(c, .2)) end,
  chef = function() return circle(92, 50, 32, "white") .. circle(130, 40, 36, "white") .. circle(168, 50, 32, "white") .. rect(80, 58, 100, 44, 8, "white") end,
  crown = function() return path("M74 100 L66 34 L102 62 L130 20 L158 62 L194 34 L186 100z", "sun", edge("sun", 6)) end,
  cone = function(c) return path("M74 96 L130 4 L186 96z", c, edge(c, 6)) .. oval(130, 98, 84, 12, deep(c, .2)) end,
  cap = function(c) return path("M66 104 Q66 38 130 38 Q194 38 194 104z", c) .. rect(120, 90, 112, 17, 8, deep(c, .25)) end,
}
local glasses = {
  round = circle(103, 142, 22, "none", edge("ink", 6)) .. circle(157, 142, 22, "none", edge("ink", 6)),
  square = rect(80, 123, 45, 38, 3, "none", edge("ink", 6)) .. rect(135, 123, 45, 38, 3, "none", edge("ink", 6)),
}
local beards = {
  curled = path("M130 170 Q104 156 80 180 Q108 194 130 179 Q152 194 180 180 Q156 156 130 170z", "#8A5A34"),
  pointed = path("M104 200 Q130 212 156 200 L130 246z", "#8A5A34"),
}
local badges = {
  star = path(star_path(130, 52, 26), "sun"), dot = circle(130, 52, 20, "sun"),
  heart = path("M130 76 Q96 52 110 34 Q124 26 130 42 Q136 26 150 34 Q164 52 130 76z", "sun"),
}
local collars = {
  bow = path("M130 238 L96 220 V256z M130 238 L164 220 V256z", "coral", edge("coral", 4)) .. circle(130, 238, 9, deep("coral", .2)),
  tie = path("M119 222 H141 L136 238 L146 276 L130 290 L114 276 L124 238z", "coral"),
}

-- At first the hats differ; then two things in the face; at last two small things far apart.
local sets = {
  { coat = "sky", tone = "grape", { hat = "top" }, { hat = "chef" }, { hat = "crown" }, { hat = "cone" }, { hat = "cap" } },
  { coat = "leaf", tone = "orange", hat = "cap", { glasses = "round", beard = "curled" }, { glasses = "round", beard = "pointed" },
    { glasses = "square", beard = "curled" }, { glasses = "square", beard = "pointed" }, { beard = "curled" } },
  { coat = "#F3EEFF", tone = "#4468D8", hat = "top", glasses = "round", beard = "curled", { badge = "star", collar = "bow" }, { badge = "star", collar = "tie" },
    { badge = "heart", collar = "bow" }, { badge = "heart", collar = "tie" }, { badge = "dot", collar = "bow" } },
}

local curls = path("M68 150 Q58 92 130 88 Q202 92 192 150 Q184 118 160 112 Q146 124 124 114 Q96 128 78 122 Q72 132 68 150z", "#9A6238")
local function eye(x) return oval(x, 143, 8, 11, "ink") .. circle(x - 2.5, 138, 3.2, "white") .. stroke(("M%g 123 q9 -6 18 0"):format(x - 9), "#9A6238", 5) end
local function head(set, own)
  local function his(things, what) return things[own[what] or set[what]] or "" end
  return group(soft, circle(64, 152, 16, skin), circle(196, 152, 16, skin), oval(130, 152, 66, 68, skin)) .. group(clay { rim = 4, dark = .25 }, curls, hats[own.hat or set.hat](set.tone))
    .. oval(84, 170, 14, 9, "#FF8F8F", 'opacity=".45"') .. oval(176, 170, 14, 9, "#FF8F8F", 'opacity=".45"') .. eye(103) .. eye(157)
    .. oval(130, 162, 11, 9, "#FFA98A") .. oval(127, 159, 4, 3, "#FFD3BE") .. path("M115 188 q15 18 30 0 q-15 6 -30 0z", "#B02A50", edge("#B02A50", 3))
    .. his(glasses, "glasses") .. his(beards, "beard") .. his(badges, "badge") .. his(collars, "collar")
end
-- A coat with its lapels; the collar between them stays free for what is looked for.
local function coat(c, foot)
  return path(("M96 214 L130 262 L104 %g Q72 250 84 216z M164 214 L130 262 L156 %g Q188 250 176 216z"):format(foot, foot), light(c, .4), 'opacity=".8"')
end
local function whole(set, own)
  return picture(260, 450, group(soft, stroke("M104 360 V424 M156 360 V424", "#5B4B9A", 32), oval(98, 434, 30, 14, "#8A5A34"), oval(162, 434, 30, 14, "#8A5A34"),
    stroke("M80 246 L38 320 M180 246 L226 296", set.coat, 30), circle(34, 330, 18, skin), circle(232, 302, 18, skin), rect(70, 212, 120, 164, 38, down(light(set.coat, .2), set.coat)))
    .. coat(set.coat, 300) .. rect(72, 346, 116, 11, 5, deep(set.coat, .2)) .. circle(130, 306, 6, "sun") .. circle(130, 330, 6, "sun") .. rect(152, 312, 26, 6, 3, deep(set.coat, .2))
    .. head(set, own), { pad = 8 })
end
local function bust(set, own)
  return picture(325, 375, zoom(1.25, group(soft, path("M30 300 Q30 214 130 212 Q230 214 230 300z", down(light(set.coat, .2), set.coat))), coat(set.coat, 290), head(set, own)))
end

local states = {
  daiji = { loop = true, seconds = 2.4, scaleY = .012 }, huidacuowu = { turn = { 0, 0, .15, -7, .45, 7, .7, -4, .9, 0 } },
  huidazhengque = { y = { 0, 0, .22, 46, .45, 0, .67, 26, .9, 0 }, ease = "thrown" },
}
local function skeleton(name, set, draw)
  local clips = {}
  for state, clip in pairs(states) do
    for _, id in ipairs(ids) do clips[id .. state] = fleet.showing(id, ids, clip) end
  end
  return node { name, off = true, run = fleet.moves(clips), each(ids, function(id, i) return node { id, pic = draw(set, set[i]) } end) }
end
local function sliding(from) return fleet.moves { enter = { x = { 0, from, .8, 0 } }, quit = { x = { 0, 0, .8, from } } } end

local gilt = picture(390, 450, stroke("M120 10 L195 -70 L270 10", "#8A5A34", 6) .. circle(195, -70, 11, "wood")
  .. group(clay { rim = 8, drop = 10 }, rect(0, 0, 390, 450, 30, "#F0B23E")) .. rect(28, 28, 334, 386, 12, down("#CDEBFF", "#A9D2F5"), edge("#B9791E", 6)), { pad = 84 })
-- Each picture has its own lamp.
local wall = picture(830, 430, group(clay { rim = 6, drop = 8 }, rect(0, 0, 830, 430, 30, down("#CC6A8C", "#A8486C"))) .. rect(14, 14, 802, 398, 20, "none", edge("#F5D08A", 4))
  .. times(3, function(i)
    local x = i * 262 - 109
    return path(("M%g 40 h60 l78 300 h-216z"):format(x - 30), down({ "#FFF3C4", 0, .6 }, { "#FFF3C4", 1, 0 })) .. rect(x - 34, 26, 68, 16, 8, "sun") .. rect(x - 24, 38, 48, 6, 3, "#FFFBE6")
  end), { pad = 24 })
local niche = picture(310, 520, path("M0 520 V155 A155 155 0 0 1 310 155 V520z", down("#FFF3DC", "#F5D9A8"), edge("#E0B06A", 8)), { pad = 6 })
local dais = picture(330, 90, group(clay { rim = 5, drop = 5 }, oval(165, 54, 160, 34, "#B9577A"), oval(165, 38, 160, 34, "#F07FA2")), { pad = 14 })

return lesson {
  theme = "museum", intro = "哪一幅画的是他？",
  sounds = fleet.sounds("T28L3", { TimukuangRuchang = "Whoosh", TimukuangTuichang = "Whoosh", WuqiDashiKaixin = "Giggle", WuqiDashiShengqi = "Drum" }),
  node { pic = wall, x = 190, y = -10 }, node { pic = niche, x = -430, y = -14 }, node { pic = dais, x = -430, y = -268 },
  node { "timu", x = -430, y = -44, run = sliding(-520), each(sets, function(set, round) return skeleton(("timu%d_juse_spine"):format(round), set, whole) end) },
  node { "daan", x = 190, y = -30, run = sliding(1000), each(3, function(place)
    return node { tostring(place - 1), w = 390, h = 450, scale = .6, x = (place - 2) * 262, node { "kuang", pic = gilt }, focus(390, 450, 30),
      each(sets, function(set, round) return skeleton(("timu%d_daan%d_spine"):format(round, place), set, bust) end) }
  end) },
}
