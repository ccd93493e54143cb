local demo = include "demoPage"
local line = edge("ink", 2)
local cube = picture(100, 100, path("M1 29 H71 V99 H1z", "sky", line) .. path("M1 29 L29 1 H99 L71 29z", light("sky", .5), line)
  .. path("M71 29 L99 1 V71 L71 99z", deep("sky", .3), line))
return demo.page { title = "立体迷宫 VornTD.Maze",
  run = { TestMakeTDMaze = { width = 70, mWidth = 8, mHeight = 4, mLength = 3, Material = cube,
    startPosition = { x = 0, y = 0, z = 0 }, endPositions = { { x = 7, y = 3, z = 2 }, { x = 7, y = 0, z = 0 } } } },
  node { "cubes", x = -420, y = -134 }, demo.key { "digBtn", text = "再挖（A）", x = 430, button = "Dig" } }
