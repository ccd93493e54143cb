-- The parts that every page is built from: icons, buttons, sheets, ribbons, stars.

-- Icons: thick round strokes in a box of 48 x 48; { solid shape, lines } or lines alone -------------

local icons = {
  again = { "M38 18 L28 19.5 L34 9z", "M36.5 27 A12.5 12.5 0 1 1 28.5 15" },
  undo = { "M9 19 L20 10 V28z", "M19 19 H28 A9.5 9.5 0 0 1 28 38 H18" },
  back = "M30 10 L16 24 L30 38",
  next = "M18 10 L32 24 L18 38",
  up = "M10 30 L24 16 L38 30",
  down = "M10 18 L24 32 L38 18",
  close = "M13 13 L35 35 M35 13 L13 35",
  check = "M11 25 L21 35 L38 14",
  plus = "M24 10 V38 M10 24 H38",
  minus = "M10 24 H38",
  pause = "M17 12 V36 M31 12 V36",
  menu = "M10 14 H38 M10 24 H38 M10 34 H38",
  play = { "M17 11 L37 24 L17 37z" },
  home = { "M24 9 L40 23 H35 V38 H28 V28 H20 V38 H13 V23 H8z" },
  door = { "M10 10 L21 15 V43 L10 38z", "M11.5 9 H39 V39" },
  sound = { "M10 19 H17 L26 11 V37 L17 29 H10z", "M32 18 Q36 24 32 30 M36 13 Q43 24 36 35" },
  silent = { "M10 19 H17 L26 11 V37 L17 29 H10z", "M33 19 L42 29 M42 19 L33 29" },
  lock = { "M12 22 H36 V39 H12z", "M17 22 V16 A7 7 0 0 1 31 16 V22" },
  star = { star_path(24, 25, 17) },
  chart = { "M9 28 H15 V38 H9z M21 18 H27 V38 H21z M33 10 H39 V38 H33z" },
  clock = { "", "M24 24 V15 M24 24 L31 28 M24 7 A17 17 0 1 0 24.1 7" },
  heart = { "M24 38 C4 24 10 10 19 12 Q23 13 24 17 Q25 13 29 12 C38 10 44 24 24 38z" },
  eye = { "M24 19 A5 5 0 1 0 24.1 19", "M6 24 Q24 4 42 24 Q24 44 6 24z" },
  user = { "M24 9 A7.5 7.5 0 1 0 24.1 9z M9 40 Q9 28 24 28 Q39 28 39 40z" },
  info = { "", "M24 22 V32 M24 15 V15.1 M24 6 A18 18 0 1 0 24.1 6" },
  search = { "", "M21 10 A11 11 0 1 0 21.1 10 M29 29 L39 39" },
  erase = { "", "M18 12 H40 V36 H18 L8 24z M23 19 L33 29 M33 19 L23 29" },
  pen = { "M12 30 L30 12 L37 19 L19 37 L10 39z" },
  flag = { "M16 10 H38 L32 18 L38 26 H16z", "M14 9 V40" },
  bin = { "M13 18 H35 L33 40 H15z", "M9 13 H39 M20 9 H28" },
}

-- icon("back", x, y, size, colour, line width): as a shape inside a picture
function icon(name, x, y, size, c, width)
  local found = known(icons, name, "icon")
  local solid, line = "", found
  if type(found) == "table" then solid, line = found[1], found[2] or "" end
  return group(('transform="translate(%g %g) scale(%g)"'):format(x - size / 2, y - size / 2, size / 48),
    solid ~= "" and path(solid, c, edge(c, 4)) or "",
    line ~= "" and stroke(line, c, width or 7) or "")
end
-- icon_picture("clock", 44, colour): as a picture
function icon_picture(name, size, c, width)
  return picture(size, size, icon(name, size / 2, size / 2, size, c or "soft", width or 6))
end

-- Pictures stretched in nine parts: corners keep their size ---------------------------------------

-- What is too small for that keeps its full width or height.
local function sliced(w, h, r, pad, draw)
  local corner = r + 8
  local function part(size)
    if size < 2 * corner + 2 then return size, size / 2 - 1 end
    return 2 * corner + 8, corner
  end
  local pw, sx = part(w)
  local ph, sy = part(h)
  return picture(pw, ph, draw(pw, ph), { pad = pad, slice = { sx, sy, sx, sy } })
