-- A car waits at a gorge whose bridge has sunk; the equation above it works the winch.
local length, road = 1319, -150
local function cliff(x, w)  -- a road on its rock, above the river
  local from = x + (x < 0 and 10 or 0)
  return path(("M%g 0 H%g V220 q-14 40 6 90 t-4 100 H%g t-8 -90 t8 -100z"):format(x, x + w, x), down("#D9A06A", "#B4784A", "#8F5A3A"))
    .. times(w // 46, function(i) return oval(from + i * 46 - 16, 96 + i * 71 % 250, 17, 9, i % 2 == 0 and "#E8BC8A" or "#9A6440", 'opacity=".5"') end)
    .. rect(x, 0, w, 36, 8, down("#A89CD0", "#8C80B4")) .. times(w // 90, function(i) return rect(from + i * 90 - 66, 16, 46, 6, 3, "#FFFFFF", 'opacity=".85"') end)
    .. rect(x, 34, w, 20, 10, down("#8FE07A", "#55B95A")) .. times(w // 24, function(i) return oval(from + i * 24 - 10, 52, 12, 9, "#55B95A") end)
end
local bank = picture(length, 400, rect(560, 130, 620, 270, 0, down("#8FE3F7", "#4FB4F0", "#2F86D8")) .. times(9, function(i)
  return stroke(("M%g %g q12 -8 24 0 t24 0"):format(600 + i * 137 % 470, 156 + i * 43 % 190), "#FFFFFF", 5, 'opacity=".6"') end)
  .. cliff(-10, 610) .. cliff(1140, 190))
local outline = picture(540, 110, stroke("M6 16 H532 M20 100 Q270 -20 520 100", "#FFFFFF", 9, 'stroke-dasharray="20 18" opacity=".85"'), { pad = 6 })
local bridge = picture(550, 110, group(clay { rim = 4 }, stroke("M20 100 Q275 -20 530 100", "coral", 16), times(5, function(i) return rect(i * 92 - 6,
  26, 10, 40 - math.abs(i - 3) * 8, 4, "coral") end),
  rect(0, 0, 550, 30, 8, "wood")) .. times(10, function(i) return rect(i * 50 - 2, 3, 4, 24, 2, deep("wood", .3)) end))
local function sign(plus)
  return picture(90, 90, group(clay { rim = 3 }, rect(6, 34, 78, 22, 11, plus and "coral" or "grape"),
    plus and rect(34, 6, 22, 78, 11, "coral") or ""))
end
local function change(grows)  -- it becomes more, or less
  local function dots(n, x) return times(n, function(i) return circle(x + (i - 1) % 2 * 15, 9 + (i - 1) // 2 * 15, 6.5, grows and "coral" or "grape") end) end
  return picture(110, 32, dots(grows and 1 or 4, grows and 14 or 6) .. icon("next", 55, 16, 26, "soft", 8) .. dots(grows and 4 or 1, grows and 82 or 90))
end
local function box(i)
  local x = (i - 4) * 124
  if i == 2 or i == 4 then
    return slot { "slot" .. i // 2, size = 112, x = x, off = true,
      node { "cursor", pic = icon_picture("up", 50, "orange"), y = -80, off = true, anim = "float" },
      node { "sign", node { "0", pic = sign(true), off = true }, node { "1", pic = sign(false), off = true } } }
  end
  return panel { "number" .. i, w = 112, h = 112, r = 24, color = i == 6 and "cloud" or "#FFE9B8", x = x, off = true,
    label { "Text", text = "=", style = "head", font = 64 } }
end

return lesson {
  theme = "forest", intro = "放加号，还是放减号？",
  sounds = { T22L3CarMove = "EffectEngine", T22L3BoxEnter = "EffectDrop", T22L3SimbolBoardDown = "EffectMove1",
    T22L3SimbolBoardUp = "EffectMove2", T22L3SimbolMove = "EffectCardFly", T22L3Error = "EffectBeep", T22L3Stone = "EffectCrash",
    T22L3QiaoUp = "EffectLift", T22L3Win = "EffectFinishLevel" },
  node { "bg", each(4, function(i) return node { pic = outline, x = 210 + (i - 2) * length, y = road - 55 } end),  -- here the bridge belongs
    node { x = 210, y = road - 55 - 306.7, node { "qiao", pic = bridge } },
    each(4, function(i) return node { pic = bank, x = (i - 2) * length, y = road - 200 } end) },
  node { "car", x = -830, y = road + 42, node { pic = "automobile", size = 200, flip = true, y = 40 }, mascot { size = 110, x = -24, y = 128 },
    run = { Anim = { clips = { qidong = { loop = true, seconds = .3, y = 3 } } } } },
  node { "box", x = 90, y = -6, each(7, box) },
  node { "simbolBoard", x = 90, y = 700, each(2, function(i)
    return card { tostring(i - 1), w = 140, h = 150, x = (i - 1.5) * 190, node { "picture", pic = sign(i == 1), y = 24, anim = "pulse" }, node { pic = change(i == 1), y = -37 } }
  end) },
  node { "stone", off = true, each(5, function(i) return node { pic = "rock", size = 50 + i % 3 * 20, x = i * 100 - 90, y = i % 2 * 130 } end) },
  confetti { "caidai", off = true, clear = 0 },
  node { "drags", run = { DraggedCopy = {} } },
}
