local fleet, puppet = include "fleet", include "puppets"

-- The first of each five is hidden. From round to round they are more alike, and the windows are narrower.
local questions = {
  { { "red-apple", "bus", "penguin", "sunflower", "guitar" }, { "soccer-ball", "pineapple", "turtle", "house", "butterfly" },
    { "alarm-clock", "watermelon", "elephant", "sailboat", "teddy-bear" } },
  { { "tiger-face", "panda", "pig-face", "frog", "koala" }, { "strawberry", "tomato", "cherries", "peach", "grapes" },
    { "fire-engine", "ambulance", "taxi", "tractor", "police-car" } },
  { { "lion", "monkey-face", "bear", "fox", "hamster" }, { "doughnut", "cookie", "hamburger", "pancakes", "pie" },
    { "basketball", "tangerine", "jack-o-lantern", "volleyball", "softball" } },
}

local on_a_card = 156 * .74

local function around(m, r, degrees) return ("%.1f %.1f"):format(m + r * math.cos(math.rad(degrees)), m + r * math.sin(math.rad(degrees))) end
local function toothed(m, teeth)
  local step = 360 / teeth
  return "M" .. times(teeth, function(i)
    return ("%s %s %s %s "):format(around(m, m * .86, i * step), around(m, m, (i + .14) * step), around(m, m, (i + .42) * step), around(m, m * .86, (i + .56) * step))
  end) .. "z"
end
local function gear(c, windows, wide)
  local holes = times(windows, function(i)
    local from = i * 360 / windows
    return ("M%s L%s A122 122 0 0 1 %s L%s z"):format(around(172, 20, from), around(172, 122, from), around(172, 122, from + wide), around(172, 20, from + wide))
  end)
  return picture(344, 344, path(toothed(172, 14) .. holes, ball(light(c, .35), c), 'fill-rule="evenodd" ' .. edge(deep(c, .35), 5))
    .. circle(172, 172, 135, "none", 'stroke="#FFF" stroke-width="4" opacity=".5"') .. circle(172, 172, 15, deep(c, .35)) .. circle(172, 172, 7, "#FFFFFF"), { pad = 6 })
end
local gears = { gear("sun", 3, 52), gear("teal", 2, 48), gear("coral", 1, 52) }

local function cog(x, y, size, c)
  local m = size / 2
  return node { x = x, y = y, anim = "spin", pic = picture(size, size, path(toothed(m, 9), light(c, .45), edge(light(c, .1), 4)) .. circle(m, m, m * .3, light(c, .1)), { pad = 4 }) }
end
local tower = picture(430, 980, rect(0, 0, 430, 980, 0, "#FFFFFF", 'opacity=".45"') .. times(2, function(side)
  local x = (side - 1) * 404
  return rect(x, 0, 26, 980, 0, across("#C9C2E6", "#9C93C8")) .. times(25, function(i) return circle(x + 13, i * 40 - 30, 4, "#F1ECFF") end)
end))
local function turning(way) return { loop = true, turn = { 0, 0, 4, 360 * way }, ease = "even" } end

return lesson {
  theme = "factory", intro = "齿轮后面藏着什么？",
  voices = { PrimaryIntroduceT28L1_2 = "从小窗里，多看一会儿！" },
  sounds = fleet.sounds("T28L1", { ChilunXuanzhuan = "Rotor", XiaokuangChuxianXiaoshi = "Pop", JiqirenYidong = "Steps" }),
  node { "textures", off = true, each(questions, function(variants, round)
    return { node { ("ti%dChilunTexture"):format(round), pic = gears[round] }, each(variants, function(words, variant)
      return { node { ("game%dTimuTexture%d"):format(round, variant), pic = stored(words[1], 220) },
        node { ("game%dTextures%d"):format(round, variant), off = true, each(words, function(word, i)
          return node { pic = stored(word, i == 1 and 220 or on_a_card) }
        end) } }
    end) }
  end) },
  node { pic = tower }, cog(-270, 130, 130, "grape"), cog(272, 20, 130, "sky"),
  node { "shaft", y = -46, node { "chilun", y = -591, node { "daanImage", pic = stored("red-apple", 220) },
    node { "chilunSPine", run = fleet.moves { zhuan1 = turning(1), zhuan2 = turning(-1) }, node { "chilunImage", pic = gears[1] } } } },
  row { "timu", y = -225, gap = 24, off = true, each(4, function(i) return card { ("answer%dspine"):format(i), art = "red-apple", w = 156 } end) },
  mascot { friend = "pear", x = -490, y = -210 },
  node { "jiqiren", x = 877, y = -190, puppet { "figure", kind = "robot", size = 240, x = 40, faces = -1, clips = {
    shuohua = { mood = "glad", armL = { 0, 0, .4, -110, 4, -100, 4.5, 0 }, head = { 0, 0, .7, 6, 1.5, -6, 2.3, 6, 3.1, -6, 4.5, 0 } } } } },
}
