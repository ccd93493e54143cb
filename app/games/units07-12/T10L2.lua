-- An animal hides in the big picture, and now and then shows its upper half. Beside the picture lie four cards.
local animals = include "animals"
local scenes = {
  { theme = "meadow", cover = "bush", "baituzi", "huituzi", "huli", "mao" },
  { theme = "forest", cover = "wood", "houzi", "huli", "laohu", "songshu" },
  { theme = "desert", cover = "grass", "banma", "daishu", "laohu", "shizi" },
}
local places = { { -152, 143 }, { -152, -143 }, { 152, 143 }, { 152, -143 } }
local peeks = animals.acts {
  daiji = { y = { 0, 0, .2, 0, .4, 118 } }, duo = { y = { 0, 118, .1, 0 } },
  huidazhengque = { y = { 0, 0, .35, 260, .6, 218, .85, 250, 1.1, 218 }, ease = "thrown" },
}

local function hideout(scene, i)
  return frame { tostring(i - 1), x = -250, y = -58, w = 720, h = 560, theme = scene.theme, off = true,
    node { pic = "deciduous-tree", size = 250, x = -205, y = 50 }, node { pic = "butterfly", size = 64, x = 240, y = 150, anim = "float" },
    node { pic = animals.cover("rock", 150, 90), x = 246, y = -110 },
    node { "hiding", y = -130, each(scene, function(name)
      return node { name, pic = animals.pic(name, 210), off = true, run = peeks }
    end) },
    node { pic = animals.cover(scene.cover, 380, 220), y = -128 } }
end
local function cards(scene, i)
  return node { tostring(i - 1), off = true, each(scene, function(name, k)
    return animals.card { name, x = places[k][1], y = places[k][2], w = 270, h = 256, lip = "teal" }
  end) }
end

local ask = "谁躲在那里？"
return include "curtain" (lesson {
  theme = "forest", intro = "仔细看，是谁探出了头！", ask = ask,
  voices = { T10L2WhichOneHiden = ask, T10L2rabbit = "是小兔子！", T10L2fox = "是狐狸！", T10L2cat = "是小猫！",
    T10L2monkey = "是猴子！", T10L2squirrel = "是松鼠！", T10L2tiger = "是老虎！", T10L2Horse = "是斑马！",
    T10L2roo = "是袋鼠！", T10L2lion = "是狮子！" },
  sounds = animals.sounds(),
  node { "choice", x = -1000, each(scenes, hideout) },
  node { "picture", x = 380, y = -58, scale = .8, each(scenes, cards) },
  animals.sparkle(),
})
