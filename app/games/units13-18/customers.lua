-- The customers of the shops, and the bubble in which they order. How they behave is in Customers.h.
local guided = include "guided"
local parts = {}

local function eyes(y, apart) return times(2, function(i)
  local x = 110 + (i * 2 - 3) * apart
  return oval(x, y, 7, 10, "#43214A") .. circle(x - 2, y - 4, 2.6, "white")
end) end
local heads = {  -- those that the store does not have from the front
  elephant = guided.solid(220, 190, oval(40, 86, 38, 54, "#9FB2DC"), oval(180, 86, 38, 54, "#9FB2DC"), oval(42, 88, 22, 36, "#FFC2D6"),
    oval(178, 88, 22, 36, "#FFC2D6"), circle(110, 90, 66, "#B4C4E8"), stroke("M110 112 V160 q2 20 26 14", "#A3B5DF", 30), eyes(84, 28)),
  deer = guided.solid(220, 190, stroke("M84 60 L68 8 M76 36 L50 26 M136 60 L152 8 M144 36 L170 26", "#8A5A34", 10),
    oval(42, 76, 28, 15, "#D9914E"), oval(178, 76, 28, 15, "#D9914E"), oval(110, 114, 64, 66, "#E8A560"), oval(110, 148, 34, 26, "#FFEBD0"),
    oval(110, 136, 11, 8, "#43214A"), stroke("M98 156 q12 9 24 0", "#43214A", 4), eyes(106, 28), circle(98, 70, 5, "white"), circle(120, 66, 6, "white")),
}

-- parts.customer{"name", head = "panda", fur =, shirt =, from = -500}: seen from the waist up; "ruchang" begins `from` there.
-- `beside`: how far the figure stands from the node's own place.
function parts.customer(t)
  local body = guided.solid(220, 190, stroke("M52 44 L20 120 M168 44 L200 120", t.fur, 34),
    path("M36 190 V70 Q36 6 110 6 Q184 6 184 70 V190z", t.shirt), circle(110, 84, 6, "white"), circle(110, 118, 6, "white"))
  local tears = picture(170, 60, path("M22 0 q-26 40 0 50 q26 -10 0 -50z M148 0 q-26 40 0 50 q26 -10 0 -50z", "#7FD3FF", edge("white", 3)))
  local steps = { 0, 0, .2, 14, .4, 0, .6, 14, .8, 0, 1, 14, 1.2, 0, 1.4, 14, 1.6, 0 }
  local beside = t.beside or { 0, 0 }
  return piece(t, { off = true, run = guided.clips { ruchang = { x = { 0, t.from or 0, 1.6, 0 }, y = steps }, zoulu = { y = steps },
      shengqi = { x = { 0, 0, .1, 12, .3, -12, .5, 12, .7, -12, .9, 0 } } },
    node { x = beside[1], y = beside[2], node { pic = body, y = -130 },
      node { pic = heads[t.head] or t.head, size = not heads[t.head] and 190 or nil, y = 24 },
      node { "moods", node { "huidazhengque", off = true, pic = "two-hearts", size = 84, x = 88, y = 96, anim = "pop" },
        node { "huidacuowu", off = true, pic = tears, y = -16, anim = "pop" },
        node { "shengqi", off = true, pic = "anger-symbol", size = 76, x = 84, y = 92, anim = "pop" } },
      node { "hand", x = -112, y = -30 } } }, "head fur shirt from beside")
end

-- parts.bubble(w, h, side): its tip points to the left (-1) or to the right (1)
function parts.bubble(w, h, side)
  local x = side < 0 and 2 or w - 2
  return picture(w, h, group(drop(6, 6, .28), rect(0, 0, w, h, 40, "paper"),
    path(("M%g %g l%g 26 l%g 18z"):format(x, h * .36, side * 36, -side * 36), "paper")), { pad = 44 })
end

return parts
