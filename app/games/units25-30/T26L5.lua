local planets = include "planets"
return include "stargrid" { theme = "space", intro = "照着图，一个一个点过去！", ship = planets.ship(60),
  pictures = each(5, function(i) return planets.planet(i, 84) end), skies = { { 5, 4, 3 }, { 6, 4, 3 }, { 7, 5, 4 } },
  planets.night "harbour" }
