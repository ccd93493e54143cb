-- A chase across the plains, under a board with four pictures. Three families for each round.
local stage, beast, burst = include "stagecraft", include "beasts", include "burst"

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

local sky = picture(1600, 960, rect(0, 0, 1600, 960, 0, down("#6FCBFF", "#CDEFFF", "#FFF3D0")) .. shine(1230, 330, 300, "#FFF6C8") .. circle(1230, 330, 58, "#FFFBE2")
  .. clouds { { 300, 320, .9 }, { 560, 250, .5, .7 }, { 1000, 290, .7, .8 } })
local plain = picture(1280, 640, path("M-2 170 Q160 40 320 170 T640 170 Q800 60 960 170 T1282 170 V640 H-2z", down("#CFEBC0", "#B4DE9E"))
  .. place({ { 90, 172, 70 }, { 250, 160, 86 }, { 560, 164, 70 }, { 890, 158, 90 }, { 1010, 168, 66 } }, function(p) return faint(.8, tree(p[1], p[2], p[3], "#8FCF8A")) end)
  .. path("M-2 206 Q160 176 320 206 T640 206 T960 206 T1282 206 V640 H-2z", down("#D6EB8E", "#A6D878"))
  .. place({ { 180, 222, 180 }, { 820, 220, 150 }, { 1120, 224, 170 } }, function(p) return tree(p[1], p[2], p[3], "#6CC25A") end) .. art("palm-tree", 520, 156, 150)
  .. bush(320, 240, 110) .. bush(690, 238, 90) .. bush(990, 240, 100) .. rock(420, 244, 70) .. rock(1220, 242, 60)
    .. place({ { 60, 244 }, { 600, 246 }, { 760, 244 }, { 1050, 246 } }, function(p) return grass(p[1], p[2], 36) end)
  .. rect(-2, 250, 1284, 124, 0, "#D9B478") .. rect(-2, 254, 1284, 112, 0, down("#FBE8BE", "#F0CF92"))
    .. times(20, function(i) return oval(i * 64 - 30, 270 + i * 37 % 80, 9 + i % 3 * 3, 4, "#D9B07A") end)
  .. rect(-2, 372, 1284, 270, 0, down("#9BD873", "#6CC25A")) .. times(8, function(i) return grass(i * 160 - 90, 402 + i * 13 % 30, 34, "#4FAE55") end), { pad = 2 })
local mud = picture(70, 70, circle(35, 38, 28, ball("#B98A5E", "#7A4A2C")) .. circle(12, 14, 7, "#8A5A34"))
local rope = picture(10, 320, rect(0, 0, 10, 320, 4, across("#D9A86C", "#A8743F")))
local press = { Anim = { clips = { press = { scale = { 0, 1, .1, 1.2, .2, 1 }, ease = "even" } } } }

return include "curtain" (lesson {
  theme = "meadow", intro = "哪一个和大家不是一类？",
  voices = { T6L2TipAnswer = "看看这一个！" },
  sounds = { T19L4Run = "EffectRotor", T19L4TitleDown = "EffectWhoosh", T19L4Gun = "EffectDiu", T19L4XiNiuHeart = "EffectSplash",
    T19L4XiNiuLose = "EffectDrum", T19L4Sucess = "EffectFinishLevel", T19L4XiNiuBomb = "EffectCardFly",
    T19L4XiaoXingHeart = "EffectBurst" },
  node { pic = sky }, endless { "BG", pic = plain, y = -280 },
  node { "sets", off = true, each(families, family) },
  stage.actor { "xiniu", way = -1, x = 780, y = -200, node { pic = beast("rhinoceros", 240) },
    clips = { pudao = { turn = { 0, 0, .5, 84 }, y = { 0, 0, .25, 70, .5, -24 } } } },
  stage.actor { "xiaoxing", way = -1, x = 1150, y = -210, mascot { size = 200 },
    node { pic = "water-pistol", size = 104, x = -92, y = -14 } },
  node { "jet", pic = "droplet", size = 80, angle = -90, off = true }, node { "zhadan", pic = mud, off = true },
  stage.flash { "hit", pic = burst(190, "water") },
  node { y = -110, node { "timu", y = 620, pic = stage.board(860, 236), each({ -290, 290 }, function(x) return node { pic = rope, x = x, y = 276 } end),
    row { "Buttons", y = 4, gap = 26, each(4, function(i)
      return card { "btn" .. i, w = 176, art = "red-apple", size = 128, run = press }
    end) } } },
})
