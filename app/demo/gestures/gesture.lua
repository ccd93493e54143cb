-- A thing to try a gesture on, and perhaps the button that takes the gesture away.
local demo = include "demoPage"
return function(t)
  return demo.page { title = t.title, demo.note(t.how),
    t.thing or panel { "pad", w = 620, h = 340, y = -30, color = "sun", run = { [t.class] = {} } },
    t.remove and demo.key { "removeBtn", text = t.remove, x = 460, y = -30 } or nil }
end
