-- An animal says what it needs; of three things one suits it. Each scene has a look before and after the answer.
local animals = include "animals"

-- Shapes in a box of 200; `inside` is whoever has moved in
local function bars(c, width, count, level)
  return times(count, function(i)
    local at = 200 * i / (count + 1)
    return stroke(("M%g 40 V180"):format(10 + at * .9), c, width)
      .. (level and stroke(("M10 %g H190"):format(40 + at * .7), c, width) or "")
  end) .. rect(10, 40, 180, 140, 10, "none", edge(c, 11))
end
local things = {
  shuzhi = function() return stroke("M10 150 Q100 130 186 70 M96 124 Q100 84 74 56", "#9A6238", 16)
    .. art("herb", 70, 52, 76) .. art("herb", 160, 64, 70) end,
  yugang = function(inside) return path("M52 30 H148 Q196 70 190 118 Q182 184 100 186 Q18 184 10 118 Q4 70 52 30z", "#E6F8FF", edge("#7FC4EE", 6))
    .. path("M20 78 Q60 64 100 78 T180 78 Q202 178 100 181 Q-2 178 20 78z", down("#A5E4FF", "#5BBDF5")) .. art("coral", 144, 150, 46)
    .. inside .. rect(42, 22, 116, 14, 7, "#7FC4EE") .. circle(52, 104, 6, "#FFFFFF") .. circle(62, 88, 4, "#FFFFFF") end,
  longzi = function() return stroke("M36 180 V100 Q36 34 100 34 Q164 34 164 100 V180 M68 180 V100 Q68 44 100 34 Q132 44 132 100 V180 "
    .. "M100 34 V180 M36 104 H164", "#E0A020", 6) .. circle(100, 20, 12, "none", edge("#E0A020", 6)) .. rect(26, 172, 148, 18, 8, "#C9861A") end,
  mianbaoche = function() return art("minibus", 100, 84, 190) end,
  qiche = function() return art("automobile", 100, 90, 160) end,
  kache = function(inside) return inside .. group(clay { rim = 4 }, path("M4 156 V116 L22 76 H70 V156z", "orange", edge("orange", 6)),
    rect(74, 120, 124, 38, 5, "leaf")) .. path("M16 114 L29 85 H60 V114z", "#DFF4FF") .. stroke("M82 139 H190", "#2F9E55", 4)
    .. times(2, function(i) return circle(i * 116 - 76, 162, 19, "ink") .. circle(i * 116 - 76, 162, 8, "line") end) end,
  tielong = function() return bars("#7A72A6", 8, 3) end,
  mujia = function() return bars("#B9783F", 13, 1, true) end,
  tiesiwang = function(inside) return rect(10, 40, 180, 140, 10, "#FFFFFF", 'opacity=".5"') .. inside .. bars("#7A72A6", 1.3, 17, true) end,
}
local function thing(name, size, inside) return picture(size, size, zoom(size / 200, things[name](inside or "")), { pad = 30 }) end

local puddle = picture(400, 90, zoom(1.25, oval(160, 35, 156, 30, "#D9B77A") .. oval(160, 35, 70, 13, "#A5E4FF")))
local scenes = {
  { "shuzhi", "yugang", "longzi", theme = "desert", around = { { "cactus", -330, -60, 170 }, { "rock", 320, -140, 130 }, { "palm-tree", 300, 40, 210 } }, animal = "tropical-fish", size = 250, need = "我快没有水了！", under = puddle,
    home = thing("yugang", 380, art("tropical-fish", 92, 124, 84)) },
  { "mianbaoche", "qiche", "kache", theme = "meadow", around = { { "deciduous-tree", -320, 10, 230 }, { "tulip", -250, -160, 76 }, { "sunflower", 310, -110, 130 } }, animal = "deer", size = 330, need = "我的角太高啦！",
    home = thing("kache", 430, art("deer", 134, 76, 140)) },
  { "tielong", "mujia", "tiesiwang", theme = "forest", around = { { "mushroom", -310, -140, 130 }, { "evergreen-tree", 320, 10, 230 }, { "herb", 250, -170, 84 } }, animal = "snake", size = 300, need = "有缝我就会溜走！",
    home = thing("tiesiwang", 400, art("snake", 100, 116, 112)) },
}

local voices = { T10L3FindSuteable = "哪一个最适合它？", T10L3Fish = "有水啦！", T10L3Deer = "站得下啦！", T10L3Snake = "真安全！" }
local function big(scene, i)
  voices["T10L3Need" .. i - 1] = scene.need:gsub("缝", "缝{feng4}")
  return frame { tostring(i - 1), x = -170, y = -58, w = 820, h = 560, theme = scene.theme, off = true,
    each(scene.around, function(it) return node { pic = it[1], x = it[2], y = it[3], size = it[4] } end),
    node { "pre", scene.under and node { pic = scene.under, y = -170 } or nil,
      node { scene.animal, pic = scene.animal, size = scene.size, y = scene.size / 2 - 200, anim = "sway" },
      pill { text = scene.need, w = 380, h = 76, font = 36, y = 180 } },
    node { "post", pic = scene.home, y = -30, scale = .3, off = true } }
end
local function options(scene, i)
  return node { tostring(i - 1), off = true, each(scene, function(name, k)
    return card { name, y = (2 - k) * 230, w = 290, h = 206, lip = "leaf", run = animals.acts(), node { pic = thing(name, 176), y = 8 } }
  end) }
end

return include "curtain" (lesson {
  theme = "farm", intro = "动物要搬家，帮它挑一挑！", ask = voices.T10L3FindSuteable, friend = "pear",
  voices = voices, sounds = animals.sounds(),
  node { "picture", x = -1000, each(scenes, big) },
  node { "choice", x = 430, y = -58, scale = .82, each(scenes, options) },
  animals.sparkle(),
})
