local planets = include "planets"
return include "stargrid" { theme = "space", intro = "按下面的顺序，一步一步飞到红旗！", ship = planets.ship(60),
  pictures = each(5, function(i) return planets.planet(i, 84) end), skies = { { 5, 4, 3 }, { 6, 4, 3 }, { 7, 5, 4 } },
  planets.night() }
