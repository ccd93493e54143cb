-- What the fruit friends say before a unit, before each of its games and after its last, and where. The words are those
-- of the clips in sound/voices.lua, so the child reads what it hears.
local voices, units = dofile("assets/sound/voices.lua"), dofile("assets/tables/units.lua")
local names = { orange = "橙橙", strawberry = "莓莓", blueberry = "蓝蓝", pear = "梨梨", plum = "紫紫" }
local cast = { "orange", "strawberry", "blueberry", "pear", "plum" }

-- The clips in turn, the first from the left. A step: character_animation_stand_kind_place_idle
local function scene(place, first, ...)
  local who, moves, lines = {}, {}, {}
  for i, clip in ipairs { ... } do
    who[i] = cast[(first + 2 * i) % #cast + 1]
    moves[i] = ("%s_hop_%s_nofilm_%s_breathe"):format(who[i], i % 2 == 1 and "left" or "right", place)
    lines[i] = names[who[i]] .. "-" .. voices[clip] .. "-" .. clip
  end
  return { table.concat(who, "|"), table.concat(moves, "|"), table.concat(lines, "|") }
end

local starts, games, ends = {}, {}, {}
for unit = 1, #units do
  local place = units[unit][6]
  starts[unit] = scene(place, unit, "unitIntroduce" .. unit)  -- its title has just told the name
  for level = 1, 5 do
    local own = ("TalkT%dL%d"):format(unit, level)
    games[#games + 1] = scene(place, unit + level, voices[own] and own or "TalkGame" .. level)
  end
  ends[unit] = scene("party", unit, "TalkUnitEnd1", "TalkUnitEnd2")
  starts[unit].place = place
end

local tables = {}
for kind, scenes in pairs { Unit = starts, Game = games, UnitEnd = ends } do
  local moves, lines = {}, {}
  for i, s in ipairs(scenes) do
    moves[i] = { tostring(i), s[1], s[2], s.place or "" }
    lines[i] = { tostring(i), s[3] }
  end
  local number = kind == "Game" and "Level" or "Unit"
  tables[kind .. "NpcTalkAnim"] = { { number, "NpcName", "NpcAnim", "BG" }, moves }
  tables[kind .. "NpcTalkText"] = { { number, "NpcTalk" }, lines }
end
return tables
