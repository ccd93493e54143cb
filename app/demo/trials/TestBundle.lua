local demo = include "demoPage"
return demo.page { title = "排序 testBundle", run = { testBundle = {} }, demo.note("10、20、25、15、18：20 总是排在最后", 0) }
