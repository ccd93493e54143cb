return include "gesture" { title = "滑动方向 testSlide2", class = "testSlide2", how = "朝一个方向划一下" }
