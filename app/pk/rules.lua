-- A page of rules: rules(class, heading, name of its one button, what the child hears of them)
return function(class, title, closing, spoken)
  local list = scroll { "rules", w = 880, h = 424, y = 34 }
  list[1].run = { Column = { gap = 10, fit = true, along = 0 } }
  return node { fill = true, run = { [class] = { contentView = ref "content" } }, says(spoken), shade {},
    panel { "bg", w = 980, h = 620, r = 48, y = -24, anim = "pop",
      plate { text = title, w = 400, y = 310 }, list,
      label { "des", text = "规则", font = 28, align = "left", wrap = 850, w = 880, h = 40, off = true },
      button { closing, text = "知道了", w = 280, color = "leaf", y = -238 } } }
end
