local demo = include "demoPage"
return demo.page { title = "按钮事件 Test", run = { Test = {} }, demo.key { "btn", text = "按我" } }
