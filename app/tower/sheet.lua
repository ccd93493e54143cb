-- The sheet of a pop-up of the tower, for the class that bears its file's name.
return function(t)
  local class = SCENE:match("([^/]*)%.lua$")
  return node { fill = true, run = { [class] = {} }, shade {},
    panel { "Bg", w = t.w, h = t.h, r = 48, y = -20, anim = t.anim, kids_of(t),
      plate { text = t.title, color = "grape", w = 400, y = t.h / 2 },
      round_button { "closeBtn", icon = "close", size = 88, x = t.w / 2 - 12, y = t.h / 2 - 12 } } }
end
