return include("popUp").message { title = "你住在哪里？", friend = "orange", mood = "wow", arms = "hold",
  text = "请爸爸妈妈填写地址\n就能看到同城排行",
  button { "editorBtn", text = "填写地址", icon = "pen", w = 320, color = "leaf", y = -184 } }
