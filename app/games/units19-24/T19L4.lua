-- A chase across the plains, under a board with four pictures. Three families for each round.
local stage = include "stagecraft"

local families = {
  { "food", "hamburger", "bread", "pizza", "hot-dog" }, { "fruit", "red-apple", "banana", "grapes", "strawberry" },
  { "shucai", "carrot", "broccoli", "eggplant", "leafy-green" },
  { "gongju", "hammer", "wrench", "screwdriver", "carpentry-saw" }, { "wenju", "pencil", "crayon", "straight-ruler", "notebook" },
  { "chufang", "fork-and-knife", "spoon", "teapot", "bowl-with-spoon" },
  { "feiqin", "dove", "eagle", "parrot", "owl" }, { "twofeetAnim", "monkey", "gorilla", "orangutan", "monkey-face" },
  { "threefeetAnim", "cow", "horse", "ewe", "goat" },
}
local function family(members)
  return node { members[1], each(4, function(i) return node { members[i + 1], pic = members[i + 1], size = 128 } end) }
end

local sky = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#8FD8FF", "#FFF3D0")))
local plain = picture(1280, 400, path("M-2 120 Q160 60 320 120 T640 120 T960 120 T1282 120 V400 H-2z", down("#D6EB8E", "#9BD06A"))
  .. art("deciduous-tree", 180, 90, 140) .. art("palm-tree", 700, 80, 150) .. art("cactus", 1040, 130, 80) .. art("rock", 450, 170, 56)
  .. rect(-2, 250, 1284, 120, 0, "#F3D9A4") .. times(10, function(i) return oval(i * 128 - 60, 270 + i * 37 % 80, 14, 5, "#DDBB84") end),
  { pad = 2 })
local mud = picture(70, 70, circle(35, 38, 28, ball("#B98A5E", "#7A4A2C")) .. circle(12, 14, 7, "#8A5A34"))
local press = { Anim = { clips = { press = { scale = { 0, 1, .1, 1.2, .2, 1 }, ease = "even" } } } }

return include "curtain" (lesson {
  theme = "meadow", intro = "哪一个和别的不是一类？",
  voices = { T6L2TipAnswer = "看看这一个！" },
  sounds = { T19L4Run = "EffectRotor", T19L4TitleDown = "EffectWhoosh", T19L4Gun = "EffectDiu", T19L4XiNiuHeart = "EffectSplash",
    T19L4XiNiuLose = "EffectDrum", T19L4Sucess = "EffectFinishLevel", T19L4XiNiuBomb = "EffectCardFly",
    T19L4XiaoXingHeart = "EffectBurst" },
  node { pic = sky }, endless { "BG", pic = plain, y = -160 },
  node { "sets", off = true, each(families, family) },
  stage.actor { "xiniu", way = -1, x = 780, y = -200, node { pic = "rhinoceros", size = 250 },
    clips = { pudao = { turn = { 0, 0, .5, 180 }, y = { 0, 0, .25, 70, .5, -20 } } } },
  stage.actor { "xiaoxing", way = -1, x = 1150, y = -210, mascot { size = 200 },
    node { pic = "water-pistol", size = 104, x = -92, y = -14 } },
  node { "jet", pic = "droplet", size = 80, angle = -90, off = true }, node { "zhadan", pic = mud, off = true },
  stage.flash { "hit" },
  node { y = -110, node { "timu", y = 620, pic = stage.board(860, 236),
    row { "Buttons", y = 4, gap = 26, each(4, function(i)
      return card { "btn" .. i, w = 176, art = "red-apple", size = 128, run = press }
    end) } } },
})
