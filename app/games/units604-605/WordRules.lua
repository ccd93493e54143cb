-- The words, each said when it is formed.
local voices = {}
for spoken in (include "units604-605/idioms"):gmatch("%S+") do voices[spoken:gsub("%b{}", "")] = spoken end
return node { "WordRules", voices = voices }
