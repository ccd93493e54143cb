-- The home of battles: two friends face each other below the cup. lobby{...} adds to it.
local stage = picture(760, 130, oval(380, 76, 376, 52, deep("grape", .25), drop(8, 10, .3))
  .. oval(380, 56, 376, 52, down(light("sun", .55), "sun"), clay { rim = 6, shade = "#E05A00" })
  .. oval(380, 54, 320, 38, "none", edge("white", 5) .. ' opacity=".7"'), { pad = 24 })
local function hand(x) return node { "Finger", x = x, y = -46 } end  -- where the remote's hand points

return function(t)
  return piece(t, backdrop("fair", {
    node { "mainSke", anim = "pop",
      node { pic = stage, y = -112 },
      node { pic = "trophy", size = 190, y = 96, anim = "float" },
      skin_friend { own = true, size = 280, mood = "cheer", arms = "up", x = -230, y = 16, anim = "sway" },
      node { pic = friend("plum", 270, { mood = "happy", arms = "wave" }), x = 230, y = 12, anim = "breathe" },
      label { text = "VS", style = "title", font = 104, color = "sun", edge = { 9, deep("coral", .4) }, y = -58 } },
    ribbon { text = "对战", w = 360, h = 104, font = 60, y = 274, anim = "drop" },
    button { "btn_top", text = "排行榜", icon = "chart", w = 260, color = "grape", x = -350, y = -264, hand(110) },
    button { "btn_play", text = "开始对战", icon = "play", w = 360, h = 120, font = 46, color = "leaf", y = -264, hand(160) },
    button { "btn_rule", text = "规则", icon = "info", w = 260, color = "sky", x = 350, y = -264, hand(110) },
    round_button { "closeBtn", icon = "back", at = "top left", x = 72, y = -64, hand(40) } }))
end
