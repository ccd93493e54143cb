-- What the pages of the parents' area are made of: local page = include "parentPage".
local page = {}

-- page.frame{title =, back = "btnBack", w =, x =, ...}: a calm room, the way back, a heading and one large sheet
function page.frame(t)
  return backdrop(t.theme or "classroom", { run = t.run, solid = true,
    panel { w = t.w or 1184, h = 572, x = t.x, y = -50, r = 44 },
    round_button { t.back or "btnBack", icon = "back", at = "top left", x = 72, y = -64 },
    t.title and page.heading(t.title, t.x, t.color) or nil, kids_of(t) })
end
function page.heading(text, x, color)
  return ribbon { "title", text = text, w = math.max(380, utf8.len(text) * 46 + 100), color = color or "sky", x = x, y = 298 }
end

-- page.text{"name", text =, left =}: one line that begins at `left`; with `wrap` several
function page.text(t)
  return piece(t, label { align = "left", x = t.left + (t.wrap or 0) / 2 }, "left")
end

-- page.choice{"20Mins", text =, group =}: of a group one is on; without a group it is switched on and off
function page.choice(t)
  local w, h = t.w or 136, 72
  local function face(on)
    local tick = not t.group and node { x = -w / 2 + 26, y = 2,
      pic = icon_picture(on and "check" or "minus", 26, on and "white" or "soft", 8) }
    return panel { on and "on" or "off", w = w, h = h, r = 26, color = on and "#1B79D0" or "cloud", off = on or nil, tick or nil,
      label { text = t.text, style = "head", font = 28, x = tick and 16 or 0, y = 2, color = on and "white" or "ink" } }
  end
  return piece(t, { w = w, h = h, touch = 88, button = true, run = { Toggle = { group = t.group } },
    face(true), face(false), focus(w, h, 26) }, "text group w")
end

-- page.item{"Visit", text =, art =}: a line of a menu that leads on
function page.item(t)
  local w = t.w or 420
  return piece(t, panel { w = w, h = 96, r = 30, color = "cloud", button = true, focus(w, 96, 30),
    node { pic = t.art, size = 56, x = -w / 2 + 48, y = 3 },
    page.text { "SubTitle", text = t.text, style = "head", font = 30, left = -w / 2 + 92, y = 3 },
    node { pic = icon_picture("next", 32, "soft"), x = w / 2 - 32, y = 3 } }, "text art w")
end

-- page.reading{w =, h =, y =, ...}: texts one below the other, however long, with a bar for the remote
function page.reading(t)
  local view = scroll { "scroll", w = t.w, h = t.h, kids_of(t) }
  view[1].run = { Column = { fit = true, gap = t.gap or 20, top = 12, bottom = 12 } }
  local function bar(h, c) return picture(14, h, rect(0, 0, 14, h, 7, c)) end
  return node { x = t.x, y = t.y, view,
    node { "scrollbar", w = 40, h = t.h - 40, x = t.w / 2 + 44, touch = 88, button = true,
      run = { KeyScrollbar = { view = ref "scroll" } }, focus(24, t.h - 40, 12),
      node { pic = bar(t.h - 40, "line") }, node { "thumb", pic = bar(96, "sky") } } }
end

-- page.badge(text): "saved" or "copied"; see SuccessBadge
function page.badge(text)
  return panel { "saveSuccess", w = 320, h = 110, r = 40, color = "ink", scale = 0, run = { SuccessBadge = {} },
    node { pic = icon_picture("check", 48, "leaf", 8), x = -104, y = 3 },
    label { text = text, style = "head", font = 36, color = "white", x = 28, y = 3 } }
end

-- page.waiting(name, text): lies over the page while an answer is awaited
function page.waiting(name, text)
  return node { name, fill = true, off = true, shade { alpha = .35 },
    panel { "content", w = 460, h = 130, r = 40, node { pic = "hourglass-not-done", size = 64, x = -170, anim = "sway" },
      label { "label", text = text, x = 36 } } }
end

return page
