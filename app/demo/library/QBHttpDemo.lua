local demo = include "demoPage"
return demo.page { title = "请求队列 QBHttpMgr", run = { QBHttpDemo = {} },
  node { pic = "gear", size = 150, y = 80, anim = "spin" }, demo.note("时间停住时齿轮不转，回复照样会来"),
  row { y = -130, demo.key { "oneBtn", text = "请求一次" }, demo.key { "moreBtn", text = "请求一百次" },
    demo.key { "cancelBtn", text = "全部取消" }, demo.key { "stopBtn", text = "时间停 / 走" } } }
