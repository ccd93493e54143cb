-- Drawing: short functions that write SVG. Units are canvas units, origin top left, y down.

-- A fill or filter is written "url(#d7)" wherever it is used; picture() adds what stands behind it.
local defs, numbers = {}, {}
local function def(text)
  if not numbers[text] then
    defs[#defs + 1] = text
    numbers[text] = #defs
  end
  return "url(#d" .. numbers[text] .. ")"
end
local function filter(text) return 'filter="' .. def(text) .. '"' end

-- Fills: a list of colours, or of { colour, place from 0 to 1, opacity } --------------------------

local function stops(list)
  local out = {}
  for i, c in ipairs(list) do
    local at, alpha = (i - 1) / (#list - 1), 1
    if type(c) == "table" then c, at, alpha = c[1], c[2] or at, c[3] or 1 end
    out[i] = ('<stop offset="%g" stop-color="%s" stop-opacity="%g"/>'):format(at, color(c), alpha)
  end
  return table.concat(out)
end
local function gradient(kind, place, list)
  return def("<" .. kind .. 'Gradient id="ID"' .. place .. ">" .. stops(list) .. "</" .. kind .. "Gradient>")
end
function down(...) return gradient("linear", ' x1="0" y1="0" x2="0" y2="1"', { ... }) end
function across(...) return gradient("linear", ' x1="0" y1="0" x2="1" y2="0"', { ... }) end
function glow(...) return gradient("radial", "", { ... }) end
function ball(...) return gradient("radial", ' cx=".38" cy=".3" r=".75"', { ... }) end

-- Filters -----------------------------------------------------------------------------------------

local softly = [[<filter id="ID" x="-30%" y="-30%" width="160%" height="170%" color-interpolation-filters="sRGB">]]

-- Soft clay: light from above, a violet shade at the lower rim and, with `drop`, a shadow on the ground.
function clay(o)
  o = o or {}
  local rim, shade = o.rim or 6, color(o.shade or "#5A1E9B")
  local text = softly .. ([[

<feOffset in="SourceAlpha" dy="%g"/><feGaussianBlur stdDeviation="%g"/>]]
.. [[<feComposite in="SourceAlpha" operator="out" result="low0"/>
<feFlood flood-color="%s" flood-opacity="%g"/><feComposite in2="low0" operator="in" result="low"/>
<feOffset in="SourceAlpha" dx="%g" dy="%g"/><feGaussianBlur stdDeviation="%g"/>]]
.. [[<feComposite in="SourceAlpha" operator="out" result="top0"/>
<feFlood flood-color="#FFF" flood-opacity="%g"/><feComposite in2="top0" operator="in" result="top"/>]]):format(
    -rim, rim * 0.8, shade, o.dark or 0.42, rim * 0.25, rim * 0.6, rim * 0.5, o.bright or 0.65)
  if o.drop then
    text = text .. ([[<feOffset in="SourceAlpha" dy="%g"/><feGaussianBlur stdDeviation="%g" result="g0"/>]]
.. [[<feFlood flood-color="#3A1A7A" flood-opacity="%g"/>
<feComposite in2="g0" operator="in" result="ground"/><feMerge><feMergeNode in="ground"/>]]):format(
      o.drop, o.drop * 0.8, o.dim or 0.28)
  else
    text = text .. "<feMerge>"
  end
  return filter(text .. '<feMergeNode in="SourceGraphic"/><feMergeNode in="low"/><feMergeNode in="top"/>'
    .. "</feMerge></filter>")
end

function blur(n)
  return filter('<filter id="ID" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="'
    .. n .. '"/></filter>')
end

-- drop(dy, softness, strength, colour): a shadow on what lies below
function drop(dy, soft, alpha, c)
  return filter(softly .. ([[

<feOffset in="SourceAlpha" dy="%g"/><feGaussianBlur stdDeviation="%g" result="b"/>]]
.. [[<feFlood flood-color="%s" flood-opacity="%g"/>
<feComposite in2="b" operator="in" result="s"/><feMerge><feMergeNode in="s"/><feMergeNode in="SourceGraphic"/>]]
.. [[</feMerge></filter>]]):format(dy, soft, color(c or "#3A1A7A"), alpha or 0.25))
end

-- Shapes: the last argument holds further SVG attributes ------------------------------------------

local function paint(fill) return (fill:find("^url") or fill == "none") and fill or color(fill) end

function rect(x, y, w, h, r, fill, more)
  return ('<rect x="%g" y="%g" width="%g" height="%g" rx="%g" fill="%s" %s/>'):format(
    x, y, w, h, math.min(r, w / 2, h / 2), paint(fill), more or "")
end
function circle(x, y, r, fill, more)
  return ('<circle cx="%g" cy="%g" r="%g" fill="%s" %s/>'):format(x, y, r, paint(fill), more or "")
end
function oval(x, y, rx, ry, fill, more)
  return ('<ellipse cx="%g" cy="%g" rx="%g" ry="%g" fill="%s" %s/>'):format(x, y, rx, ry, paint(fill), more or "")
end
function path(d, fill, more) return ('<path d="%s" fill="%s" %s/>'):format(d, paint(fill), more or "") end
function stroke(d, c, width, more)
  return ('<path d="%s" fill="none" stroke="%s" stroke-width="%g" stroke-linecap="round" stroke-linejoin="round" %s/>')
    :format(d, paint(c), width, more or "")
end
-- edge(colour, width): a round outline, as the last argument of a shape
function edge(c, width) return ('stroke="%s" stroke-width="%g" stroke-linejoin="round"'):format(color(c), width) end

function group(more, ...) return "<g " .. more .. ">" .. table.concat({ ... }) .. "</g>" end
function move(x, y, ...) return group(('transform="translate(%g %g)"'):format(x, y), ...) end
function turn(angle, x, y, ...) return group(('transform="rotate(%g %g %g)"'):format(angle, x, y), ...) end
function zoom(scale, ...) return group(('transform="scale(%g)"'):format(scale), ...) end
function times(n, make)
  local out = {}
  for i = 1, n do out[i] = make(i) end
  return table.concat(out)
end

-- curve({x1,y1,x2,y2,...}, open): a smooth line through points, closed unless `open`
function curve(p, open)
  local n = #p // 2
  local function at(i)
    if open then i = math.max(1, math.min(n, i)) else i = (i - 1) % n + 1 end
    return p[2 * i - 1], p[2 * i]
  end
  local x, y = at(1)
  local out = { ("M%.1f %.1f"):format(x, y) }
  for i = 1, open and n - 1 or n do
    local x0, y0 = at(i - 1)
    local x1, y1 = at(i)
    local x2, y2 = at(i + 1)
    local x3, y3 = at(i + 2)
    out[#out + 1] = ("C%.1f %.1f %.1f %.1f %.1f %.1f"):format(
      x1 + (x2 - x0) / 6, y1 + (y2 - y0) / 6, x2 - (x3 - x1) / 6, y2 - (y3 - y1) / 6, x2, y2)
  end
  return table.concat(out) .. (open and "" or "Z")
end
function star_path(x, y, r, inner, points)
  local p, n = {}, points or 5
  for i = 0, 2 * n - 1 do
    local a, k = -math.pi / 2 + i * math.pi / n, i % 2 == 0 and r or r * (inner or 0.56)
    p[#p + 1] = ("%s%.1f %.1f"):format(i == 0 and "M" or "L", x + k * math.cos(a), y + k * math.sin(a))
  end
  return table.concat(p) .. "Z"
end

-- picture(w, h, shapes, {pad = margin for shadows, slice = {left, top, right, bottom}}) -----------
-- {detail = .25}: a blurred picture looks the same with a quarter of the pixels across

local head = '<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
  .. 'viewBox="%g %g %g %g">'
function picture(w, h, shapes, o)
  o = o or {}
  local pad, own, renamed = o.pad or 0, {}, {}
  shapes = shapes:gsub("url%(#d(%d+)%)", function(number)  -- counted anew, so that equal pictures are equal texts
    if not renamed[number] then
      own[#own + 1] = defs[tonumber(number)]:gsub("ID", "d" .. #own + 1, 1)
      renamed[number] = "url(#d" .. #own .. ")"
    end
    return renamed[number]
  end)
  local svg = head:format(-pad, -pad, w + 2 * pad, h + 2 * pad)
    .. "<defs>" .. table.concat(own) .. "</defs>" .. shapes .. "</svg>"
  return { picture = svg, w = w, h = h, pad = pad, slice = o.slice, detail = o.detail }
end
