local demo = include "demoPage"
return demo.page { title = "多出口迷宫 SoluteMaze",
  run = { TestMakeSoluteMaze = { width = 54, mWidth = 12, mHeight = 8, startPosition = { x = 0, y = 0 },
    endPositions = { { x = 11, y = 7 }, { x = 11, y = 0 }, { x = 0, y = 7 } } } } }
