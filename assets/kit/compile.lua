-- Turns a scene into data, and checks it: whatever is wrong stops the build with file, node and reason.

local types = {  -- the fields a node may have
  x = "number", y = "number", w = "number", h = "number", size = "number", at = "string", angle = "number",
  scale = "number", alpha = "number", off = "boolean", fill = "boolean", flip = "boolean", solid = "boolean",
  pic = "any", tint = "string", anim = "any", button = "any", touch = "number", run = "table", voices = "table",
  sounds = "table",
  text = "string", style = "string", font = "number", color = "string", edge = "any", shadow = "boolean",
  align = "string", wrap = "number",
}
local text_fields = { "style", "font", "color", "edge", "shadow", "align", "wrap" }

local function set(words)
  local out = {}
  for word in words:gmatch("[^,]+") do out[word] = true end
  return out
end
local corners = set "top left,top,top right,left,center,right,bottom left,bottom,bottom right"
local motions = set "pop,drop,rise,fade,breathe,idle,sway,float,pulse,spin,hop,shake,wrong,enter,right,hint,leave"
local smallest_touch = 88  -- 15 mm on a 10-inch tablet

-- Text styles: size, weight, colour, edge (outline) and shadow
styles = {
  title  = { font = 76, weight = "black", color = "white", edge = 7, shadow = true },
  head   = { font = 44, weight = "black", color = "ink" },
  body   = { font = 32, weight = "bold",  color = "ink" },
  note   = { font = 26, weight = "bold",  color = "soft" },
  button = { font = 36, weight = "black", color = "white", edge = 4 },
  number = { font = 64, weight = "black", color = "ink" },
}

local effects = {}  -- the names in assets/sound/effects.tsv
for line in io.lines("assets/sound/effects.tsv") do
  for name in line:match("^[^#\t]*"):gmatch("%S+") do effects[name] = true end
end

for track in ("BGMGame1 BGMGame2 BGMMain BGMPKHome BGMPKScene BGMReport BGMStage BGMTop"):gmatch("%S+") do
  effects[track] = true  -- a game may take a piece of music as its own
end

-- JSON --------------------------------------------------------------------------------------------

local function quote(s)
  s = s:gsub('[\\"]', "\\%0"):gsub("\n", "\\n"):gsub("%c", function(c) return ("\\u%04x"):format(c:byte()) end)
  return '"' .. s .. '"'
