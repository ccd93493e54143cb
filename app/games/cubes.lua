-- cubes{"stack", side = 60}: cubes in three dimensions (common/CubeStack.h)
-- The paint tints it: thin edges, darker than the face, which two cubes side by side share.
local face = picture(96, 96, rect(0, 0, 96, 96, 0, "#B2A8C4") .. rect(3, 3, 90, 90, 4, down("#FFFFFF", "#F1EEFA")))
return function(t)
  return node(piece(t, { run = { CubeStack = { side = t.side } }, node { "face", pic = face, off = true },
    node { "tilted", node { "turned" } } }, "side"))
end
