-- Parts of the games in which pieces are carried from a tray onto a board (PieceCarrier.h).
local carrying = {}

-- carrier("panel", "mapItemBtn"): the node below which copies are carried, and the name of its speck for the keys
local function carrier(name, keys) return node { name, run = { PieceCarrier = { keys = ref(keys) } } } end

-- scene("panel", "mapItemBtn", { y = -46, scale = .92 }, lesson {...}): the ten layers. What is carried lies above their
-- guide, which darkens the rest; the table is the place of the board.
function carrying.scene(name, keys, stage, whole)
  local scene = include "layers" (whole)
  scene[#scene + 1] = node { x = stage.x, y = stage.y, scale = stage.scale, carrier(name, keys) }
  scene[#scene + 1] = node { "guideHand", off = true, run = { GuideCheckFinger = {} }, finger { "Hand", x = 34, y = -62 } }
  scene[#scene + 1] = node { keys, size = 2, y = 340, off = true }
  return scene
end

-- cells("##/#.", draw): what draw(column, row) gives for each cell, both from 0
function carrying.cells(rows, draw)
  local out, row = {}, 0
  for line in rows:gmatch("[^/]+") do
    for column = 1, #line do
      if line:sub(column, column) == "#" then out[#out + 1] = draw(column - 1, row) end
    end
    row = row + 1
  end
  return out
end

-- slab("##/#.", 140, inset, radius, fill): the shape as one piece with round corners
function carrying.slab(rows, cell, inset, r, fill)
  local has = {}
  carrying.cells(rows, function(c, row) has[c .. " " .. row] = true end)
  return table.concat(carrying.cells(rows, function(c, row)
    local function block(w, h) return rect(c * cell + inset, row * cell + inset, w * cell - 2 * inset, h * cell - 2 * inset, r, fill) end
    local right, below = has[c + 1 .. " " .. row], has[c .. " " .. row + 1]
    if right and below and has[c + 1 .. " " .. row + 1] then return block(2, 2) end
    return block(right and 2 or 1, 1) .. (below and block(1, 2) or "")
  end))
end

-- map(make): the node "map" of 4 x 4 hidden cells, 140 apart
function carrying.map(make)
  return node { "map", size = 560, each(4, function(r)
    return node { "row" .. r, y = 0, each(4, function(c)
      return piece(make(), { name = "cell" .. c, x = (c - 2.5) * 140, y = (2.5 - r) * 140, off = true })
    end) }
  end) }
end

return carrying
