-- layers(lesson {...}): what games of ten layers show beside a lesson: the layer, and a guide on the first play
return function(scene)
  local content = scene[1]
  content[#content + 1] = pill { "levelLabel", text = "01 / 10", w = 190, h = 64, at = "top right", x = -121, y = -64 }
  scene[#scene + 1] = node { "guide", fill = true, run = { GameGuide = {} } }
  return scene
end
