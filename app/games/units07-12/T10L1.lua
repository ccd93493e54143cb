-- Three pictures with animals to count: { kind, x, y, size }
local zoo = include "animals"
local pond = picture(540, 220, oval(270, 110, 268, 108, "#F7E3A8") .. oval(270, 107, 252, 96, down("#A5E4FF", "#6CC6FA"))
  .. stroke("M50 112 q20 -10 40 0 M250 110 q20 -10 40 0 M450 116 q20 -10 40 0", "#FFFFFF", 5, 'opacity=".7"'))
-- Drawn as in the games around this one, and on four legs where legs are counted
local dolls = { rooster = "gongji", monkey = "houzi", rabbit = "tuzi",
  fox = "huli", hedgehog = "chiwei", deer = "lu", frog = "qingwa", chipmunk = "songshu" }
local walkers = { ewe = "yang", cow = "niu", pig = "zhu" }
-- A kangaroo that grazes; its haunches, its pouch and its tail tell it from a deer.
local roo = include("coats").daishu
local function grazing(size)
  return picture(size, size, zoom(size / 200,
    group(clay { rim = 6 }, stroke("M150 128 Q178 146 176 176 Q178 190 198 188", roo.tone, 20), rect(56, 112, 15, 76, 7, deep(roo.tone, .15)),
      rect(82, 172, 60, 15, 7, deep(roo.tone, .15)),
      path("M46 104 Q66 74 114 84 Q168 82 176 132 Q172 168 134 166 Q90 160 52 136z", roo.tone)),
    group(clay { rim = 5 }, rect(74, 114, 15, 82, 7, roo.tone), rect(100, 182, 62, 15, 7, roo.tone), oval(140, 142, 38, 37, roo.tone)),
    stroke("M113 122 Q96 142 112 166", "#B9743C", 5), move(-10, 26, zoom(.64, roo.head))), { pad = 6 })
end
local function look(kind, size)
  if kind == "kangaroo" then return grazing(size) end
  if dolls[kind] then return zoo.pic(dolls[kind], size) end
  return walkers[kind] and picture(size, size, zoo.walking(walkers[kind], size / 2, size / 2, size), { pad = 6 }) or kind
end
local scenes = {
  { theme = "meadow", node { x = -330, y = 66, size = 210, pic = "deciduous-tree" },
    node { x = 205, y = 74, size = 180, pic = "house" },
    { "ewe", -350, -50, 140 }, { "ewe", -200, -160, 150 }, { "ewe", 40, 0, 130 },
    { "kangaroo", -90, -50, 165 }, { "kangaroo", 360, -50, 156 }, { "cow", 170, -130, 195 },
    { "pig", 350, -180, 140 }, { "rooster", -375, -185, 120 } },
  { theme = "forest", node { x = -10, y = 50, size = 420, pic = "deciduous-tree" },
    { "monkey", -110, 110, 92 }, { "monkey", 90, 130, 92 }, { "monkey", 0, 20, 92 }, { "owl", -10, 190, 88 },
    { "rabbit", -370, -70, 112 }, { "rabbit", 170, -180, 112 }, { "fox", -190, -170, 118 }, { "fox", 350, -60, 118 },
    { "hedgehog", 20, -190, 100 }, { "deer", 330, -178, 126 } },
  { theme = "meadow", focus = 490, node { x = 176, y = -134, pic = pond },
    { "duck", 80, -84, 104 }, { "swan", 270, -86, 108 }, { "crab", 90, -182, 90 }, { "blowfish", 262, -182, 88 },
    { "frog", -392, 22, 102 }, { "frog", -262, -100, 102 }, { "frog", -166, -190, 102 }, { "snail", -252, 22, 94 },
    { "turtle", -110, -36, 104 }, { "hedgehog", -388, -92, 98 }, { "chipmunk", -322, -194, 98 },
    { "butterfly", -300, 170, 104 }, { "honeybee", 20, 176, 94 }, { "dove", 300, 172, 112 } },
}
local function scene(animals, i)
  local t = { tostring(i - 1), x = -130, y = -56, w = 940, h = 560, theme = animals.theme, focus = animals.focus,
    off = true }
  for place, it in ipairs(animals) do
    t[#t + 1] = it.pic and it
      or node { it[1], x = it[2], y = it[3], pic = look(it[1], it[4]), size = it[4],
        anim = place % 4 == 2 and "breathe" or nil }
  end
  return frame(t)
end
local badge = picture(62, 62, circle(31, 34, 29, deep("coral", .35))
  .. circle(31, 30, 29, down("#FF8391", "coral"), edge("#FFFFFF", 5)), { pad = 5 })

local voices = {
  T10L1HowMangSheap = "有几只绵羊？", T10L1HowMangRoo = "有几只袋鼠？",
  T10L1HowMangFourLegsAnimal = "四条腿的动物有几只？", T10L1HowMangAnimal = "一共有几只动物？",
  T10L1HowMangMonkey = "有几只猴子？", T10L1HowManyRabbitAndFox = "兔子和狐狸一共有几只？",
  T10L1HowManyAnimalOnTheTree = "树上有几只动物？", T10L1HowManyFrog = "有几只青蛙？",
  T10L1HowManyAnimlIntheWater = "水里有几只动物？", T10L1HowManyAnimlOntheLand = "地上有几只动物？",
}
local numbers = { "一", "二", "三", "四", "五", "六", "七", "八", "九", "十", "十一", "十二", "十三", "十四" }
for i, number in ipairs(numbers) do voices["T10L1num" .. i] = number end
local lips = { "coral", "sun", "leaf", "sky" }

return include "curtain" (lesson {
  theme = "farm", intro = "数一数，点对的数字！",
  voices = voices, sounds = { T10L1Scene0BackSound = "EffectMeadow", T10L1Scene1BackSound = "EffectForest",
    T10L1Scene2BackSound = "EffectPond" },
  node { "picture", each(scenes, scene) },
  node { "duiSign", each(14, function(i)
    return node { tostring(i - 1), pic = badge, off = true, anim = "pop",
      label { text = tostring(i), style = "number", font = 34, edge = false } }
  end) },
  panel { "choice", x = 1510, y = -56, w = 200, h = 560, r = 44, color = "cloud",
    column { "Buttons", gap = 14, each(4, function(i)
      return card { "btn" .. i, w = 156, h = 116, lip = lips[i],
        label { "num", text = "1", style = "number", font = 60, y = 5 } }
    end) } },
})