end
-- Sheets that look alike once stretched share one picture.
local made = {}
local function shared(kind, w, h, r, pad, draw)
  local key = kind .. r .. (w < 2 * r + 18 and "w" .. w or "") .. (h < 2 * r + 18 and "h" .. h or "")
  made[key] = made[key] or sliced(w, h, r, pad, draw)
  return made[key]
end
-- dot_picture(20, colour): a plain disc
function dot_picture(size, c) return picture(size, size, circle(size / 2, size / 2, size / 2, c)) end

-- The ring that the app shows round the selected control: yellow between dark lines is seen on every background.
function focus(w, h, r)
  w, h = w + 18, h + 18
  r = math.floor(math.min(r + 9, w / 2, h / 2))
  local ring = shared("ring", w, h, r, 28, function(pw, ph)
    return rect(-3, -3, pw + 6, ph + 6, r + 3, "none", 'stroke="#FFE14A" stroke-width="22" opacity=".55" ' .. blur(7))
      .. rect(0, 0, pw, ph, r, "none", 'stroke="#3D2C6B" stroke-width="17"')
      .. rect(0, 0, pw, ph, r, "none", 'stroke="#FFD91F" stroke-width="10"')
  end)
  return { name = "focus", pic = ring, w = w, h = h, off = true }
end

-- panel{w =, h =, color =, r = radius}: a sheet of paper
function panel(t)
  needs(t, "w h")
  local c, r = t.color or "paper", t.r or 36
  local sheet = shared(color(c), t.w, t.h, r, 26, function(w, h)
    return rect(0, 0, w, h, r, deep(c, 0.2), drop(8, 10, 0.26)) .. rect(0, 0, w, h - 5, r, c)
      .. rect(2, 2, w - 4, h - 9, r - 2, "none", 'stroke="#FFF" stroke-width="4" opacity=".75"')
  end)
  return piece(t, { pic = sheet }, "color r")
end

-- Buttons -----------------------------------------------------------------------------------------

-- Candy: a lip below, a bright upper edge, a violet shadow
local function candy(w, h, r, c, extra)
  local body = h - math.max(6, h * 0.085)
  local long = w > h * 1.3
  return picture(w, h, rect(0, 4, w, h - 4, r, deep(c, 0.36), drop(6, 6, 0.3))
    .. rect(0, 0, w, body, r, down(light(c, 0.24), c, deep(c, 0.05)))
    .. rect(3, 3, w - 6, body - 6, r - 3, "none", 'stroke="#FFF" stroke-width="3" opacity=".45"')
    .. (long and rect(r * 0.75, 10, h * 0.34, 7, 3.5, "#FFFFFF", 'opacity=".75"')
      .. circle(r * 0.75 + h * 0.34 + 11, 13.5, 3.5, "#FFFFFF", 'opacity=".75"') or "")
    .. (extra or ""), { pad = 16 })
end

-- button{"btn_confirm", text = "继续", icon = "play", color = "orange", w = 260}
function button(t)
  local w, h, c = t.w or 240, t.h or 96, t.color or "orange"
  local r = t.r or h * 0.42
  local pale = c == "white" or c == "paper"
  local sign = t.icon
    and icon(t.icon, t.text and h * 0.52 or w / 2, h * 0.46, h * 0.5, pale and "ink" or "white") or ""
  local out = { w = w, h = h, button = true, pic = candy(w, h, r, c, sign), focus(w, h, r) }
  if t.text then
    out[2] = label { text = t.text, style = "button", font = t.font, x = t.icon and h * 0.22 or 0, y = h * 0.045,
      color = pale and "ink" or "white", edge = not pale and { 4, deep(c, 0.5) } or false }
  end
  return piece(t, out, "w h color r text icon font")
end
-- round_button{"closeBtn", icon = "close", color = "white", size = 92}
function round_button(t)
  t.w = t.size or 92
  t.h, t.r, t.size, t.color = t.w, t.w / 2, nil, t.color or "white"
  return button(t)
end

-- Headings and short facts ------------------------------------------------------------------------

