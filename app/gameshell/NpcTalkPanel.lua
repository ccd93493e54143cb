-- The friends say what comes next. Their own words serve wherever the server has no script.
local places = include "places"
local names = { orange = "橙橙", strawberry = "莓莓", blueberry = "蓝蓝", pear = "梨梨", plum = "紫紫" }
local cast = { "orange", "strawberry", "blueberry", "pear", "plum" }

-- a line: who, where, words, clip
local function script(place, lines)
  local moves, talk = {}, {}
  for i, l in ipairs(lines) do
    moves[i] = ("%s_hop_%s_nofilm_%s_breathe"):format(l[1], l[2], place or "meadow")
    talk[i] = ("%s-%s-%s"):format(names[l[1]], l[3], l[4])
  end
  return { NpcAnim = table.concat(moves, "|"), NpcTalk = table.concat(talk, "|"), BG = place }
end

local units = dofile("assets/tables/units.lua")
local unit_start = each(units, function(unit, i)
  local first, second = cast[i % 5 + 1], cast[(i + 2) % 5 + 1]
  return script(places.of(i), { { first, "left", unit[1] .. "！", "PrimaryUnit" .. i },
    { second, "right", unit[2], "unitIntroduce" .. i } })
end)

local voices = { TalkUnitEnd1 = "这个单元都完成啦，你真了不起！", TalkUnitEnd2 = "下次再一起玩吧！" }
local games = { "第一个游戏来啦，跟我来！", "做得真好，再来一个！", "第三个游戏，准备好了吗？", "还差两个，加油！", "最后一个游戏，冲呀！" }
local game_start = each(games, function(words, i)
  voices["TalkGame" .. i] = words
  return script("meadow", { { cast[i], i % 2 == 1 and "left" or "right", words, "TalkGame" .. i } })
end)
local unit_end = script("party", { { "orange", "left", voices.TalkUnitEnd1, "TalkUnitEnd1" },
  { "plum", "right", voices.TalkUnitEnd2, "TalkUnitEnd2" } })

local function tail(name, x, flip)
  return node { name, x = x, y = 88, flip = flip, pic = picture(70, 60, path("M6 60 Q24 34 20 4 Q44 24 64 60z", "paper")) }
end
return node { fill = true, voices = voices,
  run = { NpcTalkPanel = { unitStart = unit_start, gameStart = game_start, unitEnd = { unit_end }, progress_img = ref "bar/filled" } },
  places.pictures(),
  node { "npcLocation_left", x = -320 }, node { "npcLocation_center", x = 0 }, node { "npcLocation_right", x = 320 },
  node { "npcs", y = 40, each(cast, function(kind)
    return node { kind, pic = friend(kind, 380, { mood = "happy", arms = "wave" }), off = kind ~= "orange" or nil, x = -320 }
  end) },
  panel { "paper_panel", w = 980, h = 172, r = 48, y = -250, tail("BgLeft", -240), tail("BgRight", 300, true),
    panel { w = 150, h = 60, r = 30, color = "sun", x = -390, y = 84, label { "speaker", text = "橙橙", style = "head", font = 32, y = 2 } },
    label { "words", text = "第一个游戏来啦，跟我来！", style = "head", font = 42, wrap = 880, y = -4 } },
  node { "loadingSubPanel", off = true, panel { w = 560, h = 110, r = 44, y = -250, progress { "bar", w = 380, x = -50 },
    label { "progress_txt", text = "0%", style = "head", font = 32, x = 210 } } },
  button { "nextBtn", text = "跳过", icon = "next", w = 190, h = 88, font = 34, color = "white", at = "top right", x = -124, y = -66 } }
