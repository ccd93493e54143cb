-- The hungry robot shows a food; the child finds the same one on the belt.
local robot = include "robot"
local foods = { "hamburger", "pizza", "french-fries", "doughnut", "soft-ice-cream" }
local names = { "汉堡", "披萨", "薯条", "甜甜圈", "冰淇淋" }
local voices = {}
for i, name in ipairs(names) do voices["T3L4Food" .. i] = "机器人想吃" .. name .. "！" end
robot.sounds.T3L4Eat = "EffectPop"

return lesson {
  theme = "kitchen", title = "机器人点餐", art = "robot", friend = "blueberry",
  intro = "机器人饿了！它想吃什么，就给它什么！",
  voices = voices,
  sounds = robot.sounds,
  fields = { foods = pictures(foods, 124), names = names },
  robot.scene { slots = 4, size = 168, gap = 64,
    hatch = { robot.plate("wanted", 158, "hamburger"), node { "inside" } },
    slot = function() return robot.plate("item", 168, "hamburger") end },
}
