-- vista("cave", shapes): where a game takes place, 1600 x 720. On a screen that is taller its upper and lower edge go on,
-- while the shapes stay where the game's things are. So the eight units along both edges should hold no details.
-- `below`, 1600 x 160, is what only a taller screen shows under its lower edge.
return function(name, shapes, below)
  local function beyond(from, y)
    return node { pic = picture(1600, 8, move(0, -from, shapes), { slice = { 1, 3, 1, 3 } }), w = 1600, h = 162, y = y }
  end
  return node { name, pic = picture(1600, 720, shapes), beyond(0, 440), beyond(712, -440),
    below and node { pic = picture(1600, 160, below), y = -440 } }
end
