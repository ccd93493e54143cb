-- Five widgets that are filled anew at each press.
local demo = include "demoPage"
return function(class, title, clear)
  local names = each(5, function(i) return "image" .. i end)
  return demo.page { title = title, run = { [class] = { images = each(names, function(name) return ref(name) end) } },
    each(names, function(name, i) return demo.image(name, 200, (i - 3) * 230, 70) end),
    row { y = -150, demo.key { "refreshBtn", text = "刷新" }, demo.key { "clearBtn", text = clear, w = 320 } } }
end
