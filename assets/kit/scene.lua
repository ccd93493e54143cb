-- Nodes. Every part takes one table: its first text is the node's name, tables are children (a hole is allowed:
-- "wanted and node {...} or nil"), named entries are fields. A plain list of nodes may stand for its members.

local function is_list(t)
  for k in pairs(t) do if type(k) ~= "number" then return false end end
  return true
end

-- needs(t, "w h"): what a part cannot do without
function needs(t, fields)
  for field in fields:gmatch("%S+") do if t[field] == nil then fail("'" .. field .. "' is missing") end end
end

-- The name and the children of a node, lists among them opened
local function contents(t)
  local last, name, kids = 0, nil, {}
  for k in pairs(t) do if math.type(k) == "integer" and k > last then last = k end end
  for i = 1, last do
    local v = t[i]
    if type(v) == "string" then name = name or v
    elseif type(v) == "table" and is_list(v) then for _, kid in ipairs(kids_of(v)) do kids[#kids + 1] = kid end
    elseif type(v) == "table" then kids[#kids + 1] = v
    elseif v then fail("a child must be a node, not " .. tostring(v)) end
  end
  return name, kids
end
function kids_of(t) return select(2, contents(t)) end

-- bare(t): the same without children, for parts that put them elsewhere
function bare(t)
  local out = { (contents(t)) }
  for k, v in pairs(t) do if type(k) == "string" then out[k] = v end end
  return out
end

-- piece(own, base, "w h color"): the base with the caller's fields over it and his children behind its own. Fields
-- named at the end were used up by the part and are no fields of the node.
function piece(own, base, used)
  local skip = {}
  for word in (used or ""):gmatch("%S+") do skip[word] = true end
  local name, kids = contents(own)
  if name then base.name = name end
  for k, v in pairs(own) do if type(k) == "string" and not skip[k] then base[k] = v end end
  for _, kid in ipairs(kids) do base[#base + 1] = kid end
  return base
end
function node(t) return piece(t, {}) end
function label(t) return piece(t, { style = "body" }) end

-- each(list or number, make): what make(entry, index) gives for every entry
function each(list, make)
  local out = {}
  if type(list) == "number" then for i = 1, list do out[i] = make(i) end
  else for i, v in ipairs(list) do out[i] = make(v, i) end end
  return out
end

-- row {gap =, ...} places its children side by side, each with its own width; column {...} one below the other;
-- grid {columns =, gap =, gapy =, ...} in equal cells. All are centred on their own x, y and know their size.

local function extent(n)
  local p = type(n.pic) == "table" and n.pic or {}
  return n.w or n.size or p.w or 100, n.h or n.size or p.h or 100
end
local function arranged(t, kids, w, h) return piece(kids, piece(bare(t), { w = w, h = h }, "gap gapy columns")) end

local function line(t, along)
  local kids, gap = kids_of(t), t.gap or 24
  local length, thickness = -gap, 0
  for _, n in ipairs(kids) do
    local w, h = extent(n)
    length = length + gap + (along == "x" and w or h)
    thickness = math.max(thickness, along == "x" and h or w)
  end
  local at = -length / 2
  for _, n in ipairs(kids) do
    local w, h = extent(n)
    local size = along == "x" and w or h
    n[along] = (n[along] or 0) + (along == "x" and 1 or -1) * (at + size / 2)
    at = at + size + gap
  end
  if along == "x" then return arranged(t, kids, length, thickness) end
  return arranged(t, kids, thickness, length)
end
function row(t) return line(t, "x") end
function column(t) return line(t, "y") end

function grid(t)
  local kids, gap, w, h = kids_of(t), t.gap or 24, 0, 0
  local gapy, columns = t.gapy or gap, t.columns or #kids
  for _, n in ipairs(kids) do
    local kid_w, kid_h = extent(n)
    w, h = math.max(w, kid_w), math.max(h, kid_h)
  end
  local rows = math.ceil(#kids / columns)
  for i, n in ipairs(kids) do
    local c, r = (i - 1) % columns, (i - 1) // columns
    local in_row = math.min(columns, #kids - r * columns)  -- the last row may be shorter, and stands in the middle
    n.x = (n.x or 0) + (c - (in_row - 1) / 2) * (w + gap)
    n.y = (n.y or 0) - (r - (rows - 1) / 2) * (h + gapy)
  end
  return arranged(t, kids, columns * (w + gap) - gap, rows * (h + gapy) - gapy)
end

-- ref "panel": in a component's field, the node of that name, or at the end of that path ("shelf/card")
function ref(path) return { ref = path } end

-- include "quiz": what the file quiz.lua returns, in the scene's folder or one above it. Parts that several scenes
-- share lie in files with a small first letter.
function include(name)
  local folder = SCENE:match("^(.*)/") or "."
  while folder do
    local file = folder .. "/" .. name .. ".lua"
    local found <close> = io.open(file)
    if found then return assert(loadfile(file))() end
    folder = folder:match("^(.*)/")
  end
  fail("no part '" .. name .. ".lua' in this folder or above")
end
