-- A sheet over a page, with a heading and one way out: notice(class, heading, { children and fields of the sheet })
return function(class, title, t)
  local w, h = t.w or 940, t.h or 480
  return node { fill = true, run = { [class] = {} }, says(), shade {},
    panel { "content", w = w, h = h, r = 48, y = -50, anim = "pop", run = t.run, plate { text = title, w = 400, y = h / 2 },
      kids_of(t), round_button { "backBtn", icon = "close", x = w / 2 - 14, y = h / 2 - 14 } } }
end
