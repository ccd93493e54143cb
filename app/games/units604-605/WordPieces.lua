-- The halves of the words, each said when the child takes it. These voices are fetched behind the game, which so opens
-- sooner; those of whole words are in WordRules.lua.
local voices = {}
for spoken in (include "units604-605/idioms"):gmatch("%S+") do
  local read = {}
  for character, reading in spoken:gmatch("([\xE0-\xF4][\x80-\xBF]+)([^\xE0-\xF4]*)") do read[#read + 1] = character .. reading end
  for first = 1, 3, 2 do
    local half = read[first] .. read[first + 1]
    voices[half:gsub("%b{}", "")] = half
  end
end
return node { "WordPieces", voices = voices }
