-- A village with four houses along a winding road, and beside it the rack of what the rabbit delivers.
local guided = include "guided"
local solid = guided.solid

local low, high, bend = -280, 76, -570  -- the road's two straights and its turn
local rounds = {
  { goods = { gu = "drum", zuqiu = "soccer-ball", shu = "closed-book", shouji = "mobile-phone" }, order = { "gu", "zuqiu", "shu", "shouji" },
    stops = { { 203, -80 }, { -233, -74 }, { -388, 275 }, { 74, 265 } }, lawn = "#B9EA8C", house = "house", plant = "deciduous-tree",
    detour = { { -240, high }, { -240, 190 }, { -70, 190 }, { -70, high } }, block = { -155, 80 } },
  { goods = { chaoren = guided.hero, gouxiong = "teddy-bear", jiqiren = "robot", konglong = "sauropod" }, order = { "chaoren", "gouxiong", "jiqiren", "konglong" },
    stops = { { 80, -80 }, { -416, -81 }, { -259, 266 }, { 219, 285 } }, lawn = "#F6E7A8", house = "hut", plant = "palm-tree", detour = {} },
  { goods = { maozi = "billed-cap", paiqiu = "volleyball", qiche = "automobile", saoxie = "running-shoe" }, order = { "maozi", "paiqiu", "qiche", "saoxie" },
    stops = { { 59, -80 }, { -418, -73 }, { -254, 280 }, { 219, 285 } }, lawn = "#C6EEDC", house = "house-with-garden", plant = "evergreen-tree",
    detour = { { -100, high }, { -100, 200 }, { 70, 200 }, { 70, high } }, block = { -15, 84 } },
}

-- The corners of each ride, from the start at the lower right. It ends a little before the house, so as not to hide it.
local short = 100
local function rides(round)
  local stops = round.stops
  local last = { table.unpack(round.detour) }
  last[#last + 1] = { stops[4][1] - short, high }
  return { { { stops[1][1] + short, low } }, { { stops[2][1] + short, low } },
    { { bend, low }, { bend, high }, { stops[3][1] - short, high } }, last }
end
local function village(round)
  local function place(p) return p[1] + 680, 380 - p[2] end
  local line = ("M%g %g"):format(place { 420, low })
  for _, ride in ipairs(rides(round)) do for _, corner in ipairs(ride) do line = line .. ("L%g %g"):format(place(corner)) end end
  line = line .. "h210"
  local function stand(word, p, size)
    local x, y = place(p)
    return art(word, x, y, size)
  end
  local green = times(22, function(i) return grass(60 + i * 197 % 1060, 60 + i * 83 % 650, 26, deep(round.lawn, .2)) end)
    .. oval(690, 392, 176, 62, deep(round.lawn, .2)) .. oval(690, 384, 176, 62, "#F7E9C4") .. oval(690, 384, 158, 50, down("#A5E4FF", "#5BC0F5")) .. art("sailboat", 650, 360, 66) .. art("lotus", 760, 392, 52)
    .. blossoms { { 250, 400, 30 }, { 330, 430, 28 }, { 1010, 420, 30 }, { 1070, 380, 28 }, { 900, 430, 26 }, { 430, 380, 28 } } .. bush(300, 380, 110) .. bush(960, 372, 100)
  return picture(1170, 750, rect(0, 0, 1170, 750, 60, down(light(round.lawn, .25), round.lawn), edge("white", 8)) .. green .. stroke(line, "#FFFFFF", 76) .. stroke(line, "#9A93C2", 64)
    .. stroke(line, "#FFFFFF", 5, 'stroke-dasharray="18 24" opacity=".7"') .. (round.block and stand("construction", round.block, 64) or "")
    .. table.concat(each(round.stops, function(stop) return stand(round.house, { stop[1], stop[2] > 0 and 172 or -184 }, 136) end))
    .. stand(round.plant, { 400, -130 }, 120) .. stand(round.plant, { -590, 270 }, 120) .. stand(round.plant, { 410, 260 }, 100) .. stand(round.plant, { -90, -170 }, 90), { pad = 6 })
end

local balloon = picture(150, 130, group(drop(4, 4, .3), rect(0, 0, 150, 130, 44, "paper"), path("M58 126 l17 24 l17 -24z", "paper")), { pad = 28 })
local function stage(round, number)
  return node { "ti" .. number, off = true,
    node { x = -20, y = -60, scale = .78, node { pic = village(round), x = -95, y = 5 },
      node { "bubbles", each(round.order, function(name, i)
        return node { name, x = round.stops[i][1], y = round.stops[i][2] + 24, pic = balloon, off = true, anim = "pop",
          node { "a", pic = round.goods[name], size = 112, anim = "enter" }, label { "wenhao", text = "?", style = "number", font = 96, color = "coral", off = true } }
      end) } },
    node { "items", each(round.order, function(name, i)
      return card { name, art = round.goods[name], w = 150, h = 130, lip = "orange", x = 500, y = 304 - i * 143, off = true, anim = "enter" }
    end) } }
end

return guided.lesson {
  theme = "meadow", friend = "strawberry", intro = "记住每一家要什么！", voices = { T14L5Ask = "这一家要的是什么？" },
  sounds = { T14L5Motuoche = "EffectEngine", T14L5QipaokuangChuxian = "EffectPop", T14L5WupingChuxian = "EffectDrag",
    T14L5WupingCuowu = "EffectDrop", T14L5Laba = "EffectHorn" },
  fields = { routes = each(rounds, rides) },
  panel { x = 500, y = -56, w = 190, h = 592, r = 30, color = "#F2C27E" }, each(rounds, stage),
  node { x = -20, y = -60, scale = .78, node { "mimile_anim", x = 400, y = low, run = { T14L5Mimile = {} },
    node { "rider", y = 26, node { pic = "package", size = 50, x = 50, y = 22 }, node { pic = solid(40, 50, rect(0, 0, 40, 50, 18, "pink")), x = 12, y = 22 },
      node { pic = "motor-scooter", size = 120 }, node { pic = "rabbit-face", size = 74, x = 8, y = 70, anim = "breathe" } } } },
  node { "copies", run = { FlyingCopy = {} } }, node { "drags", run = { DraggedCopy = {} } },
}
