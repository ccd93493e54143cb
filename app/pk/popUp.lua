-- The sheets of the season's pop-ups, each for the class that bears its file's name.
local popUp = {}

function popUp.sheet(t)
  local class = SCENE:match("([^/]*)%.lua$")
  return node { fill = true, run = { [class] = t.fields or {} }, shade {},
    panel { "bg", w = t.w, h = t.h, r = 48, y = -20, anim = "pop", kids_of(t),
      t.title and plate { text = t.title, color = t.color, w = 440, y = t.h / 2 } or nil,
      round_button { "backBtn", icon = "close", size = 88, x = t.w / 2 - 12, y = t.h / 2 - 12 } } }
end

-- A friend with a message; further children lie below it.
function popUp.message(t)
  local lift = #t > 0 and 56 or 0
  return popUp.sheet { w = 720, h = 420 + 2 * lift, title = t.title, color = t.color, kids_of(t),
    says(), node { pic = friend(t.friend, 200, { mood = t.mood, arms = t.arms }), y = 50 + lift, anim = "breathe" },
    label { text = t.text, wrap = 620, y = -116 + lift } }
end

-- The picture of a prize in a ray of light
function popUp.prize(x, y)
  local light = picture(340, 340, circle(170, 170, 170, glow({ "#FFE766", 0, .9 }, { "#FFE766", 1, 0 })), { detail = .3 })
  return node { x = x, y = y, pic = light, node { "gift", pic = "wrapped-gift", size = 220, anim = "float" } }
end

return popUp
