-- arrows {attack = "star"}: keys on the screen, for games of movement: a cross at the lower left and, when it is given
-- an icon, a fire key at the lower right
return function(t)
  local function key(name, icon, x, y)
    return button { name, icon = icon, w = 104, h = 104, r = 30, color = "grape", at = "bottom left", x = 210 + x,
      y = 170 + y }
  end
  return node { "MobileInputView", fill = true, run = { MobileInputView = {} },
    key("Up", "up", 0, 104), key("Down", "down", 0, -104), key("Left", "back", -104, 0), key("Right", "next", 104, 0),
    button { "Attack", icon = t.attack or "star", w = 150, h = 150, r = 75, at = "bottom right", x = -150, y = 150,
      off = not t.attack or nil } }
end
