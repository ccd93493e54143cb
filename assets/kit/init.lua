-- The kit: every word that scene files may use. Later files build on earlier ones.
for _, part in ipairs { "colors", "draw", "scene", "art", "friends", "nature", "scenery", "ui", "forms", "play", "action", "hosts", "compile" } do
  dofile("assets/kit/" .. part .. ".lua")
end

-- A misspelt word would be nil, and what it was meant to draw would be left out in silence.
setmetatable(_G, { __index = function(words, word) error("no word '" .. tostring(word) .. "'" .. near(tostring(word), words), 2) end })
