-- From above: the way from the fire station to the burning house. Where the road is dug up, its two ends still show.
local props, brigade, curtain = include "props", include "brigade", include "curtain"
local box, soft, lit, shape, thing = props.box, props.soft, props.lit, props.shape, props.thing
local cell, tar = 150, "#7A72A6"
local half = cell / 2

local function road(d)
  local function line(c, width, more)
    return path(d, "none", ('stroke="%s" stroke-width="%g" %s'):format(c, width, more or ""))
  end
  return line("#F6F1FF", 84) .. line(tar, 70) .. line("#FFE27A", 5, 'stroke-dasharray="16 14"')
end
local function tile(...)
  return picture(cell, cell, move(half, half, box(0, 0, cell, cell, 0, "#A4E07C"), box(0, 0, cell - 6, cell - 6, 12, "#B9EB92"), ...))
end
local function bend(x, y) return tile(road(("M%g 0 A%g %g 0 0 %d 0 %g"):format(x * half, half, half, x * y > 0 and 0 or 1, y * half))) end
-- In the order of the game's pieces: LeftUp, LeftDown, RightUp, RightDown, Vertical, Hor
local pieces = { bend(-1, -1), bend(-1, 1), bend(1, -1), bend(1, 1), tile(road("M0 -75 V75")), tile(road("M-75 0 H75")) }
local park = tile(art("deciduous-tree", -18, -10, 92), art("tulip", 42, 36, 44))

local pit = tile(soft(box(0, 0, 124, 124, 26, down("#B9804F", "#DDAE78"))),
  circle(-36, 34, 6, "#9A6238"), circle(38, -32, 5, "#9A6238"), circle(30, 40, 4, "#9A6238"))
local function cover()
  local function road_end(name, angle) return node { name, off = true, angle = angle, pic = shape(cell, cell, road("M-75 0 H-46")) } end
  return node { "mask", off = true, pic = pit, node { "ends", road_end("left", 0), road_end("down", 90), road_end("right", 180), road_end("up", 270) },
    node { pic = "construction", size = 64 }, node { "tried", size = cell, off = true, anim = "pop", run = { Picture = {} } } }
end

local red = brigade.red
local car = shape(96, 56, times(4, function(i) return box((i - 1) % 2 * 52 - 26, (i - 1) // 2 * 48 - 24, 20, 10, 4, "ink") end),
  soft(box(0, 0, 94, 46, 12, lit(red))), box(36, 0, 10, 36, 4, "#CFF0FF"), box(22, 0, 8, 28, 4, "sky"),
  stroke("M-40 -10 H12 M-40 10 H12" .. times(5, function(i) return (" M%d -10 v20"):format(i * 10 - 44) end), "white", 4))

local map_x, map_y = -164, 4
local town = props.place("town", move(-800, -360, lawn("#8FD672", 6)),
  art("deciduous-tree", -690, 150, 130), art("deciduous-tree", -540, 110, 110), art("evergreen-tree", -470, 210, 110),
  art("house-with-garden", -580, 270, 130), art("deciduous-tree", 700, -150, 130), art("tulip", 560, 300, 56), art("blossom", 300, 310, 50))
local station = shape(190, 170, soft(box(0, 20, 170, 120, 10, lit("#FFD9C7")), path("M-96 -36 L0 -84 L96 -36z", lit(red), edge(red, 8))),
  box(0, 36, 110, 86, 14, deep(red, .3)), box(0, 40, 94, 78, 10, "#CFF0FF"), art("bell", 0, -50, 40))

return curtain(lesson {
  theme = town, intro = "把路接好，让消防车开过去！", ask = "亮圈里该铺哪一块路？",
  voices = { T6L2PointRightway = "亮圈里该铺{pu1}哪一块路？", T6L2CanntPass = "过不去！", T6L2TimetoCatch = "及时赶到啦！",
    T6L2TipAnswer = "试试这一块！" },
  sounds = { T6L2FireSound = "EffectFire", T6L2FairCar = "EffectEngine" },
  fields = { pieces = pieces, park = park },
  node { "field", x = map_x, y = map_y,
    node { x = -300, y = 150, pic = shape(150, 90, road("M-75 0 H75")) }, node { x = 150, y = -360, pic = shape(90, 280, road("M0 -140 V140")) },
    node { x = -380, y = 140, scale = .8, pic = station },
    node { "housrse", x = 20, y = -296, node { pic = "house", size = 116 },
      node { "fire", brigade.flame { size = 62, x = 26, y = 22 }, brigade.flame { size = 50, x = -34, y = 4 } } },
    node { "map", y = 720, pic = thing(474, 474, box(0, 0, 474, 474, 18, "#7FC862")), each(9, function(i)
      return node { tostring(i - 1), x = ((i - 1) % 3 - 1) * cell, y = (1 - (i - 1) // 3) * cell, size = cell, run = { Picture = {} }, cover() }
    end) },
    halo { "ring", size = 180, off = true }, node { "car", x = -272, y = 150, pic = car } },
  brigade.firefighter { "firefighter", x = 370, y = 110, size = 210 },
  panel { x = 364, y = -120, w = 510, h = 200, color = "#F3CFA0", row { "anniu", gap = 24, y = 2, each(3, function(i)
    return card { tostring(i - 1), w = 142, h = 152, lip = "leaf", node { "picture", size = 114, y = 6, run = { Picture = {} } } }
  end) } },
})
