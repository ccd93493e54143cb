-- A building site: the plan on an easel, and beside it the stack with too many blocks.
-- A stack is drawn from its top row down. Each letter is one block: capitals stay, small letters must go.
local stacks = {
  { ".A./bbb/CDD", "A.B/c.d/EEE", "AAB/ccB/DEf", ".a./BBB/ccc/D.E" },
  { "A..b/CddE/CFFE/gggg", ".aa./BBCC/dEEf/GGHH", "A.BB/c.DD/EEEf/gHHH", ".AB./.cD./eeee/FGGh" },
  { "..A../.bbb./CCdEE/F.G.h/iiJKK", "A...b/CC.DD/eFFFg/HHiJJ/kkkkk", ".AAb./cDDEE/cFgHI/JFkHI/JLLLL",
    "a.B.C/DDeFF/G.H.i/GjjjK/LLLLK" },
}
local cell, ground = 90, -280
local paints = { { "coral", "heart" }, { "sky", "star" }, { "sun", "home" }, { "leaf", "plus" }, { "grape", "play" },
  { "orange", "menu" } }

local function look(block)
  local c, sign = table.unpack(paints[(block.letter:upper():byte() - 65) % #paints + 1])
  local w, h = block.w * cell, block.h * cell
  return picture(w, h, rect(1, 1, w - 2, h - 2, 12, deep(c, .3)) .. rect(1, 1, w - 2, h - 9, 12, down(light(c, .3), c))
    .. rect(6, 6, w - 12, h - 19, 8, "none", 'stroke="#FFF" stroke-width="3" opacity=".45"')
    .. icon(sign, w / 2, h / 2 - 3, 44, "white", 6))
end

local function blocks_of(stack)  -- from the ground up
  local rows, found, list = {}, {}, {}
  for row in stack:gmatch("[^/]+") do table.insert(rows, 1, row) end
  for y, row in ipairs(rows) do
    for x, letter in row:gmatch("()(%a)") do
      if not found[letter] then
        found[letter] = { letter = letter, x = x - 1 - #row / 2, y = y - 1, column = x, stays = letter:match("%u") }
        list[#list + 1] = found[letter]
      end
      found[letter].w, found[letter].h = x - found[letter].column + 1, y - found[letter].y
    end
  end
  return list
end

local function placed(name, block, y, more)
  return node { name, pic = look(block), x = (block.x + block.w / 2) * cell, y = (y + block.h / 2) * cell, more }
end

local function figure(blocks)  -- what stays, as it comes to rest
  local heights, parts = {}, {}
  for _, block in ipairs(blocks) do
    if block.stays then
      local y, last = 0, block.column + block.w - 1
      for x = block.column, last do y = math.max(y, heights[x] or 0) end
      for x = block.column, last do heights[x] = y + block.h end
      parts[#parts + 1] = placed("part", block, y)
    end
  end
  return parts
end

local easel = picture(420, 500, stroke("M110 380 L80 490 M310 380 L340 490", deep("wood", .2), 20)
  .. rect(0, 0, 420, 400, 30, down(light("wood", .3), "wood"), drop(8, 8, .3)) .. rect(16, 16, 388, 364, 18, "#F4FAFF")
  .. times(6, function(i) return rect(i * 56 + 14, 16, 2, 364, 0, "#CFE6FA") .. rect(16, i * 56 - 6, 388, 2, 0, "#CFE6FA") end)
  .. rect(30, 348, 360, 7, 3, "soft") .. rect(160, -10, 100, 34, 12, "coral"), { pad = 24 })
local function wall(c)
  return picture(520, 500, rect(0, 0, 520, 500, 30, down(light(c, .85), light(c, .68)), edge("white", 6)), { pad = 4 })
end
local platform = picture(560, 44, rect(0, 0, 560, 44, 12, "sun", drop(6, 6, .3))
  .. times(9, function(i) return path(("M%d 44 l24 -44 h26 l-24 44z"):format(i * 58 - 36), "soft") end), { pad = 18 })
local sight = picture(130, 130, circle(65, 65, 46, "none", edge("white", 16)) .. circle(65, 65, 46, "none", edge("ink", 7))
  .. stroke("M65 6 V40 M65 90 V124 M6 65 H40 M90 65 H124", "ink", 7))

local function aiming_mark()
  local flights = {}
  local shards = each(8, function(i)
    local x, y = math.cos(i * math.pi / 4) * 110, math.sin(i * math.pi / 4) * 80
    flights["shard" .. i] = { x = { 0, 0, .5, x }, y = { 0, 0, .2, y + 20, .5, y - 50 }, turn = { 0, 0, .5, 60 * i } }
    return node { "shard" .. i, pic = picture(40, 40, path("M4 8 L36 4 L22 36z", "#FFF3DC", edge("wood", 4))) }
  end)
  return node { "moveBtn", off = true,
    node { "suipian_spine", off = true, shards,
      run = { Anim = { clips = { suipian = { alpha = { 0, 1, .3, 1, .5, 0 }, parts = flights } } } } },
    node { "miaozhun_spine", pic = sight,
      run = { Anim = { clips = { dianji = { scale = { 0, 1.8, .3, .8, .4, 1 }, alpha = { 0, 1, .45, 1, .5, 0 } } } } } } }
end

local function level(name, stack)
  local blocks, goes, stays, rows = blocks_of(stack), {}, {}, 1 + select(2, stack:gsub("/", ""))
  for _, block in ipairs(blocks) do
    table.insert(block.stays and stays or goes, ref(name .. "/answer/selectBtn/" .. block.letter))
  end
  return node { name, off = true, run = { T34L1Level = { correctArr = goes, errorArr = stays } },
    node { "question", x = -290, y = -60, pic = easel, node { "figure", y = -98, scale = math.min(.76, 3.1 / rows), figure(blocks) } },
    node { "answer", x = 250, y = ground + 240, node { "dalandi", pic = wall "sky" }, node { "landi", pic = wall "leaf", off = true },
      node { pic = platform, y = -262 }, node { "dalvde", y = -240, off = true, figure(blocks) },
      node { "selectBtn", y = -240, each(blocks, function(block)
        return placed(block.letter, block, block.y, focus(block.w * cell - 14, block.h * cell - 14, 10))
      end) } },
    aiming_mark() }
end

return lesson {
  theme = "city", intro = "点掉多出来的积木，变得和左边一样！",
  sounds = { T34L1FKEnter = "EffectWhoosh", T34L1OnClick = "EffectCrash", T34L1FKMove = "EffectDrop" },
  each(stacks, function(list, round)
    return node { "level" .. round .. "Prefab", each(list, function(stack, i) return level("stack" .. round .. i, stack) end) }
  end),
  node { "levelParent" }, mascot { x = -550, y = -270, size = 160, arms = "point" },
  node { "partical", x = 250, y = -40, w = 480, h = 440, off = true, run = { Particles = { kind = 4, count = 30, loop = true } } },
  wipe {},
}
