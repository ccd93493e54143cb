return include "gesture" { title = "滑动 testSlide", class = "testSlide", how = "在板上滑动",
  remove = "删除滑动事件" }
