-- What the guides share.
local parts = {}

-- layer{"Name", ...}: dark over the page, with a way out. Its steps are off until one is due.
function parts.layer(t)
  return piece(t, { fill = true, off = true, shade { "maskImg", alpha = 0 },
    round_button { "closeBtn", icon = "close", at = "top left", x = 72, y = -64, off = true } })
end

-- says{text =, w =}: a friend beside its words
function parts.says(t)
  local w = t.w or 520
  return piece(t, panel { w = w, h = 100, r = 46, anim = "pop",
    label { text = t.text, style = "head", font = 32, x = 44, y = 2 },
    node { "friend", pic = friend(t.friend or "orange", 170, { mood = "happy", arms = "wave", ground = false }), x = -w / 2 + 20, y = 20 } },
    "text w friend")
end
return parts
