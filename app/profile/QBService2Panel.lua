return include "agreement" { run = { QBService2Panel = {} }, title = "还需要您的同意", no = "退出应用",
  text = "没有您的同意，应用不能为孩子保存学习记录，也就无法开始课程。\n您可以再看一看下面的文件，或者退出应用。",
  documents = { { "ServeBtn", "《服务协议》" }, { "PrivacyBtn1", "《隐私协议》" } } }
