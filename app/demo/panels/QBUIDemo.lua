local demo = include "demoPage"
return demo.page { title = "页面栈 QBUIMgr", run = { QBUIDemo = {} }, node { "uiRoot", w = 1180, h = 440 } }
