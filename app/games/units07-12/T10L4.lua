-- Four hiding places in a clearing, an animal behind each, and a strip of their cards that comes up from below.
local animals = include "animals"
local scenes = {
  { "huli", "houzi", "tuzi", "xiong", covers = { "bush", "wood", "grass", "rock" } },
  { "laohu", "yingwu", "changjinglu", "chiwei", covers = { "grass", "bush", "rock", "wood" } },
  { "songshu", "lu", "daxiang", "shizi", covers = { "wood", "rock", "bush", "grass" } },
}
local places = { { -450, -14 }, { -150, 8 }, { 150, -14 }, { 450, 8 } }
local slots = { -406, -143, 129, 408 }
local peeks = animals.acts {
  tantou = { y = { 0, 0, .2, 140, 1.2, 140, 1.4, 0 } },
  huidazhengque = { y = { 0, 0, .3, 165, .55, 135, .8, 160, 1, 140 }, ease = "thrown" },
}

local function clearing(scene, i)
  local function at_places(make)
    return each(scene, function(name, k) return piece({ x = places[k][1], y = places[k][2] }, make(name, k)) end)
  end
  return node { tostring(i - 1), off = true, anim = "fade",
    node { "animals", at_places(function(name) return node { name, pic = animals.pic(name, 156), off = true, run = peeks } end) },
    at_places(function(_, k) return node { pic = animals.cover(scene.covers[k], 240, 172) } end),
    node { "tips", at_places(function(name)
      return node { name, off = true, run = animals.acts { guangbiao = { loop = true, scale = { 0, 1, .6, 1.04, 1.2, 1 } } },
        halo { size = 236 }, label { text = "?", style = "title", font = 110 } }
    end) },
    node { "blank", y = -1224, each(scene, function(name, k) return animals.card { name, x = slots[k], w = 184, lip = "orange" } end) } }
end

local glade = picture(1600, 720, rect(0, 0, 1600, 720, 0, down("#A8E0FF", "#F3FBD9")) .. shine(800, 200, 420, "#FFFDE4")
  .. times(11, function(i) return (i % 2 == 0 and pine or tree)(i * 150 - 100, 376, 210 + i * 37 % 60, "#B9E3B4") end)
 
  .. path("M0 350 Q400 310 800 345 T1600 335 V720 H0z", down("#BDEB98", "#6FC466"))
  .. times(18, function(i) return grass(i * 97 - 60, 400 + i * 83 % 290, 26, "#5FB85C") end)
  .. blossoms { { 216, 650, 28 }, { 300, 684, 24 }, { 1390, 650, 28 }, { 1300, 690, 24 } })

local remember = "记住谁藏在哪里！"
local scene = lesson {
  theme = "forest", intro = remember, friend = "plum",
  voices = { T10L4RemberAnimalPos = remember, T10L4WhichAnimalHere = "亮圈里藏的是谁？",
    T10L4Fox = "是狐狸！", T10L4Monkey = "是猴子！", T10L4Rabbit = "是兔子！", T10L4Xiong = "是小熊！",
    T10L4Tigger = "是老虎！", T10L4YingWu = "是鹦鹉！", T10L4BigDeer = "是长{chang2}颈鹿！", T10L4ChiWei = "是刺猬！",
    T10L4SongShu = "是松鼠！", T10L4Deer = "是小鹿！", T10L4Elephant = "是大象！", T10L4Lion = "是狮子！" },
  sounds = { T10L4AnimalPopHead = "EffectJump", ShowSmallPic = "EffectWhoosh", T10L4LightRing = "EffectClink",
    T10L4PopSmallPic = "EffectPop", T10L4HidenBigPic = "EffectDrop", T10L4HidenSmallPic = "EffectCardFly" },
  node { "myScenes", each(scenes, clearing) },
}
scene.pic = glade
return include "curtain" (scene)
