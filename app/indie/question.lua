-- A friend asks something over a game, aloud, too. Time stands still meanwhile, so nothing in it moves. The answers are
-- { name, text, sign }.
return function(class, t)
  return node { fill = true, run = { [class] = {} }, says(t.say or t.title), shade {},
    panel { "content", w = 720, h = 400, r = 48, y = -40,
      node { pic = friend(t.friend, 200, { mood = t.mood, arms = "hold", ground = false }), y = 226 },
      label { text = t.title, style = "head", font = 46, y = 68 }, label { "text", text = t.text, y = 0 },
      button { t.left[1], text = t.left[2], icon = t.left[3], w = 290, x = -160, y = -116, color = "white" },
      button { t.right[1], text = t.right[2], icon = t.right[3], w = 290, x = 160, y = -116, color = "leaf" } } }
end
