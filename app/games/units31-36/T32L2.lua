-- The witch's dungeon. Boards as they are when the current flows: C is the console, P a cage.
local puppet, castle = include "puppets", include "castle"
local function plans(list)
  return each(list, function(rows)
    return each(rows, function(line)
      local signs = {}
      for sign in line:gmatch(utf8.charpattern) do signs[#signs + 1] = sign end
      return signs
    end)
  end)
end
local level1 = plans {
  { "C─┐···",
    "··│···",
    "··└──P" },
  { "·┌─┐··",
    "·│·└─P",
    "C┘····" },
  { "···┌─P",
    "C──┤··",
    "···└─P" } }
local level2 = plans {
  { "·┌──┬─P",
    "·│··│··",
    "C┘··│··",
    "····└─P" },
  { "C─┐·┌─P",
    "··│·│··",
    "··└─┤··",
    "····└─P" },
  { "···┌──P",
    "·┌─┤···",
    "·│·└─┐·",
    "C┘···└P" } }
local level3 = plans {
  { "·┌─┐·┌─P",
    "·│·│·├─P",
    "·│·└─┤··",
    "C┘···└─P" },
  { "C┐·┌─┬─P",
    "·│·│·└─P",
    "·└─┤····",
    "···└───P" },
  { "···┌─┬─P",
    "C┐·│·│··",
    "·└─┘·├─P",
    "·····└─P" } }

local function cell(...) return picture(120, 120, table.concat { ... }, { pad = 6 }) end
local function wire(d, c) return path(d, "none", ('stroke="%s" stroke-width="26"'):format(deep(c, .35))) .. path(d, "none", ('stroke="%s" stroke-width="17"'):format(color(c))) end
local function lit(d) return node { "lit", off = true, pic = cell(wire(d, "#FFE93C")) } end
local function tile(name, d)
  return node { name, pic = cell(rect(3, 3, 114, 114, 16, "#B9AEDD"), rect(7, 7, 106, 106, 13, "#EAE4FB"), rect(13, 13, 94, 94, 9, "paper"), wire(d, "sky")), lit(d) }
end

local frame = picture(120, 120, rect(-18, -14, 156, 156, 30, "#4A3A8C", drop(8, 8, .3)) .. rect(-18, -18, 156, 152, 30, "#7463BF")
  .. rect(-8, -8, 136, 136, 20, "#5B4A9C"), { pad = 32, slice = { 50, 50, 50, 50 } })
local console = node { "console", pic = cell(wire("M90 60 H120", "#FFE93C"), group(clay { rim = 5, drop = 3 }, rect(2, 6, 102, 108, 20, "teal")),
  path("M58 52 L36 84 H52 L46 108 L72 74 H55z", "#FFE93C")),
  node { "kongzhitai", x = -7, y = 28, pic = picture(40, 40, circle(20, 20, 17, "white", edge("#9BB5C9", 3))) } }
local bars = picture(100, 104, times(4, function(i) return rect(({ 2, 20, 75, 93 })[i], 0, 5, 104, 2, "#5B4A9C") end) .. rect(0, 96, 100, 8, 4, "#5B4A9C"))
local function cage(kind)
  return node { "cage", pic = cell(wire("M0 60 H20", "sky"), rect(14, 2, 106, 116, 16, "#5B4A9C"), rect(19, 10, 96, 102, 10, "#FFEFC2")),
    puppet { "captive", kind = kind, size = 84, x = 7, y = -8, clips = { daiji = { mood = "sorry", seconds = 2.4, head = 5 } } },
    node { "laolong_spine", x = 7, node { "bars", pic = bars, y = 48, scale = 1 }, run = { Puppet = { clips = {
      daiji = { parts = { bars = { scaleY = { 0, .08 } } } },
      guan = { parts = { bars = { scaleY = { 0, .08, .5, 1 }, y = { 0, 0, .5, -48 } } } },
      kai = { parts = { bars = { scaleY = { 0, 1, .5, .08 }, y = { 0, -48, .5, 0 } } } } } } } } }
end

return lesson {
  theme = "museum", intro = "点方块转一转，把电线接到笼子上！", banners = true, friend = "plum",
  fields = { level1Prefab = level1, level2Prefab = level2, level3Prefab = level3 },
  voices = { T32L2PassLevel = "小伙伴得{de2}救啦！" },
  sounds = { T32L2SmallPictureEnter = "EffectPop", T32L2OpenLaolong = "EffectLift", T32L2Rotate = "EffectCardTurn",
    T32L2Electric = "EffectPkSearchIn", T32L2CaiDai = "EffectGift", T32L2kgAnswerIsCorrect = "EffectGiggle" },
  castle.hall("#8C7CCB", 630, {}),
  node { "parts", off = true, console, node { "cages", each({ "rabbit", "duck", "pig" }, cage) },
    node { "empty", pic = cell(rect(3, 3, 114, 114, 16, "#8F80CC"), rect(9, 9, 102, 102, 12, "#A99CD8"),
      rect(19, 19, 82, 82, 9, "#B6AAE0"), times(4, function(i) return circle(i % 2 * 74 + 23, i // 3 * 74 + 23, 4, "#8F80CC") end)) },
    tile("straight", "M0 60 H120"), tile("corner", "M60 0 V36 Q60 60 84 60 H120"), tile("fork", "M0 60 H120 M60 0 V60") },
  puppet { "kuanggong_spine", kind = "miner", size = 200, x = -540, y = -210, off = true },
  board { "board", cell = 120, x = 40, y = -40, node { "frame", pic = frame, fill = true } },
  node { "partical", off = true, run = { Particles = { kind = 1, count = 80 } } },
  wipe { color = "grape" },
}
