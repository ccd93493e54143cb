return include "question" ("QBQuitIndieGamePanel", { friend = "strawberry", mood = "sad", title = "要离开游戏吗？",
  text = "下次再来一起玩吧！", left = { "btn_confirm", "离开", "home" }, right = { "btn_cancel", "继续玩", "play" } })
