-- The giant chief bars the way with a riddle on a stone tablet.
local puppet = include "puppets"

-- Each picture brings its own tile, so that it covers the question mark.
local function tile(shapes) return picture(92, 92, rect(1, 1, 90, 90, 16, "white", edge("line", 2)) .. shapes) end
local function rows(list, draw)  -- five pictures for each: three in order, then two that do not follow
  local out = {}
  for i, row in ipairs(list) do
    for step = 1, 5 do out[#out + 1] = tile(draw(row, step, list[i % #list + 1])) end
  end
  return out
end
local function joined(...)
  local out = {}
  for _, set in ipairs { ... } do table.move(set, 1, #set, #out + 1, out) end
  return out
end

local pips = { { 46, 46 }, { 27, 46, 65, 46 }, { 46, 27, 27, 64, 65, 64 }, { 27, 27, 65, 27, 27, 65, 65, 65 },
  { 24, 24, 68, 24, 46, 46, 24, 68, 68, 68 }, { 30, 20, 62, 20, 30, 46, 62, 46, 30, 72, 62, 72 } }
local function several(n, draw) return times(n, function(i) return draw(pips[n][2 * i - 1], pips[n][2 * i]) end) end
local forms = {
  function(r, fill, more) return circle(46, 46, r, fill, more) end,
  function(r, fill, more) return rect(46 - r * .9, 46 - r * .9, r * 1.8, r * 1.8, 4, fill, more) end,
  function(r, fill, more) return path(star_path(46, 46, r * 1.12, .72, 2), fill, more) end,
}

local more_and_more = rows({ "red-apple", "star", "mushroom" }, function(thing, step, other)
  return several(({ 1, 2, 3, 2, 3 })[step], function(x, y) return art(step == 5 and other or thing, x, y, 38) end)
end)
local growing = rows({ "evergreen-tree", "balloon", "tropical-fish" }, function(thing, step, other)
  return art(step == 5 and other or thing, 46, 46, ({ 28, 54, 84, 40, 84 })[step])
end)
local filling = rows({ "coral", "sky", "leaf" }, function(c, step)
  return circle(46, 46, 36, light(c, .88)) .. times(({ 1, 2, 3, 4, 2 })[step], function(i)
    return turn(i * 90 - 90, 46, 46, path("M46 46 V10 A36 36 0 0 1 82 46z", c))
  end) .. circle(46, 46, 36, "none", edge(deep(c), 3)) .. stroke("M46 10 V82 M10 46 H82", deep(c), 3)
end)

local nesting = rows({ { 1, 2 }, { 2, 3 }, { 3, 1 } }, function(pair, step)
  local outer, inner = pair[1], pair[2]
  if step == 4 then outer, inner = inner, outer elseif step == 5 then inner = outer end
  return (step ~= 2 and forms[outer](36, "none", edge("grape", 5)) or "") .. (step ~= 1 and forms[inner](13, "orange") or "")
end)
local circling = rows({ { 0, "lady-beetle" }, { 1, "baby-chick" }, { 2, "frog" } }, function(row, step)
  local corner = (row[1] + ({ 0, 1, 2, 3, 0 })[step]) % 4
  return stroke("M46 6 V86 M6 46 H86", "line", 3) .. art(row[2], (corner == 1 or corner == 2) and 68 or 24, corner < 2 and 24 or 68, 40)
end)
local adding = rows({ { 3, 1, 4, 5, 2, "coral" }, { 1, 4, 5, 3, 6, "sky" }, { 4, 2, 6, 5, 3, "leaf" } }, function(row, step)
  return several(row[step], function(x, y) return circle(x, y, 11, row[6]) end)
end)

local function figure(name, kind, size, faces, more)
  local pose = { mood = "glad", up = { 0, 0, .25, .12, .5, 0 }, armL = { 0, 0, .2, -130, .5, 0 }, armR = { 0, 0, .2, 130, .5, 0 } }
  return node { name, scale = .8, x = faces * -900, y = -270,
    puppet { kind = kind, size = size, y = size / 2, faces = faces, clips = { liangxiang = pose } }, more }
end
local function hero(name, kind, bullet, more)
  return figure(name, kind, 290, 1, { node { "zidan", pic = bullet, size = 110, off = true },
    node { "gongji_texiao", x = 1120, y = 230, off = true, run = { Particles = {} } }, more })
end
local sounds = { T35L3Zou = "EffectSteps", T35L3ShouLingZou = "EffectDrum", T35L3ShouLingLiangXiang = "EffectHorn",
  T35L3ShouLingBeiGongJi = "EffectHit", T35L3ShouLingGongJi = "EffectCrash", T35L3Burst = "EffectBurst" }
for _, name in ipairs { "XiaoXing", "Fenra", "JiangJun" } do
  for deed, effect in pairs { LiangXiang = "EffectJump", GongJi = "EffectDiu", Correct = "EffectGiggle", BeiGongJi = "EffectSob" } do
    sounds["T35L3" .. name .. deed] = effect
  end
end
local tablet = picture(350, 330, group(clay { rim = 8, drop = 8 }, rect(0, 0, 350, 330, 36, down("#CFC8EA", "stone")))
  .. times(3, function(i) return rect(14, i * 102 - 87, 322, 98, 20, i % 2 == 1 and "#FFF3C9" or "#DDF3FF") end), { pad = 22 })
local function cell(i) return ((i - 1) % 3 - 1) * 106, (1 - (i - 1) // 3) * 102 end

return lesson {
  theme = "forest", intro = "横着看，问号里是哪一个？", sounds = sounds,
  fields = { shouling = ref "jurenshouling_spine",
    level0SpriteList = each({ "deciduous-tree", "sailboat", "house" }, function(thing) return tile(art(thing, 46, 46, 78)) end),
    level1SpriteList = joined(more_and_more, growing, filling), level2SpriteList = joined(nesting, circling, adding) },
  node { "heroes", hero("xiaoxing_spine", "bear", "honey-pot"),
    hero("vilmo_spine", "rabbit", "sparkles", node { "liangxiang_texiao", y = 150, size = 300, off = true, run = { Particles = { kind = 4, loop = true } } }),
    hero("wangjiangjun_spine", "cat", "glowing-star") },
  figure("jurenshouling_spine", "goblin", 440, -1),
  node { "boards", y = -20,
    node { "tiban1", pic = tablet, y = 700, node { "Question", each(9, function(i)
      local x, y = cell(i)
      return node { tostring(i), x = x, y = y, pic = tile(i == 9 and art("red-question-mark", 46, 46, 60) or "") }
    end), node { "questionTarget", x = 106, y = -102, off = true, node { "picture", pic = tile "" } } } },
    node { "tiban2", y = -597, row { "Answer", gap = 26, y = 20, each(3, function(i)
      return card { "answer" .. i, w = 146, h = 152, node { "Bone", y = 6, scale = 1.25, node { "picture", pic = tile "" } } }
    end) } } },
  wipe { color = "leaf" },
}
