-- cubes{"stack", side = 60}: cubes in three dimensions (common/CubeStack.h)
local face = picture(80, 80, rect(0, 0, 80, 80, 0, "#6B5A9E") .. rect(3, 3, 74, 74, 6, "#FFFFFF"))
return function(t)
  return node(piece(t, { run = { CubeStack = { side = t.side } }, node { "face", pic = face, off = true },
    node { "tilted", node { "turned" } } }, "side"))
end
