-- Leaving the app: the friend waves good-bye.
return quit_panel("QuitAppPanel", { friend = "orange", mood = "smile", arms = "wave",
  title = "今天玩到这里吗？", text = "星星和金币都帮你收好啦！", leave = "再见", way = "door" })
