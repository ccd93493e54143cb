-- A cabinet with a place for each of five articles, and a board with the three that should be in it.
local animals = include "animals"
local scenes = {
  { "teddy-bear", "soccer-ball", "drum", "kite", "locomotive" },
  { "teapot", "alarm-clock", "camera", "radio", "telephone" },
  { "crown", "trophy", "gem-stone", "violin", "amphora" },
}
local places = { { -200, 100 }, { 0, 100 }, { 200, 100 }, { -150, -106 }, { 150, -106 } }

local function hollow(x, y, w) return rect(x, y, w, 186, 16, down("#E8BE8A", "#FFF0D4")) .. rect(x, y, w, 14, 7, "#B9783F", 'opacity=".4"') end
local cabinet = picture(660, 540, group(clay { rim = 8, drop = 8 }, rect(50, 490, 50, 50, 12, "#9A6238"), rect(560, 490, 50, 50, 12, "#9A6238"),
  rect(14, 40, 632, 466, 24, down("#D69A5E", "#B9783F")), rect(0, 20, 660, 42, 18, "#E2AC72"))
  .. times(3, function(i) return hollow(i * 200 - 162, 76, 184) end) .. hollow(38, 282, 284) .. hollow(338, 282, 284), { pad = 24 })

local function shelves(articles, i)
  return node { tostring(i - 1), off = true, each(articles, function(article, k)
    return node { tostring(k - 1), pic = article, size = 160, x = places[k][1], y = places[k][2] - 10, off = true }
  end) }
end
local function cards(articles, i)
  return node { tostring(i - 1), off = true, each(articles, function(article, k)
    return card { tostring(k - 1), w = 200, h = 160, lip = "grape", off = true, node { "article", pic = article, size = 160, scale = .8, y = 6 } }
  end) }
end

local ask = "柜子里少了哪一样？"
return include "curtain" (lesson {
  theme = "classroom", intro = "有东西不见了，快来查一查！", ask = ask, friend = "blueberry",
  voices = { T11L1FindLoseArticalGoods = ask }, sounds = animals.sounds(),
  node { "guizi", x = -1000, node { "shelves", pic = cabinet, x = -220, y = -50, each(scenes, shelves) } },
  mascot { friend = "blueberry", size = 170, x = 520, y = -230 },
  node { "board", y = 1000, panel { x = 290, y = -56, w = 250, h = 570, r = 40, color = "cloud", node { "lists", each(scenes, cards) } } },
  node { "copies", run = { FlyingCopy = {} } },
}, 5)
