return include "question" ("QBQuitIndieGamePanel", { friend = "strawberry", mood = "sad", title = "要离开游戏吗？",
  text = "现在离开，这一局就到这里啦！", left = { "btn_confirm", "离开", "home" }, right = { "btn_cancel", "继续玩", "play" } })
