-- Three gates of the fortress, one behind the other, and the board of lamps that opens each.
local parts = include "adventure"
local voices = { T17L1Prologue = "从上往下数{shu3}第几排，再从左往右数{shu3}第几盏！" }
for row = 1, 5 do voices["Row" .. row] = "第" .. row .. "排" end
for column = 1, 4 do voices["Col" .. column] = "第" .. column .. "盏灯，点亮它！" end
for line = 1, 4 do
  table.insert(voices, "第" .. line .. "排")
  table.insert(voices, "第" .. line .. "盏")
end

local function bulb(a, b, halo)
  return picture(88, 88, (halo and circle(44, 44, 62, glow({ "#FFE766", .5, .9 }, { "#FFE766", 1, 0 })) or "")
    .. circle(44, 44, 40, "#2E2460") .. circle(44, 44, 34, ball(a, b)) .. oval(33, 30, 10, 6, "#FFFFFF", 'opacity=".6"'), { pad = 20 })
end
local unlit, lit = bulb("#C9C2EA", "#8C80C4"), bulb("#FFFBD6", "#FFC21F", true)

local function board_of(number, columns, rows, step, wide)
  local function x(column) return (column - (columns + 1) / 2) * wide end
  local function y(row) return ((rows + 1) / 2 - row) * step end
  local w, h = columns * wide, rows * step
  local function count(text, at_x, at_y, c)
    return node { x = at_x, y = at_y, pic = picture(46, 46, circle(23, 23, 23, c)), label { text = tostring(text), style = "head", font = 32, y = 1 } }
  end
  local function outline(name, fw, fh, c)
    return node { name, off = true, pic = picture(fw, fh, rect(0, 0, fw, fh, 30, c, 'fill-opacity=".2" ' .. edge(c, 8)), { pad = 6 }) }
  end
  return node { "ban_ti" .. number .. "ban", x = 20, off = true,
    node { pic = parts.framed(w + 104, h + 90, "stone", "#463A88"), x = -26, y = 21 },
    each(rows, function(row) return count(row, -w / 2 - 28, y(row), "#FFE766") end),
    each(columns, function(column) return count(column, x(column), h / 2 + 28, "#9FE8FF") end),
    node { "lamps", each(columns * rows, function(i)
      return node { "lamp" .. i, pic = unlit, x = x((i - 1) % columns + 1), y = y((i - 1) // columns + 1), scale = step / 100, run = { Anim = {} },
        node { "ON", pic = lit, off = true, anim = "pop" }, focus(76, 76, 38) }
    end) },
    outline("xiankuang_hang", w, step, "#FFE766"), outline("xiankuang_lie", wide - 4, h, "#9FE8FF") }
end

local function gate(number, c)
  local leaf = picture(400, 520, rect(0, 0, 400, 520, 0, down(light(c, .25), c)) .. rect(0, 0, 6, 520, 0, deep(c, .35))
    .. rect(26, 26, 348, 468, 30, "none", edge(deep(c, .18), 10)) .. times(3, function(i) return rect(0, i * 160 - 76, 400, 26, 8, down("#FFE49A", "#D99A2E")) end)
    .. times(12, function(i) return circle((i - 1) % 4 * 104 + 44, (i - 1) // 4 * 160 + 97, 10, ball("#FFFFFF", "#E8A820")) end))
  return node { "men_ti" .. number, y = -24,
    node { w = 800, h = 520, run = { Mask = {} }, node { "left", node { pic = leaf, x = -200, flip = true } }, node { "right", node { pic = leaf, x = 200 } } },
    node { pic = picture(880, 560, stroke("M20 560 V20 H860 V560", "#7A69B4", 52) .. stroke("M16 560 V16 H864 V560", "#A99CD8", 34)
      .. times(9, function(i) return rect(i * 96 - 44, -4, 5, 42, 2, "#7A69B4") end)), y = 20 } }
end

return lesson {
  theme = "fortress", intro = "第几排，第几盏？听好再点灯！", voices = voices, friend = "blueberry",
  sounds = { T17L1TimukuangRuchang = "EffectWhoosh", T17L1TimukuangTuichang = "EffectWhoosh", T17L1WanfaGuangbiao = "EffectTick",
    T17L1CuowuJingbao = "EffectPKTimeup", T17L1JixiemenDakai = "EffectLift", T17L1TongdaomenKuaisuXiangqian = "EffectWhoosh" },
  node { pic = picture(800, 520, rect(0, 0, 800, 520, 0, glow("#8A7ABD", "#463A88"))), y = -24 },
  gate(3, "teal"), gate(2, "sky"), gate(1, "coral"),
  board_of(1, 3, 3, 134, 150), board_of(2, 4, 4, 108, 126), board_of(3, 4, 5, 94, 122),
  mascot { x = -530, y = -220, size = 210, friend = "blueberry" },
}