-- pill{text =, color =, art = or pic =}: coins, or a hint
function pill(t)
  local w, h = t.w or 180, t.h or 60
  local out = panel { w = w, h = h, color = t.color or "paper", r = math.floor(h / 2) }
  if t.art then out[#out + 1] = node { pic = t.art, size = h * 1.12, x = -w / 2 + h * 0.42 } end
  if t.text then
    out[#out + 1] = label { t.id or "Text", text = t.text, font = t.font or 30, style = "head", color = t.ink or "ink",
      x = t.art and h * 0.36 or 0 }
  end
  return piece(t, out, "w h color art text font ink id")
end

-- ribbon{"review_title", text =, w =, color =}: the heading of a page or dialog
function ribbon(t)
  local w, h, c = t.w or 460, t.h or 92, t.color or "coral"
  local function tail(x, s)
    local d = ("M%g 26 h%g l%g %g l%g %g h%g z"):format(x, s * 70, -s * 24, (h - 12) / 2, s * 24, (h - 12) / 2, -s * 70)
    return path(d, deep(c, 0.26))
  end
  local folds = path(("M4 %g l30 14 v-14z M%g %g l-30 14 v-14z"):format(h, w - 4, h), deep(c, 0.5))
  local pic = picture(w, h + 14, group(drop(6, 6, 0.28), tail(34, -1), tail(w - 34, 1), folds,
    rect(0, 0, w, h, 24, down(light(c, 0.2), c)))
    .. rect(5, 5, w - 10, h - 10, 19, "none", 'stroke="#FFF" stroke-width="3" opacity=".5"'), { pad = 50 })
  return piece(t, { pic = pic, label { t.id or "Text", text = t.text, style = "button", font = t.font or 46, y = 9,
    edge = { 5, deep(c, 0.5) } } }, "w h color text font id")
end

-- plate{...}: what a ribbon is to a page, to a window that lies over one: two ribbons never show at once
function plate(t)
  local w, h, c = t.w or 460, t.h or 92, t.color or "coral"
  local pic = picture(w, h, rect(0, 6, w, h - 6, h / 2 - 3, deep(c, 0.26), drop(6, 6, 0.28)) .. rect(0, 0, w, h - 6, h / 2 - 3, down(light(c, 0.2), c))
    .. rect(5, 5, w - 10, h - 16, h / 2 - 8, "none", 'stroke="#FFF" stroke-width="3" opacity=".5"'), { pad = 20 })
  return piece(t, { pic = pic, label { t.id or "Text", text = t.text, style = "button", font = t.font or 46, y = 3,
    edge = { 5, deep(c, 0.5) } } }, "w h color text font id")
end

-- Stars and coins ---------------------------------------------------------------------------------

local function star_shape(on)
  local d = star_path(50, 53, 42, 0.58)
  if not on then  -- a hollow; on the edge of a card nothing shows through
    return path(d, "#C6BFDD", edge("#C6BFDD", 18)) .. path(d, "#DAD5EA", edge("#DAD5EA", 6))
  end
  return group(drop(4, 4, 0.35), path(d, "#E88A00", edge("#E88A00", 20)))
    .. group(clay { rim = 6, shade = "#E05A00", dark = 0.5, bright = 0.9 },
      path(d, down("#FFF08A", "#FFD02E", "#FFB300"), edge("#FFCB2B", 10)))
end
local drawn = {}
function star(t)  -- star{on = false, size = 44}
  local size, on = t.size or 44, t.on ~= false
  local key = size .. tostring(on)
  drawn[key] = drawn[key] or picture(size, size, zoom(size / 100, star_shape(on)), { pad = size * 0.08 })
  return piece(t, { pic = drawn[key] }, "size on")
end
-- stars{"Stars", count =, of =, size =}: "star1" to "star3", each with a hollow "star0" and, when earned, "star" on it
function stars(t)
  local size, count, of = t.size or 44, t.count or 0, t.of or 3
  return piece(t, { w = of * size, h = size, each(of, function(i)
    local off = i - (of + 1) / 2
    return node { "star" .. i, x = off * size * 1.02, y = (t.arch or 0) * (1 - math.abs(off)),
      star { "star0", size = size, on = false }, star { "star", size = size, off = i > count or nil } }
  end) }, "size count of arch")
end

function coin(t)  -- coin{size = 64}: our own, with a star
  local size = t.size or 64
  local shape = circle(50, 53, 45, "#D97F00", drop(4, 4, .3)) .. circle(50, 48, 45, down("#FFE36B", "#FFC01F"))
    .. circle(50, 48, 35, down("#FFB81C", "#FFD34F"))
    .. path(star_path(50, 50, 21, .56), "#FFF3B0", edge("#FFF3B0", 7))
  return piece(t, { pic = picture(size, size, zoom(size / 100, shape), { pad = size * .06 }) }, "size")
end
