-- A museum's hall: the true vessel is let down in its case, and three that claim to be like it stand on pedestals.
local guided, pottery = include "guided", include "pottery"
local solid = guided.solid

local function vessel(outline, c, behind, pattern)
  return solid(170, 190, behind, path(outline, c), '<clipPath id="body"><path d="' .. outline .. '"/></clipPath>', group('clip-path="url(#body)"', pattern))
end
local jar = "M52 4 H118 L110 30 Q166 52 162 108 Q158 166 120 186 H50 Q12 166 8 108 Q4 52 60 30z"
local function glazed(pattern) return vessel(jar, "#FFF0C9", "", rect(0, 0, 170, 44, 0, "#D9862E") .. rect(0, 164, 170, 30, 0, "#D9862E") .. pattern) end
local vase = "M58 2 H112 Q96 30 104 52 Q158 76 150 124 Q142 168 114 188 H56 Q28 168 20 124 Q12 76 66 52 Q74 30 58 2z"
local blue = "#2F5FD0"
local function porcelain(pattern) return vessel(vase, "#FFFFFF", "", rect(0, 8, 170, 10, 0, blue) .. rect(0, 52, 170, 10, 0, blue) .. rect(0, 170, 170, 10, 0, blue) .. pattern) end
local amphora = "M54 2 H116 L106 36 Q146 50 140 100 Q134 146 100 170 L114 188 H56 L70 170 Q36 146 30 100 Q24 50 64 36z"
local dark = "#4A2A3A"
local function greek(band, figure)
  return vessel(amphora, "#F0954A", stroke("M62 18 Q4 12 32 74 M108 18 Q166 12 138 74", dark, 9), rect(0, 0, 170, 38, 0, dark) .. rect(0, 156, 170, 40, 0, dark) .. stroke(band, dark, 5)
    .. art(figure, 85, 112, 70, { flat = dark }))
end
local function stripes(c) return times(5, function(i) return stroke(("M%d 44 v%d"):format(i * 30 - 5, 70 + i % 2 * 30), c, 15) end) end
local key = "M30 66 " .. ("v-14 h12 v14 h10 "):rep(5)
local sets = {
  { "#E8B060", "tangsancai_posui", glazed(stripes("#3FA85A")),
    glazed(times(7, function(i) return circle(i * 20 + 5, 84 + i % 2 * 44, 14, "#3FA85A") end)),
    glazed(stroke("M0 84 " .. ("l17 -16 l17 16 "):rep(5) .. "M0 134 " .. ("l17 -16 l17 16 "):rep(5), "#3FA85A", 12)) },
  { "#EAF2FF", "posui", porcelain(art("fish", 85, 116, 84, { flat = blue })), porcelain(art("dove", 85, 116, 84, { flat = blue })),
    porcelain(art("maple-leaf", 85, 116, 84, { flat = blue })) },
  { "#F0954A", "guxila_posui", greek(key, "horse"), greek("M26 60 " .. ("q8 -16 15 0 t15 0 "):rep(4), "horse"), greek(key, "rooster") },
}

local function stage(set, number)
  return node { "ti" .. number, off = true, each(3, function(i)
    return node { "ti" .. number .. "_" .. i, x = -1223, y = -170, size = 190, button = true, focus(190, 200, 36),
      node { "obj_spine", pic = set[i + 2] }, pottery.shards { color = set[1], clips = { set[2] } } }
  end) }
end
local pedestal = solid(250, 110, rect(24, 20, 202, 90, 6, "#FFFDF6"), rect(0, 0, 250, 28, 12, "#FFFDF6"), rect(24, 40, 202, 10, 0, "#FFD873"))
local case = solid(270, 270, rect(0, 0, 270, 270, 34, "#FFD873"), rect(12, 12, 246, 246, 26, down("#8F7BE8", "#6A56C8")), oval(135, 240, 100, 14, "#FFFFFF", 'opacity=".3"'))
  -- The one in the case is genuine
local seal = picture(70, 70, circle(35, 35, 33, "leaf", edge("white", 5)) .. icon("check", 35, 35, 44, "white"), { pad = 8 })

return guided.lesson {
  theme = "museum", intro = "和上面不一样的是假的，找出两件！",
  sounds = { T15L3DatuChuxian = "EffectWhoosh", T15L3XiaotuChuxian = "EffectCardFly", T15L3DasuiWuping = "EffectCrash", T15L3WupingTuichang = "EffectDiu" },
  guided.hall(move(503, 376, zoom(.8, pottery.plinth(0, 0))) .. potted(262, 574, 130, "#F2A93A") .. potted(1338, 574, 130, "#F2A93A")),
  each(3, function(i) return node { pic = pedestal, x = (i - 2) * 400, y = -316 } end),
  mascot { size = 160, x = -225, y = 56 },
  node { "showcase", y = 569, node { pic = case }, node { x = 122, y = 112, pic = seal }, node { "timu", w = 204, h = 228, run = { Picture = {} } } },
  each(sets, stage), pottery.hammer { "chuizi_spine" },
}
