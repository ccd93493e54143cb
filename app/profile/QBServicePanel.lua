return include "agreement" { run = { QBServicePanel = {} }, title = "请家长先看一看", no = "不同意",
  text = "为了安排课程和生成学习报告，应用会保存孩子的昵称、性别、生日、头像、成绩和使用记录。它们只存放在这台设备和运行服务的设备上。您可以随时查看成绩、修改资料，也可以注销账号（会员到期后）。\n请阅读下面的文件，同意后孩子就可以开始了。",
  documents = { { "ServeBtn", "《服务协议》" }, { "PrivacyBtn1", "《隐私协议》" }, { "ChildPrivacy", "《儿童隐私保护指引》" } } }
