-- Colours and errors: the ground that all other parts stand on.

-- Where the scene, or a part it includes, called the kit: "line 12", or "quiz.lua, line 12"
function called_from()
  for level = 2, 60 do
    local at = debug.getinfo(level, "Sl")
    if not at then return "" end
    local file = at.source:match("^@(.+)")
    if file and at.currentline > 0 and not file:find("assets/kit/", 1, true) then
      return (file == SCENE and "" or file .. ", ") .. "line " .. at.currentline .. ": "
    end
  end
  return ""
end
function fail(text) error(called_from() .. text, 0) end

-- How many letters must change to turn one word into another.
local function distance(a, b)
  local row = {}
  for j = 0, #b do row[j] = j end
  for i = 1, #a do
    local corner = row[0]
    row[0] = i
    for j = 1, #b do
      local same = a:byte(i) == b:byte(j) and 0 or 1
      corner, row[j] = row[j], math.min(row[j] + 1, row[j - 1] + 1, corner + same)
    end
  end
  return row[#b]
end

-- near("grap", colors): "; did you mean grape, ...?", out of the keys of a table
function near(word, names)
  local found, words = {}, {}
  for name in pairs(names) do
    found[#found + 1] = { name:find(word, 1, true) and 1 or distance(word, name), name }
  end
  table.sort(found, function(a, b) return a[1] < b[1] or a[1] == b[1] and a[2] < b[2] end)
  for i = 1, math.min(4, #found) do words[i] = found[i][2] end
  return "; did you mean " .. table.concat(words, ", ") .. "?"
end

-- known(names, word, "colour"): the entry of that name, or an error with the nearest right words
function known(names, word, kind)
  return names[word] or fail("no " .. kind .. " '" .. tostring(word) .. "'" .. near(tostring(word), names))
end

colors = {
  ink = "#3D2C6B", soft = "#6B5A9E",                          -- texts
  paper = "#FFFDF8", cloud = "#F1ECFF", line = "#D9CFF5", white = "#FFFFFF",
  leaf = "#49C25A", orange = "#FF8F3A",                       -- go on and right; the main action
  coral = "#FF5D6E", sky = "#37A6F7", sun = "#FFC933",        -- headings; for parents; rewards
  pink = "#FF7FB8", grape = "#8A5CF0", teal = "#16BFB0", wood = "#D69A5E", stone = "#A9A3C4",
}

function color(c) return c:match("^#%x%x%x%x%x%x$") or known(colors, c, "colour") end

function mix(a, b, t)
  a, b = color(a), color(b)
  local out = "#"
  for i = 2, 6, 2 do
    local from, to = tonumber(a:sub(i, i + 1), 16), tonumber(b:sub(i, i + 1), 16)
    out = out .. ("%02X"):format(math.floor(from + (to - from) * t + 0.5))
  end
  return out
end
function light(c, t) return mix(c, "#FFFFFF", t or 0.3) end
function deep(c, t) return mix(c, "#33106B", t or 0.3) end  -- shadows lean to violet, never to black
