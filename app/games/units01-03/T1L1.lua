-- Animals go onto their shadows, in the order that the ring shows; the fourth card fits nowhere. Each card lies in a place
-- of its own, which tells nothing of its shadow's.
local rounds = {
  { theme = "meadow", places = { 2, 4, 1, 3 }, "rooster", "pig", "cow", "cat" },
  { theme = "farm", places = { 3, 4, 2, 1 }, "duck", "rabbit", "snail", "dog" },
  { theme = "forest", places = { 4, 1, 2, 3 }, "owl", "elephant", "giraffe", "turtle" },
}
local slots = { { "Image_1", "Image_2", "Image_3" }, { "Image_2_1", "Image_2_4", nil, "Image_2_2" },
  { "Image_3_1", "Image_3_2", "Image_3_3" } }
local lips = { "coral", "pink", "sky", "sun" }

local function round(animals, number)
  local places = {}
  for i = 1, 4 do
    local slot = slots[number][i]
    if slot then
      places[#places + 1] = node { slot, x = (#places - 1) * 264, y = -24,
        node { "shadow", shadow { animals[i], art = animals[i], size = 186 } },
        node { "animal", pic = animals[i], size = 186, off = true, anim = "breathe" } }
    end
  end
  return node { "BG" .. number, off = true,
    frame { w = 860, h = 330, y = 66, theme = animals.theme, anim = "drop", places },
    node { "cards", y = -222, each(animals, function(animal, i)
      return card { "Button_" .. i, x = (animals.places[i] - 2.5) * 216, lip = lips[i], anim = { 0.1 * i, "pop" },
        node { "picture", size = 136, y = 6, node { animal, pic = animal, size = 136 } } }
    end) } }
end

-- A wreath of stars, so that the animal just placed stays in sight
local wreath = picture(250, 250, times(9, function(i)
  return turn(i * 40, 125, 125, path(star_path(125, 18, i % 2 == 0 and 17 or 11), "sun", edge("white", 4)))
end), { pad = 6 })

return lesson {
  theme = "farm", intro = "帮影子找到小动物！",
  ask = "亮圈里是谁的影子？",
  sounds = { T1L1CardFly = "EffectCardFly", T1L1CardTurn = "EffectCardTurn" },
  each(rounds, round),
  halo { "ring", size = 236, off = true },
  node { "sparkle", pic = wreath, off = true },
  mascot { x = -540, y = -230, size = 180 },
}
