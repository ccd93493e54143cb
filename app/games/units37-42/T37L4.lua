-- A chessboard cut into the frozen lake, with numbered stones on it; the formula is written in the snow below.
local laser = include "laser"
local cell = 100
local tones = { "#E8456B", "#E8731A", "#B98A00", "#2FA344", "#0E9C90", "#2287DB", "#4F5FE0", "#8A5CF0", "#D94C9A" }

-- Pictures hold no text, so the digits are drawn: strokes in a box of 40 x 60.
local digits = {
  "M10 12 L22 2 V58", "M4 15 C6 -3 36 -3 36 17 C36 30 14 44 4 58 H37", "M5 10 C14 -4 36 1 35 15 C34 24 26 28 18 28 C42 28 42 58 19 58 C12 58 7 55 3 50",
  "M29 58 V2 L2 42 H39", "M34 2 H9 L6 27 C20 18 37 25 37 40 C37 60 12 63 4 51", "M32 4 C10 -3 3 20 4 38 C5 66 37 63 37 40 C37 20 10 19 4 36",
  "M3 2 H37 L15 58", "M20 28 C-1 26 1 2 20 2 C39 2 41 26 20 28 C-3 30 -2 58 20 58 C42 58 43 30 20 28z", "M8 56 C30 63 37 40 36 22 C35 -6 3 -3 3 20 C3 40 30 41 36 24",
}
local stones = each(tones, function(c, number)
  return picture(92, 92, circle(46, 49, 42, deep(c, .3)) .. circle(46, 44, 42, down(light(c, .2), c)) .. circle(46, 44, 34, "paper")
    .. move(31.5, 22.5, zoom(.72, stroke(digits[number], "ink", 10))))
end)
local function ring(c) return picture(100, 100, circle(50, 49, 45, "none", edge("ink", 13)) .. circle(50, 49, 45, "none", edge(c, 9)), { pad = 4 }) end
local cross = picture(44, 44, circle(22, 22, 21, "orange") .. icon("again", 22, 22, 34, "white", 6))

local lake = picture(732, 532, rect(0, 0, 732, 532, 30, "#8FD3F7", clay { rim = 6, drop = 8 }) .. times(35, function(i)
  return rect(17 + (i - 1) % 7 * cell, 16 + (i - 1) // 7 * cell, cell - 2, cell - 2, 10, i % 2 == 0 and "#C5EAFF" or "#EDF9FF")
end), { pad = 24 })

local function box(size)
  return node { pic = picture(size, size, circle(size / 2, size / 2, size / 2 - 3, "white", edge("sky", 5))),
    label { "number", text = "", style = "number", font = size * .7 } }
end
local function sign(text, font) return label { text = text, style = "number", font = font } end

local function formula(count)  -- one below the other
  local step = 88
  local top = count * step / 2
  return node { "formula" .. count, off = true,
    node { "boxes", y = 0, each(count, function(i) return piece({ x = 22, y = top - (i - 1) * step }, box(76)) end) },
    each(count - 1, function(i) return piece({ x = -46, y = top - i * step }, sign("+", 52)) end),
    node { y = top - (count - .45) * step, pic = picture(140, 6, rect(0, 0, 140, 6, 3, "ink")) },
    piece({ x = 22, y = top - count * step - 2, color = "#D6336C" }, sign(tostring(5 * count), 64)) }
end
local function tip(count)
  local parts = {}
  for i = 1, count do
    parts[#parts + 1] = box(76)
    parts[#parts + 1] = piece({ w = 36 }, sign(i < count and "+" or "=", 52))
  end
  return row { "tip" .. count, gap = 4, off = true, parts, piece({ w = 90, color = "#D6336C" }, sign(tostring(5 * count), 72)) }
end

return include "layers" (lesson {
  theme = "snow", intro = "把数字凑在一起！", ask = "找出两个数，加起来等于10！",
  voices = { T37L4Guide1 = "找出两个数，加起来等于10！", T37L4Guide2 = "找出三个数，加起来等于15！", T37L4Guide3 = "找出四个数，加起来等于20！",
    T37L4Guide4 = "找出五个数，加起来等于25！", T37L4Tap = "点这个数字！", T37L4Confirm = "按确定键，选这个数字！" },
  sounds = { T37L4CorrectEffect = "EffectBell" },
  fields = { chessImg = stones },
  panel { w = 180, h = 556, x = 490, y = -62, r = 34, node { "gongshi", y = 2, each({ 2, 3, 4, 5 }, formula) } },
  mascot { friend = "pear", size = 200, x = -500, y = -240 },
  node { y = -62, pic = lake,
    node { "chess", w = 700, h = 500, each(35, function(i)
      return node { tostring(i), x = ((i - 1) % 7 - 3) * cell, y = (2 - (i - 1) // 7) * cell, pic = stones[1], off = true,
        node { "picked", pic = ring("#5CF08A"), off = true, run = { Anim = { clips = { animation = { scale = { 0, 1.3, .2, 1 } } } } } },
        node { "cross", pic = ring("orange"), off = true, node { pic = cross, x = 32, y = 32 } } }
    end) },
    node { "line", y = 0, each(4, function(i) return laser { "laser" .. i, color = "coral" } end) }, board { "board", cell = cell } },
  panel { "tips", w = 760, h = 170, r = 44, y = -62, color = "#FFF3CC", off = true, node { "group", y = 3, each({ 2, 3, 4, 5 }, tip) } },
})
