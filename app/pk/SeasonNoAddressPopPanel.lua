return include("popUp").message { title = "奖品寄到哪里？", friend = "orange", mood = "wow", arms = "hold",
  text = "你得奖啦！\n请爸爸妈妈填写收奖地址",
  button { "editorBtn", text = "填写地址", icon = "pen", w = 320, color = "leaf", y = -184 } }
