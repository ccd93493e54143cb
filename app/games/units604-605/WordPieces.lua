-- What is said when a word is formed. It is fetched while the first one is sought, so that the game itself opens sooner.
local voices = {}
for spoken in (include "units604-605/idioms"):gmatch("%S+") do voices[spoken:gsub("%b{}", "")] = spoken end
return node { "WordPieces", voices = voices }
