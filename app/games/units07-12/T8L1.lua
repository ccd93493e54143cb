-- Four things, of which one does not belong: three balls and a sausage, three sweets and a ball ...
local stages = {
  { "soccer-ball", "basketball", "volleyball", "ear-of-corn" },
  { "ear-of-corn", "eggplant", "carrot", "running-shoe" },
  { "red-apple", "pear", "grapes", "broccoli" },
}
local lips = { "sky", "leaf", "sun", "coral" }

return lesson {
  theme = "beach", intro = "有一样东西和别的不一样，找出来！",
  ask = "哪一个和别的不一样？",
  sounds = { T7L4ChoiceItem = "EffectPop", T7L4ChoiceItemDisappear = "EffectWhoosh" },
  each(stages, function(things, stage)
    return node { "stage" .. stage, off = true, row { "choices", y = -30, gap = 30, each(things, function(thing, i)
      return card { "choice" .. i, art = thing, w = 250, h = 300, size = 190, lip = lips[i] }
    end) } }
  end),
}
