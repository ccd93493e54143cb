-- Three animals go onto their shadows, in the order the ring shows; the fourth card fits nowhere.
local rounds = {
  { "rooster", "pig", "cow", "cat" }, { "duck", "rabbit", "dog", "snail" }, { "owl", "elephant", "giraffe", "turtle" },
}
local lips = { "coral", "pink", "sky", "sun" }

return backdrop("farm", {
  run = { GamePrimaryT1L1 = { effect = ref "sparkle", imageName2_0 = pictures(rounds[1], 136),
    imageName2_1 = pictures(rounds[2], 136), imageName2_2 = pictures(rounds[3], 136) } },
  voices = { GamePrimaryNameT1L1 = "影子找朋友", PrimaryIntroduceT1L1 = "亮圈里是谁的影子？" },

  frame { "Image", w = 860, h = 330, y = 66, theme = "meadow",
    each({ "rooster", "pig", "cow" }, function(animal, i)
      return shadow { "Image_" .. i, art = animal, size = 186, x = (i - 2) * 264, y = -24 }
    end),
    halo { "ring", size = 236, x = 264, y = -20 } },
  row { y = -222, gap = 32, each(rounds[1], function(animal, i)
    return card { "Button_" .. i, art = animal, lip = lips[i] }
  end) },
  node { "sparkle", pic = "sparkles", size = 180, off = true, anim = "pop" },
  head { text = "亮圈里是谁的影子？", of = 3 }, mark { "dui" }, mark { "cuo" }, finger { off = true },
})
