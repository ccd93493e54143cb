-- A page of lines, each behind its picture. The operators may show a picture of their own instead.
return function(title, lines, spoken)
  return include "sheet" { w = 900, h = 560, title = title, anim = "pop", spoken,
    node { "picture", w = 820, h = 440, y = -20, off = true, run = { Picture = { keepShape = true } } },
    column { "lines", y = -22, gap = 14, each(lines, function(line)
      return panel { w = 800, h = 96, r = 30, color = "cloud", node { pic = line[1], size = 68, x = -344, y = 2 },
        label { text = line[2], font = 30, align = "left", w = 670, h = 80, wrap = 670, x = 48, y = 2 } }
    end) } }
end
