-- What the museum's vessels share: their shards, and the hammer that makes them.
local guided, mallet = include "guided", include "mallet"
local parts = {}

-- parts.shards{color =, clips = {"posui"}}: fly apart and sink to a heap
function parts.shards(t)
  local outlines = { "M4 30 L26 2 L58 14 L50 46 L18 50z", "M2 8 L56 2 L34 52z", "M6 4 L48 10 L58 44 L2 38z" }
  local flights, pieces, clips = {}, {}, {}
  for i = 1, 6 do
    local side = (i - 3.5) * 34
    flights["shard" .. i] = { x = { 0, 0, .25, side * 1.1, .6, side }, y = { 0, 0, .25, 30 + i % 3 * 30, .6, -72 - i % 2 * 8 }, turn = { 0, 0, .6, i * 70 } }
    pieces[i] = node { "shard" .. i, pic = guided.solid(60, 54, path(outlines[i % 3 + 1], t.color, edge(deep(t.color, .25), 3))) }
  end
  for _, name in ipairs(t.clips) do clips[name] = { parts = flights, ease = "thrown" } end
  return node { "posui_spine", off = true, run = guided.clips(clips), pieces }
end

-- A column on which somebody stands; x, y: the left end of its top
function parts.plinth(x, y)
  return rect(x + 22, y + 12, 136, 240, 0, across("#FFFFFF", "#E6DCF6")) .. times(4, function(i) return rect(x + 14 + i * 30, y + 30, 8, 222, 4, "#D6C9EE") end)
    .. rect(x, y, 180, 20, 8, "#FFFDF6") .. rect(x + 12, y + 18, 156, 10, 0, "#FFD873")
end

-- parts.hammer{"name"}: its head comes down on the node's place
function parts.hammer(t)
  return piece(t, { off = true, run = guided.clips { chuida = { parts = { arm = { turn = { 0, 0, .15, -30, .3, 48, .6, 0 } } } } },
    node { "arm", x = 150, y = 10, node { x = -40, y = 62, angle = 32, pic = mallet(170) } } })
end

return parts
