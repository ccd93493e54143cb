-- cages {title =, art =}: for CageGame. A magic show: six cages with curtains on two shelves of a stage.
local beast = include "beasts"
local bars = picture(300, 300, rect(20, 50, 260, 226, 10, down("#FFF9E0", "#FFE3A0"))
  .. times(7, function(i) return rect(i * 35 + 6, 52, 8, 220, 4, "#E9B850") end), { pad = 4 })
local rim = picture(300, 300, circle(150, 8, 15, "none", edge("#E8A400", 8)) .. group(clay { rim = 5, drop = 5 },
  path("M8 62 Q20 16 150 16 Q280 16 292 62z", down("#FFE36B", "#FFB81C")), rect(4, 266, 292, 32, 14, "#FFB81C"),
  rect(12, 56, 16, 214, 6, "#FFC933"), rect(272, 56, 16, 214, 6, "#FFC933"))
  .. path(star_path(150, 41, 16), "coral"), { pad = 20 })
local cloth = picture(250, 212, rect(0, 0, 250, 212, 4, across("#F0566F", "#FF8CA0", "#F0566F", "#FF8CA0", "#F0566F", "#FF8CA0", "#F0566F"))
  .. path(star_path(125, 100, 44), "#FFE766", edge("#FFE766", 6)) .. rect(0, 198, 250, 14, 4, "#FFD65C"))
local stage = picture(1200, 610, rect(20, 0, 1160, 600, 40, down("#B9A2F5", "#DACBFB"), drop(8, 10, .3))
  .. times(9, function(i) return rect(i * 120 - 40, 0, 60, 562, 0, "white", 'opacity=".13"') end)  -- a papered wall with lamps
  .. times(2, function(i)
    return times(2, function(k)
      local x, y = k * 388 + 18, i * 262 - 170
      return shine(x, y, 96, "#FFF3B0", .85) .. rect(x - 5, y + 16, 10, 30, 4, "#E8A400") .. path(("M%g %g h44 l-10 -38 h-24z"):format(x - 22, y + 20), down("#FFF6D0", "#FFD24A"))
    end)
  end)
  .. times(2, function(i) return rect(56, i * 262 - 12, 1088, 22, 10, "#5B35B0", 'opacity=".16"') end)
  .. times(2, function(i) return rect(40, i * 262 - 32, 1120, 24, 12, down(light("wood", .3), deep("wood", .1))) end)
  .. path("M0 0 H110 Q100 260 44 380 L66 600 H0z M1200 0 H1090 Q1100 260 1156 380 L1134 600 H1200z", down("#FF8CA0", "#E04866"))
  .. rect(0, 560, 1200, 50, 14, down(light("wood", .3), "wood")), { pad = 24 })

local door = { guan = { scaleY = { 0, .08, .4, 1 } }, kai = { scaleY = { 0, 1, .4, .08 } }, open = { scaleY = { 0, .08 } } }
local moods = { huidazhengque = { y = { 0, 0, .2, 18, .4, 0 }, ease = "thrown" }, huidacuowu = { seconds = .8, turn = 10 } }
local animals = each({ "rabbit", "monkey", "cat", "dog", "penguin", "squirrel" }, function(name) return beast(name, 200) end)

local function cage(i)
  return node { "longzi" .. i, size = 300, x = ((i - 1) % 3 - 1) * 388, y = i <= 3 and 127 or -135,
    node { "art", pic = bars }, node { "animal", pic = animals[1], y = -22, off = true, run = { Anim = { clips = moods } } },
    node { "door", y = 92, run = { Anim = { clips = door } },
      node { pic = cloth, y = -106 } },
    node { pic = rim }, focus(300, 300, 40) }
end

return function(t)
  return lesson {
    title = t.title, art = t.art, theme = "fair", intro = "盯住笼子，找出小动物！", ask = "看好啦，小动物在哪里！",
    friend = "plum", voices = { "小动物藏在哪个笼子里？" }, fields = { animals = animals },
    sounds = { T34L2OpenCage = "EffectCardTurn", T34L2MoveCage = "EffectWhoosh", T34L2CorrectAnimal = "EffectGiggle",
      T34L2ErrorAnimal = "EffectSob" },
    node { pic = stage, y = -52 }, mascot { friend = "plum", size = 140, x = 560, y = -280 },
    node { "level1Prefab", off = true, each(6, cage) }, node { "levelParent" },
  }
end
