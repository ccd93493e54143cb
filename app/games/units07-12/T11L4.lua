-- A crossing with three ways out. A photo shows the thief before a part of what stands at one of them.
local animals = include "animals"
local exits = { { "Left", -460, 46 }, { "Center", 0, 116 }, { "Right", 460, 46 } }

-- What stands at the exits, in a box of 260 x 190: plainly different, then alike but for roof and window, then in pairs
local function single(word) return art(word, 130, 95, 186) end
local function house(roof, round)
  local window = round and circle(96, 126, 22, "#8FD4FF", edge("white", 6)) or rect(74, 104, 44, 44, 4, "#8FD4FF", edge("white", 6))
  return group(clay { rim = 5 }, rect(50, 76, 160, 112, 8, "#FFE7BE"), path("M30 84 L130 8 L230 84z", roof, edge(roof, 10)))
    .. window .. rect(146, 116, 42, 72, 8, "wood")
end
local function pair(a, b) return art(a, 72, 116, 140) .. art(b, 190, 128, 116) end
local maps = {
  { ground = "#BDEB98", single("fountain"), single("circus-tent"), single("ferris-wheel") },
  { ground = "#D4EFB0", house("coral", true), house("sky", true), house("coral", false) },
  { ground = "#F6E7BE", pair("palm-tree", "postbox"), pair("evergreen-tree", "postbox"), pair("palm-tree", "bicycle") },
}

local function photo(sight, ground)
  return picture(250, 176, rect(0, 0, 250, 176, 10, "#FFFFFF", drop(6, 6, .3))
    .. '<clipPath id="in"><rect x="10" y="10" width="230" height="156"/></clipPath>'
    .. group('clip-path="url(#in)"', rect(0, 0, 250, 176, 0, down("#CFEBFF", ground)), move(-6, 4, zoom(.82, sight)),
      animals.shape("xiaotou", 212, 128, 96)) .. art("camera-with-flash", 236, 8, 52), { pad = 24 })
end
local function streets(ground, with_trees)  -- without, where trees are what the photo shows
  local function zebra(x, y, upright)
    return times(5, function(i) return upright and rect(x, y + i * 22 - 66, 46, 12, 3, "#FFFFFF") or rect(x + i * 22 - 66, y, 12, 46, 3, "#FFFFFF") end)
  end
  local function pool(x, y) return oval(x, y + 5, 112, 44, deep(ground, .25)) .. oval(x, y, 112, 44, "#F7E9C4") .. oval(x, y, 98, 34, down("#A5E4FF", "#5BC0F5"))
    .. stroke(("M%g %g q12 -8 24 0 t24 0"):format(x - 50, y), "#FFFFFF", 4) .. art("lotus", x + 44, y - 6, 40) end
  return picture(1600, 960, move(0, 120, lawn(ground, 11)
    .. (not with_trees and bush(590, 290, 110) .. bush(1040, 290, 110) or tree(560, 250, 128, "#7CCB62") .. tree(620, 292, 96, "#63BE63") .. tree(1010, 250, 120, "#63BE63") .. tree(1072, 300, 92, "#7CCB62") .. tree(186, 300, 130, "#63BE63") .. tree(1424, 296, 140, "#7CCB62"))
    .. blossoms { { 590, 356, 22 }, { 640, 396, 20 }, { 990, 360, 22 }, { 1040, 400, 20 }, { 560, 410, 20 } }
    .. pool(1370, 640) .. bush(1010, 680, 90) .. bush(610, 690, 100)
    .. stroke("M0 485 H1600 M800 840 V340", "#F1ECFF", 132)
    .. stroke("M0 485 H1600 M800 840 V340", "#9A93C0", 108)
    .. stroke("M0 485 H720 M880 485 H1600 M800 840 V560", "#FFFFFF", 6, 'stroke-dasharray="34 30" opacity=".7"')
    .. zebra(690, 485, true) .. zebra(864, 485, true) .. zebra(800, 566, false)))
end

local shown = { Anim = { clips = { xiaotu = { scale = { 0, 0, .5, 1 }, turn = { 0, -30, .5, 0 }, ease = "over" },
  paizhao = { scale = { 0, 0, .3, 1 }, ease = "over" } } } }
local function map(sights, i)
  local function at_exits(make) return each(exits, function(exit, k) return make(exit, sights[k]) end) end
  return node { tostring(i - 1), off = true, pic = streets(sights.ground, i < 3),
    node { "Buttons", at_exits(function(exit, sight)
      return node { exit[1], x = exit[2], y = exit[3], w = 320, h = 234, button = true,
        node { pic = picture(320, 234, zoom(320 / 260, sight)) }, focus(290, 226, 30) }
    end) },
    node { "clues", x = -300, y = -264, at_exits(function(exit, sight)
      return node { exit[1], pic = photo(sight, sights.ground), off = true, run = shown }
    end) },
    node { "cameras", at_exits(function(exit, sight)
      return node { exit[1], pic = photo(sight, sights.ground), x = exit[2], y = exit[3], off = true, run = shown }
    end) } }
end

local function runner(name, clips, flip)
  for _, clip in pairs(clips) do clip.turn, clip.ease = { 0, 0, .2, 9, .4, -9, .6, 9, .8, -9, 1, 9, 1.2, -9, 1.4, 9, 1.6, 0 }, "even" end
  return node { name, pic = animals.pic("xiaotou", 140), y = -90, flip = flip, off = true, run = { Anim = { clips = clips } } }
end
local function sideways(way) return { x = { 0, 0, 1.6, way }, alpha = { 0, 1, 1.5, 1, 1.8, 0 } } end
local arrow = picture(110, 96, path("M55 6 L104 54 H76 V90 H34 V54 H6z", "sun", edge("white", 7)), { pad = 6 })

local ask = "看照片，小偷往哪边跑了？"
return include "curtain" (lesson {
  theme = "city", intro = "照片里有线索，快追上小偷！", ask = ask, friend = "blueberry", voices = { T11L4FindThief = ask },
  sounds = { T11L4RunSound = "EffectLottoTable", T11L4PhotoSound = "EffectCardTurn" },
  node { "ditu", each(maps, map) },
  node { "jiantou", off = true, anim = "fade", node { "toLeft", pic = arrow, x = -190, y = -125, angle = 90 },
    node { "toCenter", pic = arrow, y = -36 }, node { "toRight", pic = arrow, x = 190, y = -125, angle = -90 } },
  runner("thief", { xiaotoupaobu = { y = { 0, -360, 1.1, 0 }, alpha = { 0, 1, 1, 1, 1.2, 0 } },
    yizhipao = { y = { 0, 0, 1.6, 170 }, scale = { 0, 1, 1.6, .6 }, alpha = { 0, 1, 1.5, 1, 1.8, 0 } } }),
  runner("cepao", { xiaotoucepao = sideways(-460) }), runner("cepao2", { xiaotoucepao2 = sideways(460) }, true),
  mascot { friend = "blueberry", size = 160, x = 330, y = -270 },
  node { "cameraLight", w = 1600, h = 720, pic = picture(8, 8, rect(0, 0, 8, 8, 0, "#FFFFFF")), off = true,
    run = { Anim = { clips = { shanguang = { alpha = { 0, 0, .3, .7, .8, 0 } } } } } },
}, 5)
