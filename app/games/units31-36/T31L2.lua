-- A thing in a hazy crystal, and carts with things. Each set begins with the one in the crystal.
local puppet, treasure = include "puppets", include "treasure"
local stages = {
  { { "red-apple", "banana", "grapes" }, { "tropical-fish", "turtle", "crab" }, { "bicycle", "bus", "sailboat" } },
  { { "strawberry", "cherries", "tomato", "hot-pepper" }, { "frog", "broccoli", "cactus", "crocodile" },
    { "baby-chick", "lemon", "bell", "star" } },
  { { "tiger-face", "lion", "fox", "cat-face", "hamster" }, { "fire-engine", "automobile", "ambulance", "tractor", "helicopter" },
    { "soccer-ball", "panda", "volleyball", "cow-face", "alarm-clock" } },
}

local outline = "M70 8 H300 L364 90 V236 L300 312 H70 L6 236 V90z"
local crystal = picture(370, 320, path(outline, "#5FC8F2", edge("#5FC8F2", 12) .. " " .. drop(8, 8, .3))
  .. path("M80 22 H290 L346 96 V230 L290 298 H80 L24 230 V96z", glow("#FFFFFF", "#DDF5FF", "#B5E6FB"))
  .. stroke("M44 104 L88 46 M42 134 V170", "white", 8), { pad = 26 })
local function hazy(thing, haze)
  return picture(250, 250, group(blur(haze), art(thing, 125, 125, 250)), { pad = 44, detail = 2.4 / haze })
end
local bob = { Anim = { clips = { xuanzhong = { y = { 0, 0, .2, 16, .5, 0 } } } } }

local function level(set)
  local images = each({ 30, 20, 12, 6 }, function(haze) return hazy(set[1], haze) end)
  images[5] = stored(set[1], 250)
  return node { "level", run = { T31L2Level = { qSpList = { images[1], images[5] }, aSpList = pictures({ table.unpack(set, 2) }, 130) } },
    node { "Question", x = 70, y = 78, node { "caseSpine1", pic = crystal,
      node { "qImg", each(images, function(image, i) return node { "image" .. i, pic = image, off = i > 1 } end) } } },
    row { "Answer", x = 70, y = -202, gap = 28, each(#set, function(i)
      return treasure.cart { "caseSpine" .. i, size = 164, off = true, run = bob }
    end) } }
end

return lesson {
  theme = "night", intro = "水晶里藏的是哪一个？", friend = "blueberry",
  sounds = { T31L2BigPictureEnter = "EffectTitleIn", T31L2SmallPictureEnter = "EffectPop", T31L2SmallPictureOut = "EffectWhoosh" },
  treasure.cave(),
  node { "templates", off = true, each(stages, function(sets, i) return node { "level" .. i .. "Prefab", each(sets, level) } end) },
  puppet { "kuanggong", kind = "miner", size = 240, x = -520, y = -190 },
  node { "levelParent" },
  node { "partical", x = 70, y = 78, off = true, run = { Particles = { kind = 0, count = 36 } } },
}
