-- A bear pushes boxes onto stars. Rooms row by row: 1 a star, 2 a door, 3 a wall, 4 a box, 5 the bear.
local maps = {
  { "33333333333", "30000000052", "30400400003", "30000000103", "33333330003", "00000030103", "00000032333" },
  { "0033233330", "0030500033", "0030010003", "3330043003", "3000040003", "3331333323", "0033300000" },
  { "03333333300", "03000000333", "33003300403", "30400000052", "30113000033", "33333000030", "00003323330" },
  { "3333333333", "3103000003", "3004000052", "3104300003", "3004000003", "3100000003", "3333332333" },
  { "0332333333", "0305000003", "0300000003", "3304000103", "3040341103", "3000300003", "3333333323" },
  { "333333000", "311133233", "304330503", "300004033", "340330333", "300000030", "333323330" },
  { "033330033333", "330030030003", "250033334003", "304011114403", "330000300033", "033333333230" },
  { "00333333300", "33300000333", "31004330003", "31000400052", "31104040003", "33330000333", "00033332300" },
  { "323333000", "350003000", "304443330", "300311333", "300011403", "330000002", "033333333" },
}

local function tile(...) return picture(92, 92, table.concat { ... }, { pad = 8 }) end
local floor = tile(rect(-.5, -.5, 93, 93, 0, "#F2DDB8"), rect(3, 3, 86, 86, 10, "#FFF3DC"))
local wall = tile(rect(0, 2, 92, 92, 12, deep("teal", .4)), rect(0, 0, 92, 82, 12, down(light("teal", .35), "teal")),
  stroke("M6 41 H86 M46 6 V41 M24 41 V76 M68 41 V76", deep("teal", .25), 4))
local spot = tile(circle(46, 46, 38, "#FFE9A0", edge("orange", 4) .. ' stroke-dasharray="9 8"'),
  path(star_path(46, 48, 25), "sun", edge("#F5A300", 5)))
local function crate(c, sign)
  return tile(group(clay { rim = 4, drop = 3 }, rect(5, 5, 82, 82, 12, c)), rect(16, 16, 60, 60, 5, deep(c, .16)), sign)
end
local plain = crate("wood", stroke("M20 20 L72 72 M72 20 L20 72", light("wood", .25), 11))
local arrived = crate("leaf", path(star_path(46, 48, 23), "#FFE766", edge("#FFE766", 5)))
local doorway = tile(rect(0, 0, 92, 92, 12, deep("teal", .4)), rect(10, 8, 72, 84, 24, "#FFF3B0"))
local leaf = tile(rect(10, 8, 72, 84, 24, down(light("coral", .2), "coral")), circle(68, 54, 6, "sun"), rect(28, 22, 36, 20, 9, "#FFE9E9"))

-- From the front (zheng), from behind (bei) or from the side (ce); walking (zou) or with its paws out (tui)
local function bear(side, action)
  local fur, pale, out = "#B9773F", "#FFE2B8", action == "tui"
  local paws = side == "ce" and oval(out and 78 or 50, 64, out and 15 or 8, out and 8 or 12, fur)
    or times(2, function(i) return oval(i == 1 and 20 or 72, out and (side == "bei" and 50 or 76) or 66, 8, 12, fur) end)
  local faces = {
    zheng = oval(46, 42, 13, 10, pale) .. oval(46, 38, 5, 4, "ink") .. circle(34, 29, 3.6, "ink") .. circle(58, 29, 3.6, "ink")
      .. stroke("M41 45 q5 5 10 0", "ink", 2),
    ce = oval(68, 40, 13, 10, pale) .. oval(78, 36, 4.5, 4, "ink") .. circle(56, 28, 3.6, "ink"),
    bei = circle(46, 76, 7, pale),
  }
  local ears = side == "ce" and circle(34, 10, 11, fur) or circle(24, 11, 11, fur) .. circle(68, 11, 11, fur)
  return node { side .. "_" .. action, off = true, scale = 1.15, y = 6, pic = tile(group(clay { rim = 4, drop = 3 }, oval(35, 86, 10, 6, fur),
    oval(57, 86, 10, 6, fur), oval(46, 68, 23, 19, "sky"), paws, ears, oval(46, 33, 29, 25, fur)), faces[side]) }
end
local waddle = { Anim = { clips = { zou = { loop = true, seconds = .33, turn = 6 } } } }

local function choice(name, icon, text, c)
  return button { name, icon = icon, text = text, color = c, w = 280, h = 110 }
end

return lesson {
  theme = "factory", intro = "帮小熊把箱子推到星星上！", friend = "pear",
  voices = { PrimaryIntroduceT22L2_1 = "帮小熊把箱子推到星星上！推错了可以退。",
    PrimaryIntroduceT22L2_2 = "按箭头，把箱子推到星星上！", "走不通啦，按确定键退一步！" },
  remote = { ["按箭头，把箱子推到星星上！"] = "按方向键，把箱子推到星星上！" },
  sounds = { T22L2KaiMen = "EffectPop", T22L2Tui = "EffectDrag" },
  fields = { Maps = maps, pad = ref "MobileInputView" },
  node { "parts", off = true,
    node { "Floor", pic = floor }, node { "Wall", pic = wall }, node { "TargetBox", pic = spot },
    node { "Door", pic = doorway, node { "leaf", x = -36, node { pic = leaf, x = 36 } } },
    node { "Box", pic = plain, node { "zhengque", pic = arrived, off = true, anim = "pop" } },
    node { "XiaoXing", anim = { "pop", "breathe" }, node { "body", run = waddle, each({ "zheng", "bei", "ce" }, function(side)
      return { bear(side, "zou"), bear(side, "tui") }
    end) } } },
  node { "rooms", x = 96, y = -50, scale = .73 },
  steering { keys = { "Up", "Down", "Left", "Right", "Return", "Replay" } },
  dialog { "UIPop", off = true, close = true, w = 720, h = 240,
    row { gap = 40, choice("ButtonPreStep", "undo", "退一步", "sky"), choice("ButtonReplay", "again", "重来", "orange") } },
}