end
local function json(v)
  if type(v) == "string" then return quote(v) end
  if type(v) == "number" then return ("%.14g"):format(v) end
  if type(v) ~= "table" then return tostring(v) end
  local out = {}
  if #v > 0 or next(v) == nil then
    for i, entry in ipairs(v) do out[i] = json(entry) end
    return "[" .. table.concat(out, ",") .. "]"
  end
  local keys = {}
  for k in pairs(v) do keys[#keys + 1] = k end
  table.sort(keys)
  for i, k in ipairs(keys) do out[i] = quote(k) .. ":" .. json(v[k]) end
  return "{" .. table.concat(out, ",") .. "}"
end
local function rounded(v)  -- a hundredth of a unit is finer than anyone sees
  return type(v) == "number" and math.floor(v * 100 + 0.5) / 100 or v
end

-- One scene: its pictures, its nodes' paths in tree order, the references still to be found -------

local pictures, numbers, paths, refs

local function wrong(path, text) error(path .. ": " .. text, 0) end
local function check(names, word, path, kind)
  if not names[word] then wrong(path, "no " .. kind .. " '" .. tostring(word) .. "'" .. near(tostring(word), names)) end
end

local function color_of(word, path)
  if word:sub(1, 1) ~= "#" then check(colors, word, path, "colour") end
  return color(word)
end

local function use(pic, size, path)  -- the picture's number, and the picture
  if type(pic) == "string" then
    local found, result = pcall(stored, pic, size)
    if not found then wrong(path, result) end
    pic = result
  end
  if type(pic) ~= "table" or not pic.picture then wrong(path, "'pic' is neither a word nor a picture") end
  local detail = pic.detail or 1
  local id = use_picture(pic.picture, (pic.w + 2 * pic.pad) * detail, (pic.h + 2 * pic.pad) * detail)
  if not numbers[id] then
    pictures[#pictures + 1] = { id = id, w = rounded(pic.w), h = rounded(pic.h),
      pad = pic.pad > 0 and rounded(pic.pad) or nil, slice = pic.slice and each(pic.slice, rounded) }
    numbers[id] = #pictures - 1
  end
  return numbers[id], pic
end

-- A text that is spoken too may hold a reading, 数{shu3}, which is not for the eye.
local function shown(v) return type(v) == "string" and v:gsub("{%l+[1-5]}", "") or v end

local function value(v, path)  -- of a component's field
  if type(v) ~= "table" then return shown(v) end
  if v.picture then return { pic = (use(v, 0, path)) } end
  if v.ref then
    local target = { node = 0 }
    refs[#refs + 1] = { target, v.ref, path }
    return target
  end
  local out = {}
  for k, entry in pairs(v) do
    if #v > 0 and type(k) == "string" then wrong(path, "a list cannot hold the name " .. k) end
    out[k] = value(entry, path .. "." .. k)
  end
  return out
end

local function text_of(n, path)
  local style = n.style or "body"
  check(styles, style, path, "text style")
  style = styles[style]
  if n.align then check(set "left,center,right", n.align, path, "alignment") end
  local out = { s = shown(n.text), size = rounded(n.font or style.font), weight = style.weight, align = n.align, wrap = n.wrap,
    color = color_of(n.color or style.color, path), shadow = n.shadow == nil and style.shadow or n.shadow or nil }
  local edge = n.edge
  if edge == nil then edge = style.edge end
  if edge then  -- a width, a colour, or both
    if type(edge) ~= "table" then edge = type(edge) == "string" and { nil, edge } or { edge } end
    out.edge, out.edgeColor = rounded(edge[1] or style.edge or 4), color_of(edge[2] or "ink", path)
  end
  return out
end

local function check_fields(n, path)
  for k, v in pairs(n) do
    if type(k) == "string" and k ~= "name" then
      check(types, k, path, "field")
      if types[k] ~= "any" and type(v) ~= types[k] then wrong(path, "'" .. k .. "' must be a " .. types[k]) end
    end
  end
  if n.at then check(corners, n.at, path, "corner") end
  for _, motion in ipairs(type(n.anim) == "table" and n.anim or { n.anim }) do
    if type(motion) == "string" then check(motions, motion, path, "motion") end
  end
end
local function check_touch(n, out, path)
  local touch = math.max(n.touch or 0, math.min(out.w or 0, out.h or 0))
  if touch < smallest_touch then
    wrong(path, ("touch area %gx%g is below %d; give it 'touch'"):format(out.w or 0, out.h or 0, smallest_touch))
  end
end

local function compile(n, parent)
  local path = parent .. "/" .. (n.name or "?")
  check_fields(n, path)
  paths[#paths + 1] = path
  local out = {}
  for k, v in pairs(n) do if type(k) == "string" then out[k] = rounded(v) end end
  for _, k in ipairs(text_fields) do out[k] = nil end
  out.size, out.voices, out.sounds, out.button = nil, nil, nil, n.button or nil
  out.w, out.h = rounded(n.w or n.size), rounded(n.h or n.size)
  if n.pic then
    local pic
    out.pic, pic = use(n.pic, math.max(out.w or 128, out.h or 128), path)
    out.w, out.h = out.w or rounded(pic.w), out.h or rounded(pic.h)
  end
  if n.text then out.text = text_of(n, path) end
  if n.tint then out.tint = color_of(n.tint, path) end
  if n.button then check_touch(n, out, path) end
  if n.run then out.run = value(n.run, path) end
  for clip, text in pairs(n.voices or {}) do use_voice(clip, text) end
  for clip, effect in pairs(n.sounds or {}) do
    check(effects, effect, path, "effect")
    use_sound(clip, effect)
  end
  local kids = {}
  for i, kid in ipairs(kids_of(n)) do kids[i] = compile(kid, path) end
  if #kids > 0 then out.kids = kids end
  return out
end

-- A reference must name exactly one node.
local function find(wanted, path)
  local found, names = nil, {}
  for i, candidate in ipairs(paths) do
    local name = candidate:match("[^/]*$")
    if name ~= "?" then names[name] = true end
    if candidate:sub(-#wanted - 1) == "/" .. wanted then
      if found then wrong(path, "'" .. wanted .. "' names several nodes, " .. paths[found] .. " and " .. candidate) end
      found = i
    end
  end
  return found or wrong(path, "no node '" .. wanted .. "'" .. near(wanted, names))
end

local function run(file)
  SCENE = file
  pictures, numbers, paths, refs = {}, {}, {}, {}
  local scene, why = loadfile(file)
  if not scene then error((why:gsub("^.-:(%d+): ", "line %1: ")), 0) end
  local made, result = xpcall(scene, function(reason)  -- a slip within the kit is shown where the scene called it
    reason = tostring(reason)
    local inside = reason:match("^assets/kit/[^:]*:%d+: (.*)")
    return inside and called_from() .. inside or (reason:gsub("^[^:]*:(%d+): ", "line %1: "))
  end)
  if not made then error(result, 0) end
  return result
end

function compile_scene(file)
  local root = run(file)
  if type(root) ~= "table" then error("a scene returns its root node", 0) end
  root.name = root.name or file:match("([^/]*)%.lua$")
  local tree = compile(root, "")
  for _, r in ipairs(refs) do r[1].node = find(r[2], r[3]) - 1 end
  return json { pics = pictures, root = tree }
end

-- Pictures that the service hands out, by name: each becomes a file of its own.
function compile_pictures(file)
  for name, pic in pairs(run(file)) do use_file(name, pictures[use(pic, 200, name) + 1].id) end
  return "{}"
end
