-- What all demonstrations share. Their things stand on a sheet of 1220 x 480; below it show the last lines of the log.
local demo = {}

-- demo.page{title =, run = {...}, things}
function demo.page(t)
  local run = t.run or {}
  run.DemoPage = {}
  return backdrop("classroom", { run = run,
    panel { w = 1220, h = 480, r = 40, y = -2, color = "cloud" },
    piece(kids_of(t), { name = "Canvas", w = 1220, h = 480 }),
    pill { text = t.title, w = 900, h = 76, font = 32, y = 296 },
    panel { w = 1220, h = 88, r = 24, y = -302, color = "ink",
      label { "console", text = " ", w = 1160, h = 76, font = 24, color = "white", align = "left" } },
    round_button { "backBtn", icon = "back", at = "top left", x = 72, y = -64, button = "Back", run = { EnterButton = {} } } })
end

-- demo.key{"oneBtn", text =, w =, button = "Operation"}
function demo.key(t)
  local w = t.w or 220
  local own = piece(t, { w = w, h = 88, r = 30, button = true, focus(w, 88, 30),
    label { "Text", text = t.text, style = "head", font = t.font or 28 } }, "text font")
  return panel(own)
end

-- demo.cell({w, h, card's w, card's h}, things): of a list. Its card is smaller, so the list never cuts the focus ring.
function demo.cell(sizes, t)
  local w, h, cardW, cardH = table.unpack(sizes)
  local x, y = (w - cardW) / 2, (h - cardH) / 2
  local card = picture(w, h, rect(x, y, cardW, cardH, 24, deep("paper", 0.2)) .. rect(x, y, cardW, cardH - 5, 24, "paper"))
  return piece(t, { pic = card, w = w, h = h, button = true, focus(cardW - 16, cardH - 16, 20) })
end

function demo.note(text, y) return label { text = text, style = "note", y = y or 200 } end

-- A place for a picture that comes from an address.
function demo.image(name, size, x, y)
  return panel { w = size + 12, h = size + 12, r = 16, x = x, y = y,
    node { name, size = size, run = { QBImage = {}, Picture = {} } } }
end

return demo
