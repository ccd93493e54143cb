return include "prizeWall" { run = { AchievementPanel = { view = ref "AchievementScroll" } },
  scroll = "AchievementScroll", across = true }
