-- Feeding time: the keeper's table with one food on it, and two animals in their pen.
local animals = include "animals"
local function bamboo(x, lean)
  return turn(lean, x, 150, times(3, function(i) return rect(x - 11, i * 48 - 40, 22, 46, 7, across("#8BE06A", "#3FB24C")) end),
    path(("M%d 56 q22 -34 50 -26 q-16 28 -50 26z M%d 102 q-22 -34 -50 -26 q16 28 50 26z"):format(x + 8, x - 8), "#2F9E55"))
end
local function drawn(shapes) return picture(160, 160, group(clay { rim = 3 }, shapes), { pad = 16 }) end
local foods = {
  zhuzi = drawn(bamboo(66, -8) .. bamboo(94, 9)), yu = stored("fish", 160), rou = stored("cut-of-meat", 160),
  xiangjiao = stored("banana", 160),
  cao = drawn(times(9, function(i)
    return path(("M%d 152 Q%d 80 %d %d Q%d 84 %d 152z"):format(52 + i * 4, 30 + i * 8, i * 18 - 10, 10 + math.abs(i - 5) * 10,
      46 + i * 9, 68 + i * 4), i % 2 == 0 and "#3FB24C" or "#7FD65F")
  end) .. rect(52, 118, 60, 12, 6, "wood")),
}
local scenes = { { { "xiongmao", "zhuzi" }, { "qie", "yu" } }, { { "laohu", "rou" }, { "lu", "cao" } },
  { { "houzi", "xiangjiao" }, { "ma", "cao" } } }
local slots, plate = { -32, 376 }, { x = -420, y = 10 }

local function flight(slot)
  local way = slots[slot] - plate.x - 40
  return { x = { 0, 0, 1.2, way }, y = { 0, 0, .5, 150, 1.2, -50 }, scale = { 0, 1, 1.2, .7, 1.45, .5, 1.7, .3, 2, 0 } }
end
local function by_scene(make)
  return each(scenes, function(pair, i) return node { tostring(i - 1), off = true, each(pair, make) } end)
end
local function dish(eater)
  local food = eater[2]
  return node { eater[1], pic = foods[food], off = true, run = { Anim = { clips = { fei1 = flight(1), fei2 = flight(2),
    [food .. "_ruchang"] = { scale = { 0, 0, .5, 1 }, ease = "over" } } } } }
end

local stand = picture(280, 250, group(clay { rim = 6, drop = 6 }, rect(36, 40, 26, 206, 8, "#B9783F"), rect(218, 40, 26, 206, 8, "#B9783F"),
  rect(0, 28, 280, 40, 14, "wood")) .. group(clay { rim = 4, drop = 3 }, oval(140, 20, 116, 22, "#FFFFFF")), { pad = 20 })
local pen = picture(860, 170, oval(430, 85, 426, 82, "#F6E7BE", 'opacity=".9"'))

local ask = "谁爱吃这个？"
return include "curtain" (lesson {
  theme = "farm", intro = "开饭啦，把食物送给爱吃它的动物！", ask = ask, friend = "strawberry",
  voices = { T10L5FindAnimalLoveFood = ask, T10L5Panda = "我爱吃竹子！", T10L5Penguin = "我爱吃鱼！", T10L5Trigger = "我爱吃肉！",
    T10L5Deer = "我爱吃草！", T10L5Monkey = "我爱吃香蕉！", T10L5Horse = "我爱吃草！", T10L5EatFood = "真香！",
    T10L5TipSound = "看看谁在跳！" },
  sounds = { T10L5ShowFood = "EffectPop", T10L5ShowBigPic = "EffectWhoosh", T10L5FoodFly = "EffectDiu", T10L5HidenFood = "EffectCardFly" },
  node { pic = pen, x = 172, y = -220 }, node { pic = stand, x = plate.x, y = -170 },
  mascot { friend = "strawberry", size = 170, x = -545, y = -255 },
  node { "animals", x = 1000, y = -90, by_scene(function(eater, k) return animals.standing { eater[1], size = 300, x = slots[k] } end) },
  node { "showPic", x = plate.x, y = plate.y, by_scene(dish) },
  animals.sparkle(),
})
