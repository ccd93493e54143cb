-- The camera came a moment late: its photo shows only the hind part of whoever slipped through the door.
local animals = include "animals"
local scenes = {
  { wall = "#FFE2B8", loot = "red-apple", "yang", "hema", "mao" },
  { wall = "#CFEFE2", loot = "carrot", "ma", "niu", "zhu" },
  { wall = "#E4D8FA", loot = "cookie", "gou", "baozi", "changjinglu" },
}

local function photo(scene, name)
  local seen = rect(18, 18, 324, 300, 8, scene.wall) .. rect(18, 262, 324, 56, 0, "#D9A86E")
    .. animals.walking(name, 146, 176, 250) .. art(scene.loot, 312, 292, 40)
    .. rect(18, 18, 150, 300, 0, down("#B9783F", "#9A6238")) .. rect(36, 40, 112, 110, 8, "#C98A52")
    .. rect(36, 190, 112, 104, 8, "#C98A52") .. circle(150, 170, 9, "sun")
  return picture(360, 390, rect(0, 0, 360, 390, 14, "#FFFFFF", drop(8, 8, .3)) .. seen .. art("camera-with-flash", 180, 350, 56)
    .. art("round-pushpin", 180, 4, 48), { pad = 26 })
end
local function photos(scene, i)
  return node { tostring(i - 1), off = true, y = -86, angle = 3, each(scene, function(name, k)
    return node { tostring(k - 1), off = true, node { name, pic = photo(scene, name) } }
  end) }
end
local caught = { zhengque = { flip = { 0, 0, .4, 180 }, y = { 0, 0, .2, 30, .4, 0 } } }
local function figures(scene, i)
  return node { tostring(i - 1), off = true, y = -130, each(scene, function(name, k)
    return animals.standing { tostring(k - 1), four = name, size = 226, x = (k - 2) * 256 - 10, clips = caught, node { name } }
  end) }
end

function themes.lane() return themes.city(true) end

local ask = "照片里溜走的是谁？"
return include "curtain" (lesson {
  theme = "lane", intro = "只{zhi3}拍到了一半，你认得出来吗？", ask = ask, friend = "plum", sounds = animals.sounds(),
  voices = { T11L3FindBadPeople = ask, T11L3Sheap = "是绵羊！", T11L3Hippo = "是河马！", T11L3Cat = "是小猫！",
    T11L3Hourse = "是小马！", T11L3Ox = "是大牛！", T11L3Pig = "是小猪！", T11L3Dog = "是小狗！", T11L3Panther = "是豹子！",
    T11L3Giraffe = "是长{chang2}颈鹿！" },
  mascot { friend = "plum", size = 130, x = -520, y = -296 },
  node { "picture", x = -400, y = 1073, each(scenes, photos) },
  node { "choice", x = 1230, each(scenes, figures) },
})
