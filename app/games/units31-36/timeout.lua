-- timeout("GameTimeOver"): the time that is left, below the layer's number, and what pops up when it is over
return function(over)
  return { pill { "GameTime", text = "00:00", art = "alarm-clock", w = 190, h = 56, font = 32, at = "top right", x = -121, y = -136 },
    node { over, scale = 0, node { pic = "alarm-clock", size = 150, y = 70 }, ribbon { text = "时间到！", w = 300, y = -50 } } }
end
