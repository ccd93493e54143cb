-- A car waits at a gorge whose bridge has sunk; the equation above it works the winch.
local length, road = 1319, -150
local bank = picture(length, 400, rect(560, 130, 620, 270, 0, "#5DB8FF") .. times(2, function(i)
  local x, w = i == 1 and -10 or 1140, i == 1 and 610 or 190
  return rect(x, 0, w, 410, 8, down("#D69A5E", "#A96A3E")) .. rect(x, 0, w, 34, 8, "#8C80B4") .. rect(x, 34, w, 12, 0, "leaf")
end))
local bridge = picture(550, 110, group(clay { rim = 4 }, stroke("M20 100 Q275 -20 530 100", "coral", 16),
  rect(0, 0, 550, 30, 8, "wood")) .. times(10, function(i) return rect(i * 50 - 2, 3, 4, 24, 2, deep("wood", .3)) end))
local function sign(plus)
  return picture(90, 90, group(clay { rim = 3 }, rect(6, 34, 78, 22, 11, plus and "coral" or "grape"),
    plus and rect(34, 6, 22, 78, 11, "coral") or ""))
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
  node { "bg", node { x = 210, y = road - 55 - 306.7, node { "qiao", pic = bridge } },
    each(4, function(i) return node { pic = bank, x = (i - 2) * length, y = road - 200 } end) },
  node { "car", x = -830, y = road + 56, node { pic = "automobile", size = 200, flip = true, y = 40 }, mascot { size = 110, x = -24, y = 128 },
    run = { Anim = { clips = { qidong = { loop = true, seconds = .3, y = 3 } } } } },
  node { "box", x = 90, y = 10, each(7, box) },
  node { "simbolBoard", x = 90, y = 700, each(2, function(i)
    return card { tostring(i - 1), w = 130, x = (i - 1.5) * 190, node { "picture", pic = sign(i == 1), y = 6, anim = "pulse" } }
  end) },
  node { "stone", off = true, each(5, function(i) return node { pic = "rock", size = 50 + i % 3 * 20, x = i * 100 - 90, y = i % 2 * 130 } end) },
  confetti { "caidai", off = true, clear = 0 },
  node { "drags", run = { DraggedCopy = {} } },
}
