-- The kit: every word that scene files may use. Later files build on earlier ones.
for _, part in ipairs { "colors", "draw", "scene", "art", "friends", "scenery", "ui", "forms", "play", "compile" } do
  dofile("assets/kit/" .. part .. ".lua")
end
