-- A page of the panel demonstrations: page{title =, color =, keys = {{name, text}...}, pop = true, things}
local demo = include "demoPage"
return function(t)
  local keys = each(t.keys, function(key, i)
    return demo.key { key[1], text = key[2], w = 170, x = (i - (#t.keys + 1) / 2) * 186, y = t.pop and -70 or -150 }
  end)
  local title = label { text = t.title, style = "head", y = t.pop and 70 or 160 }
  if t.pop then
    return node { shade {}, panel { "content", w = 1000, h = 290, y = t.y, color = light(t.color, .7), title, keys } }
  end
  return node { panel { w = 1180, h = 440, color = light(t.color, .7) }, title, keys, kids_of(t) }
end
