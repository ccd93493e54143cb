-- Three wheels that slide up from below: year, month and day.
local function wheel(name, unit, x)
  return node { name, w = 200, h = 360, x = x, button = true, run = { DateWheel = { unit = unit } }, focus(184, 72, 26),
    node { w = 200, h = 360, run = { Mask = {} }, node { "rows", each(7, function(i)
      return label { "row" .. i, text = " ", y = (4 - i) * 72, style = i == 4 and "head" or "note", font = i == 4 and 40 or 30 }
    end) } } }
end

return node { fill = true, run = { EditBirthPanel = {} }, shade {},
  node { "bg", at = "bottom", w = 1100, h = 10,
    panel { w = 1100, h = 560, y = 230, r = 48 },
    plate { text = "孩子的生日", w = 380, color = "sky", y = 500 },
    panel { w = 640, h = 80, r = 30, y = 218, color = "cloud" },
    node { "birth", y = 220, wheel("year", "年", -210), wheel("month", "月", 0), wheel("day", "日", 210) },
    button { "btnBack", text = "取消", w = 170, color = "white", x = -436, y = 220 },
    button { "btnComplete", text = "完成", w = 170, color = "leaf", x = 436, y = 220 } } }
