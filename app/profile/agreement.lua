-- The question for consent: include "agreement" { run =, title =, text =, no =, documents = { { node, title }, ... } }.
return function(t)
  return node { fill = true, run = t.run, says(), shade {},
    panel { "Root", w = 920, h = 560, y = -30, r = 48,
      plate { "Title", text = t.title, w = 460, color = "sky", y = 280 },
      label { text = t.text, font = 30, wrap = 800, align = "left", y = 104 },
      node { "Btns",
        row { y = -72, gap = 16, each(t.documents, function(one)
          local w = utf8.len(one[2]) * 28 + 50
          return panel { one[1], w = w, h = 76, r = 30, color = "cloud", button = true, touch = 88, focus(w, 76, 30),
            label { text = one[2], font = 28, color = "#1560A8", y = 2 } }
        end) },
        button { "BtnCancle", text = t.no, w = 300, x = -174, y = -196, color = "white" },
        button { "BtnOK", text = "同意", w = 300, x = 174, y = -196, color = "leaf" } } } }
end
