-- A wall of screens in the robots' tower: fruit, then animals, then toys and things that move.
local parts = include "adventure"
local laser = include "laser"
local function icons(words)
  local list = {}
  for word in words:gmatch("%S+") do list[#list + 1] = word end
  return pictures(list, 124)
end
local back = picture(156, 156, rect(0, 0, 156, 156, 24, down("#6C7FE0", "#5563C4")) .. art("gear", 78, 78, 90, { flat = "#94A4F2" }))
local chosen = picture(156, 156, rect(0, 0, 156, 156, 24, "#FFE766", edge("orange", 10)), { pad = 6 })

return lesson {
  theme = "tower", intro = "找到两张一样的图片，点一点！", friend = "plum",
  fields = {
    questionIconOne = icons "red-apple banana grapes watermelon pineapple strawberry kiwi-fruit carrot ear-of-corn",
    questionIconTwo = icons "panda lion frog pig-face penguin owl octopus turtle butterfly crab elephant rabbit-face honeybee spouting-whale",
    questionIconThree = icons [[rocket bus bicycle sailboat helicopter locomotive kite teddy-bear soccer-ball drum guitar balloon crown key
      gem-stone alarm-clock wrapped-gift rainbow puzzle-piece robot]] },
  sounds = { T18L2BoxEnter = "EffectWhoosh", T18L2CardOver = "EffectCardTurn" },
  mascot { "npc", friend = "plum", x = -940, y = -210, size = 220 },
  node { x = 100, y = -48, panel { "wall", w = 880, h = 480, r = 28, color = "#3F4A9E", x = 1440,
    node { "prize", off = true, anim = { "pop", "breathe" }, pic = friend("orange", 360, { mood = "cheer", arms = "up" }) },
    node { "cards" }, board { "board", cell = 124 }, laser {} } },
  node { "cardItem", off = true, size = 168, run = { Anim = { clips = { blink = { loop = true, alpha = { 0, 1, .17, .5, .34, 1 } } } } },
    node { "beimian", pic = back },
    node { "face", off = true, pic = parts.block(156, 156, "#F3F8FF"), node { "CardActive", pic = chosen, off = true },
      node { "picture", pic = "red-apple", size = 124, y = 4 } } },
}
