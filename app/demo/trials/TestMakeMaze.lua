local demo = include "demoPage"
return demo.page { title = "迷宫 Vorn.Maze", run = { TestMakeMaze = { width = 54, mWidth = 8, mHeight = 8, endX = 7, endY = 7 } },
  column { x = 430, demo.key { "searchBtn", text = "找路", button = "Search" }, demo.key { "makeBtn", text = "只挖迷宫", button = "Make" } } }
