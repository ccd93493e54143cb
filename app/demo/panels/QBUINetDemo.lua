local demo = include "demoPage"
return demo.page { title = "页面与请求 QBUIContext", run = { QBUINetDemo = {} },
  demo.key { "addPathBtn", text = "加上找得到页面的路径", w = 420 }, node { "uiRoot", w = 1180, h = 440 } }
