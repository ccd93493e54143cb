local fleet = include "fleet"
local skies = {
  { 5, 4, 3, r = 57, x = 0, y = -64, across = 140, down = 125, tone = "sky", pool = { "red-apple", "banana", "grapes", "watermelon" } },
  { 6, 4, 3, r = 57, x = -91, y = -63, across = 136, down = 125, tone = "teal", pool = { "frog", "pig-face", "panda", "tiger-face" } },
  { 7, 5, 4, r = 51, x = 0, y = -66, across = 120, down = 110, tone = "pink", pool = { "crescent-moon", "red-heart", "four-leaf-clover", "droplet", "rainbow" } },
}
local fields = {}
for round, sky in ipairs(skies) do fields[("theme%dUnchoices"):format(round)] = pictures(sky.pool, sky.r * 1.5) end

local function stone(r, c, rim, width)
  return picture(2 * r, 2 * r, path(star_path(r, r, r - width / 2, .88, 8), c, edge(rim, width)) .. oval(r * .7, r * .42, r * .3, r * .1, "#FFFFFF", 'opacity=".5"'), { pad = 4 })
end
local function lights(sky)
  local pale = mix(light(sky.tone, .6), "stone", .35)
  return { LightOff = stone(sky.r, ball(light(pale, .35), pale), deep(sky.tone, .25), 5), LightOn = stone(sky.r, ball("#FFF6A8", "#FFD12E"), "orange", 7),
    Tip = stone(sky.r, "#FFFFFF", sky.tone, 10) }
end
-- Lines lead from each star to those beside it: there are no other steps.
local function ways(sky)
  local w, h = (sky[1] - 1) * sky.across, (sky[2] - 1) * sky.down
  return picture(w, h, stroke(times(sky[2], function(i) return ("M0 %g H%g "):format((i - 1) * sky.down, w) end)
    .. times(sky[1], function(i) return ("M%g 0 V%g "):format((i - 1) * sky.across, h) end), "#C9B8FF", 9, 'opacity=".7"'), { pad = 8 })
end
local function textures(sky, round)
  return each({ "LightOff", "LightOn", "Tip" }, function(light) return node { ("ti%d%sTexture"):format(round, light), pic = lights(sky)[light] } end)
end
local gangway = picture(90, 40, times(3, function(i) return icon("next", i * 26 - 8, 20, 40, "sun") end))
local function stars(sky, round)
  return node { "ti" .. round, off = true, x = sky.x, y = sky.y, pic = ways(sky), each(sky[1] * sky[2], function(i)
    return node { tostring(i - 1), size = 108, x = ((i - 1) % sky[1] - (sky[1] - 1) / 2) * sky.across, y = ((sky[2] - 1) / 2 - (i - 1) // sky[1]) * sky.down,
      i == sky[1] * sky[2] and node { pic = gangway, x = 104 } or false,
      node { "liang", pic = lights(sky).LightOff }, node { "tu", pic = stored(sky.pool[1], sky.r * 1.5) }, focus(2 * sky.r, 2 * sky.r, sky.r) }
  end) }
end
local function order(sky, round)
  return node { "tiban" .. round, off = true, x = -26, each(sky[3], function(i)
    local x = (i - (sky[3] + 1) / 2) * 124
    return { node { "sort" .. i, pic = stored(sky.pool[1], 70), x = x, y = 2 }, node { pic = icon_picture(i < sky[3] and "next" or "again", 36, "soft"), x = x + 62 } }
  end) }
end

local little_star = picture(76, 76, path(star_path(38, 40, 33, .6), ball("#FFF3A8", "#FFB800"), edge("#E07B00", 5)) .. oval(31, 38, 3.4, 4.6, "ink") .. oval(47, 38, 3.4, 4.6, "ink")
  .. stroke("M33 47 q6 6 12 0", "#5A2340", 3), { pad = 6 })

return lesson {
  theme = "night", intro = "照着图，一个一个点过去！", friend = "plum", fields = fields,
  sounds = fleet.sounds("T29L1", { TimukuangRuchang = "Whoosh", XiaoxingTiaojiao = "Jump", XiaoxingShuaidao = "Error1", XiaoxingXiao = "Giggle", GeziLiang = "Pop",
    FeichuanFeizou = "Lift", Zhuanchang = "Whoosh" }),
  fleet.night "aurora", node { "textures", off = true, each(skies, textures) },
  node { "sky", scale = .84, y = -54, each(skies, stars),
    node { "feichuan_spine", x = 470, y = -262, run = fleet.moves { chuchang = { loop = true, seconds = .2, x = 3 } }, node { pic = fleet.ship(170), x = 30, y = 30 } },
    node { "xiaoxing_spine", x = -398, y = 112, run = fleet.moves { shanshuo = fleet.blink, tiao = { y = { 0, 0, .25, 46, .5, 0 }, ease = "thrown" },
      huidacuowu = { turn = { 0, 0, .25, 70, .7, 70, 1, 0 } } }, node { pic = little_star, x = -44, y = 18 } } },
  node { "slit", w = 700, h = 116, y = 196, run = { Mask = {} }, node { y = -308, panel { "tiban", w = 580, h = 88, y = 445, each(skies, order) } } },
  node { "front", run = { ScreenWipe = {} } },
}
