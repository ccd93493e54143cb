return include "gesture" { title = "摇杆 testRound", how = "拖动圆钮", remove = "删除万向事件",
  thing = node { "pad", y = -30, pic = picture(260, 260, circle(130, 130, 128, "sun")), run = { testRound = {} },
    node { "frontObject", pic = picture(130, 130, circle(65, 65, 63, "grape")) } } }
