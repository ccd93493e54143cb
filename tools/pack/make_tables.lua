-- Writes the tables that the app reads from the sources in assets/tables, so that each fact is written once.
--   lua5.4 tools/pack/make_tables.lua build/content
--   lua5.4 tools/pack/make_tables.lua FOLDER "T38L1 T39L3"      for tests: as if these games were still to come
local content, withoutGame = ...
local units, levels = dofile("assets/tables/units.lua"), dofile("assets/tables/levels.lua")
local prizes, cities = dofile("assets/tables/prizes.lua"), dofile("assets/tables/cities.lua")
assert(#levels == #units, "levels.lua has " .. #levels .. " units, units.lua has " .. #units)

local function quoted(text)
  return '"' .. tostring(text):gsub('[%c"\\]', function(c) return ("\\u%04x"):format(c:byte()) end) .. '"'
end

local function write(path, bytes)
  local file = assert(io.open(path .. ".new", "wb"))
  assert(file:write(bytes))
  assert(file:close())
  assert(os.rename(path .. ".new", path))
end

-- Rows are lists of values in the order of `fields`. Numbers and truths stay so; all else becomes text.
local function json(fields, rows)
  local lines = {}
  for _, row in ipairs(rows) do
    local members = {}
    for i, field in ipairs(fields) do
      local plain = type(row[i]) == "number" or type(row[i]) == "boolean"
      members[i] = quoted(field) .. ":" .. (plain and tostring(row[i]) or quoted(row[i]))
    end
    lines[#lines + 1] = "{" .. table.concat(members, ",") .. "}"
  end
  return "[\n" .. table.concat(lines, ",\n") .. "\n]\n"
end
local function ship(name, fields, rows)
  write(content .. "/builtin/Config/" .. name .. ".json", json(fields, rows))
end
local function sealed(bytes)  -- as engine/seal.h does it
  local sum = 0xFFFFFFFF
  for i = 1, #bytes do
    sum = sum ~ bytes:byte(i)
    for _ = 1, 8 do sum = (sum >> 1) ~ (0xEDB88320 & -(sum & 1)) end
  end
  return bytes .. string.pack("<I4", sum ~ 0xFFFFFFFF)
end
local function offer(name, fields, rows)  -- the server has it, too: a bundle with one text
  ship(name, fields, rows)
  local text = json(fields, rows)
  write(content .. "/ab/" .. name .. ".ab", sealed("KIT1" .. string.pack("<I4s4s4", 1, name .. ".json", text)))
end

-- ---- the course ----

local abilities = { Observe = true, Judge = true, Math = true, Logic = true, Memory = true }
local review, tasks, unitAbilities, sounds, scoreTypes, details, levelPrizes = {}, {}, {}, {}, {}, {}, {}
local all = {}  -- prizes

for code in (withoutGame or ""):gmatch "%S+" do
  local unit, level = code:match "T(%d+)L(%d)"
  local games = levels[tonumber(unit)]
  games[tonumber(level)] = levels.soon(code, games[tonumber(level)][2])
end
local toCome = {}  -- levels without a game

local prizeOfGrade = {}
for id, prize in pairs(prizes.achievement) do prizeOfGrade[prize.grade] = tostring(id) end

for unit, games in ipairs(levels) do
  local name, introduction = units[unit][1], units[unit][2]
  assert(#games == 5, "unit " .. unit .. " needs five levels")
  local medal, gift = tostring(prizes.firstMedal + unit - 1), tostring(prizes.firstGift + unit - 1)
  local goals, titles, trained = {}, {}, {}
  local last  -- of its games
  for level, game in ipairs(games) do
    if game.soon then toCome[#toCome + 1] = { unit, level } else last = level end
  end
  for level, game in ipairs(games) do
    local title, ability, goal = table.unpack(game)
    local grade, where = (unit - 1) * 5 + level, "unit " .. unit .. ", level " .. level
    assert(abilities[ability], where .. ": there is no ability " .. tostring(ability))
    assert(not trained[ability], where .. ": another level trains " .. ability .. " already")
    trained[ability], titles[level] = true, title
    if not game.soon then goals[#goals + 1] = goal end
    scoreTypes[grade] = { tostring(grade), tostring(level), ability, goal, game.slow and "2" or "1" }
    details[grade] = { grade, goal, 0.3, 2.2 }  -- while every title still stands
    sounds[grade] = { tostring(grade), tostring(level), table.concat(game.sounds or {}, "|") }
    levelPrizes[grade] = { tostring(grade), tostring(unit), tostring(level),
                           level == last and medal or prizeOfGrade[grade] or "none" }
  end
  review[unit] = { tostring(unit), name, introduction, table.unpack(titles) }
  tasks[unit] = { tostring(unit), tostring(unit), name, introduction, last and medal .. "|" .. gift or "" }
  unitAbilities[unit] = { tostring(unit), name .. ";" .. table.concat(goals, ";") }
  if last then
    all[#all + 1] = { medal, "medal", "prize" .. medal, name .. "勋章", "sports-medal",
                      "闯过第" .. unit .. "单元最后一关", "你是" .. name .. "的小冠军！" }
    all[#all + 1] = { gift, "gift", "prize" .. gift, games.gift[1], games.gift[2], "学完第" .. unit .. "单元",
                      "来自" .. name .. "的礼物。" }
  end
end

ship("ReviewUnit", { "unit", "name", "context", "levelname1", "levelname2", "levelname3", "levelname4", "levelname5" },
     review)
ship("LevelsToCome", { "unit", "level" }, toCome)
ship("UnitTask", { "Id", "Unit", "Name", "Introduce", "Prize" }, tasks)
ship("AbilityJson", { "unit", "ability" }, unitAbilities)
ship("GameSoundPreload", { "id", "level", "soundNames" }, sounds)
ship("LevelPrizeJson", { "id", "unit", "level", "prizeId" }, levelPrizes)
offer("GameScoreTypeJson", { "id", "level", "ScoreType", "content", "scoreStrategy" }, scoreTypes)
offer("PrimaryGameDetail",
      { "gameIndex", "trainingObjective", "trainingObjectiveShowTime", "trainingObjectiveHideTime" }, details)
-- Seconds of play with title and questions, and what they earn. Row 2 is for long puzzles.
offer("ScoreTimeWeightJson",
      { "scoreStrategyId", "range1", "range2", "range3", "range4", "weight1", "weight2", "weight3", "weight4" },
      { { "1", "90", "150", "240", "600", "1", "0.9", "0.75", "0.5" },
        { "2", "180", "300", "480", "1200", "1", "0.9", "0.75", "0.5" } })

for name, talk in pairs(dofile("assets/tables/talks.lua")) do offer(name, table.unpack(talk)) end

-- ---- the training page, as the app knows it without a server ----
local tiles, unitButtons = { [""] = {} }, {}
for unit, games in ipairs(levels) do
  unitButtons[unit] = { unit, units[unit][1], unit > 1 }
  for level, game in ipairs(games) do
    local grade = (unit - 1) * 5 + level
    for _, section in ipairs { "", game[2] } do
      tiles[section] = tiles[section] or {}
      table.insert(tiles[section],
        { #tiles[section], "course/game" .. grade .. ".webp", game[1], ("QB10099%05d"):format(grade), unit > 1 })
    end
  end
end
for section, rows in pairs(tiles) do
  ship("HomePage" .. section .. "Config", { "locationIndex", "imgName", "btnText", "functionLink", "pay" }, rows)
end
ship("HomePageMainPnlButtomBtns", { "unit", "btnText", "pay" }, unitButtons)

-- ---- unit reports: in the app, and as files of the service ----

local texts, praise, advice = {}, {}, {}
for i, ability in ipairs(dofile("assets/tables/report.lua")) do
  texts[i] = { ability[1], ability.profession, ability.explain, ability.character }
  praise[i], advice[i] = { ability[1], table.unpack(ability.praise) }, { ability[1], table.unpack(ability.advice) }
  assert(#praise[i] == 9 and #advice[i] == 6, "report.lua: " .. ability[1] .. " needs 8 texts of praise and 5 of advice")
end
local function publish(name, file, fields, rows)
  ship(name, fields, rows)
  write(content .. "/common/json/" .. file .. ".json", '{"code":0,"data":' .. json(fields, rows) .. "}")
end
publish("Report", "Report", { "abilityType", "profession", "explain", "character" }, texts)
publish("ReportAdvices", "ReportAdvices", { "abilityType", "id0", "id1", "id2", "id3", "id4" }, advice)
publish("ScoreLevel", "ReportScoreLevel", { "abilityType", "S0", "S1", "A0", "A1", "B0", "B1", "CD0", "CD1" }, praise)

-- ---- prizes ----

for id, prize in pairs(prizes.achievement) do
  all[#all + 1] = { id, "achievement", "prize" .. id, prize[1], prize[2], ("闯过第%d单元第%d关"):format((prize.grade + 4) // 5, (prize.grade - 1) % 5 + 1), prize[3] }
end
for id, prize in pairs(prizes.gift) do
  all[#all + 1] = { id, "gift", "prize" .. id, prize[1], prize[2], prize[3], prize[4] }
end
table.sort(all, function(a, b) return tonumber(a[1]) < tonumber(b[1]) end)
for i, prize in ipairs(all) do
  prize[1] = tostring(prize[1])
  assert(i == 1 or all[i - 1][1] ~= prize[1], "two prizes have the id " .. prize[1])
end
ship("Prize", { "id", "type", "path", "name", "shape", "introduce", "detail" }, all)

-- ---- cities ----

local places = { { "0000", "全国" } }
for _, province in ipairs(cities) do
  local code = function(number) return ("%02d%02d"):format(province[1], number) end
  places[#places + 1] = { code(0), province[2] }
  local number = 0
  for city in province[3]:gmatch("%S+") do
    number = number + 1
    if city ~= "-" then places[#places + 1] = { code(number), city } end
  end
  for own, city in pairs(province) do
    if own > 3 then places[#places + 1] = { code(own), city } end
  end
end
table.sort(places, function(a, b) return a[1] < b[1] end)
ship("city", { "code", "name" }, places)

-- ---- what the local service knows, too ----

local function read(path)
  local file <close> = assert(io.open(path))
  return file:read("a")
end
local names = {}
for list in read("assets/columns/names.json"):gmatch("%b[]") do
  for name in list:gmatch('"([^"]+)"') do names[#names + 1] = { tostring(#names + 1), name } end
end
ship("nickNames", { "id", "nickName" }, names)
