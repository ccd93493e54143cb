-- The list of all demonstrations: ./run --panel Demos
local demo = include "demoPage"
local all = {
  { "QBHttpDemo", "请求队列" }, { "QBImageDemo", "网络图片" }, { "QBPrefabDemo", "模板加载" },
  { "QBSaveDemo", "图片存盘" }, { "QBAssetBundleDemo", "包里的图片" }, { "QBCacheDemo", "图片缓存" },
  { "QBSoundDemo", "声音" }, { "QBTaskDemo", "任务" }, { "QBLuaDemo", "脚本启动" }, { "GameTest", "脚本调试" },
  { "LuaTest", "时间戳" }, { "DictionaryTest", "字典" }, { "QBUIDemo", "页面栈" }, { "QBUINetDemo", "页面与请求" },
  { "QBScrollViewDemoH", "横向列表" }, { "QBScrollViewDemoV", "纵向列表" }, { "QBScrollViewDemoGridH", "横向网格" },
  { "QBScrollViewDemoGridV", "纵向网格" }, { "QBScrollViewDemoPageH", "横向翻页" },
  { "QBScrollViewDemoPageV", "纵向翻页" }, { "QBScrollViewDemoCycleH", "横向循环" },
  { "QBScrollViewDemoCycleV", "纵向循环" }, { "QBScrollViewDemoPageCycleH", "横向循环翻页" },
  { "QBScrollViewDemoPageCycleV", "纵向循环翻页" }, { "CSInfiniteScrolling", "背包" }, { "TestClick", "点击" },
  { "TestCrossArea", "方向盘" }, { "TestDrag", "拖拽" }, { "TestLongPress", "长按" }, { "TestSlide", "滑动" },
  { "TestSlide2", "滑动方向" }, { "TestRound", "摇杆" }, { "TestMakeMaze", "迷宫" },
  { "TestMakeSoluteMaze", "多出口迷宫" }, { "TestMakeTDMaze", "立体迷宫" }, { "TestButton", "按钮事件" },
  { "Test2048", "平台回复" }, { "TestMoveAnim", "缓动" }, { "ScrollViewTest", "曲线" }, { "JvkTest001", "定时器" },
  { "JvkTeset002", "自动滚动" },
  { "TestBundle", "排序" }, { "TestBlinds", "百叶窗" }, { "TestPulse", "逐帧缩放" },
  { "ParseLevelConfig", "表格转代码" },
}
return demo.page { title = "示例", run = { Demos = {} },
  scroll { "list", w = 1200, h = 450, node { w = 1200, h = math.ceil(#all / 5) * 104 + 24,
    grid { "entries", columns = 5, gap = 16, each(all, function(one) return demo.key { one[1], text = one[2] } end) } } } }
