-- Two old paintings side by side. The right one is a copy in which three of five things have changed.
local guided, differences = include "guided", include "differences"

local function scatter(list) return table.concat(each(list, function(p) return art(p[1], 275 + p[2], 275 - p[3], p[4]) end)) end
local function sky(top, bottom) return rect(0, 0, 550, 550, 0, down(top, bottom)) end
local function far_trees(y, c) return times(7, function(i) return pine(i * 88 - 70 + i % 2 * 20, y + i % 3 * 12, 70 + i % 3 * 16, c) end) end
local pavilion = stroke("M218 280 V340 M255 280 V340 M292 280 V340", "#C8402E", 8) .. rect(200, 336, 110, 12, 4, "stone")
  .. path("M186 266 Q236 266 255 222 Q274 266 324 266 Q312 288 290 286 H220 Q198 288 186 266z", "#3F7F72") .. circle(255, 220, 7, "sun")
local paintings = {  -- what both show; then x, y, the plain and the odd look of each spot
  { sky("#FBEFD0", "#F5E2B4") .. path("M0 300 L90 170 L170 270 L300 130 L420 260 L490 200 L550 280 V550 H0z", "#B5D3BC")
      .. far_trees(366, "#A9CDB0") .. path("M0 380 Q200 310 550 370 V550 H0z", down("#DDEBAE", "#A9CF86")) .. path("M250 360 Q220 450 290 550 H200 Q170 440 226 360z", "#F2DDB0")
      .. pavilion .. scatter { { "evergreen-tree", 205, -60, 140 }, { "sun", 190, 195, 90 }, { "rock", -200, -215, 90 }, { "herb", -205, -90, 80 }, { "cloud", 60, 170, 90 } },
    { 132, 62, "butterfly", "honeybee" }, { -86, -101, "deer", "goat" }, { -145, 87, "eagle", "kite" }, { -71, 221, "cloud", false }, { 110, -228, "rabbit", "turtle" } },
  { sky("#FBEFD0", "#E4F0D8") .. path("M0 232 Q60 160 130 214 Q220 120 310 216 Q420 150 550 226 V300 H0z", "#C9E3C2") .. path("M0 240 Q280 200 550 246 V550 H0z", down("#BDE8E4", "#74C3D6")) .. stroke("M60 300 q20 -10 40 0 t40 0 M300 470 q20 -10 40 0 t40 0 M330 290 q20 -10 40 0 t40 0", "white", 4)
      .. stroke("M550 40 Q400 60 330 20 M480 48 q-10 60 10 110 M520 44 q-6 50 6 90", "#8FB56A", 7)
      .. scatter { { "lotus", 20, -50, 130 }, { "sheaf-of-rice", -215, 70, 120 }, { "swan", 150, -195, 120 }, { "sailboat", 40, 60, 90 }, { "cloud", -190, 200, 100 }, { "lotus", -205, -215, 80 } },
    { 202, -62, "duck", "frog" }, { 135, 156, "bird", false }, { -179, -88, "fish", "shrimp" }, { -58, 166, "butterfly", "lady-beetle" }, { -54, -186, "tropical-fish", "crab" } },
  { sky("#F9E6C8", "#F3D6A8") .. times(9, function(i) return rect(i * 66 - 50, 0, 26, 424, 0, "#FFFFFF", 'opacity=".22"') end) .. rect(0, 424, 550, 126, 0, down("#DDAA78", "#C48A56")) .. rect(0, 418, 550, 10, 0, "#FFF6E5") .. oval(290, 492, 190, 40, "#E98FA4") .. oval(290, 490, 164, 31, "#F7B7C4") .. circle(150, 150, 104, "#CDE6F0", edge("#B5763C", 14)) .. rect(40, 374, 470, 16, 6, "#A8642E") .. rect(270, 128, 260, 12, 5, "#A8642E")
      .. rect(400, 258, 130, 12, 5, "#A8642E") .. scatter { { "snow-capped-mountain", -125, 120, 120 }, { "amphora", 30, -38, 130 }, { "books", 170, 190, 84 }, { "scroll", 170, -56, 84 }, { "potted-plant", 215, -200, 110 }, { "basket", -20, -215, 80 } },
    { -162, -47, "teapot", "honey-pot" }, { 95, -169, "cat", "poodle" }, { -129, -162, "drum", "yarn" }, { 45, 188, "candle", false }, { 187, 58, "peach", "grapes" } },
}

local function hung(name, x, painting, is_copy)
  local frame = picture(582, 582, rect(0, 0, 582, 582, 14, "#A8642E") .. rect(8, 8, 566, 566, 8, "#FFD873"))
  return node { name, x = x, size = 550, node { pic = frame }, node { pic = picture(550, 550, painting[1]) },
    node { "spots", each(5, function(i)
      local x, y, plain, odd = table.unpack(painting[i + 1])
      local spot = { name .. "_" .. i, x = x, y = y, size = 120, plain = plain }
      if is_copy then spot.odd = odd end
      return differences.spot(spot)
    end) } }
end
local function pair(painting, number)
  local name = "ti" .. number
  return node { name, off = true, run = guided.clips { [name] = { y = { 0, 800, 1.2, 0 }, ease = "over" }, [name .. "out"] = { y = { 0, 0, .9, -800 } } },
    hung(name .. "_cankao", -300, painting), hung(name .. "_button", 300, painting, true) }
end

local lens = picture(150, 150, stroke("M108 108 L140 140", "ink", 18) .. stroke("M110 110 L140 140", "orange", 11)
  .. circle(75, 75, 45, "#FFFFFF", 'fill-opacity=".15" ' .. edge("ink", 14)) .. circle(75, 75, 45, "none", edge("#FFD91F", 8)))
return guided.lesson {
  theme = "museum", friend = "strawberry", intro = "哪里不一样？点一点！",
  sounds = { T15L2TimuChuxian = "EffectWhoosh", T15L2GuangbiaoYidong = "EffectRotor", T15L2TimuTuichang = "EffectCardFly" },
  guided.hall(),
  node { y = -80, scale = .88, each(paintings, pair),
    node { "guangbiao", pic = lens, off = true, run = guided.clips { hightLight = { scale = { 0, 1, .12, 1.3, .3, 1 } } } } },
  node { "clickButton", y = -80, w = 1100, h = 540, solid = true, run = { Touch = {} } },
  differences.tally { y = 212 }, mascot { friend = "strawberry", size = 120, x = 580, y = -290 },
}
