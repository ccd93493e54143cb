-- lift {floors =, top =, title =, art =, timed =}: the floors of the robots' tower beside its lift, for the lesson and
-- its challenge. A floor is { columns, rows, three figures }.
local parts = include "units13-18/adventure"
local middle = { x = 64, y = -56 }  -- leaves room for the model beside the widest floor

-- The golden border tells how a card at the edge belongs, the figure how one in the middle does.
local function layout(name, columns, rows, figure, sky)
  local cell = rows == 2 and 220 or 164
  local w, h = columns * cell, rows * cell
  local whole = rect(0, 0, w, h, 0, down(sky, light(sky, .8))) .. oval(w / 2, h, w * .8, h * .24, "#7FD068")
    .. art("cloud", 74, 64, 84) .. art("sun", w - 70, 68, 76) .. art("tulip", 58, h - 66, 70) .. art("mushroom", w - 62, h - 60, 64)
    .. art(figure, w / 2, h / 2, math.min(w, h) * .84) .. rect(0, 0, w, h, 0, "none", edge("sun", 30))
  local model = panel { x = 450, y = 40, w = 164, h = 150 * h / w + 18, r = 10, node { pic = picture(w, h, whole, { detail = .5 }), scale = 150 / w, y = 2 } }
  return node { name, off = true, model, node { "cards", w = w, h = h,
    each(columns * rows, function(i)
      local column, row = (i - 1) % columns, (i - 1) // columns
      return node { "card" .. i, size = cell, x = (column + .5) * cell - w / 2, y = h / 2 - (row + .5) * cell,
        node { "Image", pic = picture(cell - 6, cell - 6, move(-column * cell - 3, -row * cell - 3, whole)) } }
    end) } }, w, h
end

local function storey(number, ...)
  local wall = picture(1600, 960, move(0, 120, room(light(({ "sky", "teal", "grape", "pink" })[number], .62), "#8FA8D8", 676)
    .. parts.cabinet(1318, 676, 200, light(({ "sky", "teal", "grape", "pink" })[number], .3)) .. potted(1440, 676, 150, "coral") .. lamp(1318, 150, "sun")), { detail = .7 })
  return node { "floor" .. number, off = true, node { pic = wall }, ... }
end
local function floor(plan, number)
  local layouts, w, h = {}, 0, 0
  for i, sky in ipairs { "#7FD0FF", "#FFC9A0", "#C9B8FF" } do layouts[i], w, h = layout(("ABC"):sub(i, i), plan[1], plan[2], plan[2 + i], sky) end
  return storey(number, panel { w = w + 28, h = h + 32, x = middle.x, y = middle.y - 2, r = 20, color = "#3F4A9E" },
    node { "layouts", x = middle.x, y = middle.y, layouts })
end

local shaft = picture(250, 960, rect(0, 0, 250, 960, 0, down("#8FA3E6", "#6E82CC")) .. times(6, function(i)
    return stroke(("M14 %g L236 %g M236 %g L14 %g"):format(i * 190 - 190, i * 190, i * 190 - 190, i * 190), "#FFFFFF", 8, 'opacity=".28"')
      .. rect(0, i * 190 - 10, 250, 20, 0, "#5563A8") .. circle(125, i * 190 - 95, 9, "#FFE38A") end)
  .. rect(0, 0, 16, 960, 0, across("#C9D4F8", "#5563A8")) .. rect(234, 0, 16, 960, 0, across("#C9D4F8", "#5563A8")) .. stroke("M112 0 V520 M138 0 V520", "#3F4A9E", 6))
local cabin = picture(220, 270, group(clay { rim = 6, drop = 5 }, rect(0, 0, 220, 270, 26, "orange")) .. rect(16, 44, 188, 204, 14, "#FFF6DF")
  .. icon("up", 110, 23, 38, "white"), { pad = 16 })

return function(t)
  return lesson {
    theme = "tower", title = t.title, art = t.art, intro = "点一点卡片，把画转正！",
    voices = { PrimaryIntroduceT18L4 = "点一点卡片，把画转正！", T18L4SeeBoss = "找到捣蛋大王啦！" },
    sounds = { T18L4CardRatate = "EffectCardTurn", T18L4Up = "EffectLift", T18L4Happly = "EffectFinishLevel" },
    node { "levelCantain", each(t.floors, floor), t.top and storey(4, t.top) or nil },
    node { pic = shaft, x = -470 },
    node { "npc", pic = cabin, x = -470, y = -170, run = { Anim = { clips = { dianti = { y = { 0, 0, .4, 40, 2.3, 40, 2.7, 0 } } } } },
      mascot { size = 190, y = -24 } },
    board { "board", cell = 164, x = middle.x, y = middle.y },
    t.timed and parts.clock() or nil,
  }
end
