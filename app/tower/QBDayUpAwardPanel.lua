return include "lines" ("登塔奖励", { { coin { size = 68 }.pic, "每次通关都有金币，分数越高金币越多。" },
  { "glowing-star", "超过60分得两颗星，超过90分得三颗星。" }, { "clipboard", "每天登上一层，还能在任务里领奖励。" },
  { "trophy", "登上塔顶，就能得到登顶奖品。" } },
  include "activity/says" ("TowerAwardLine", "每次通关都有金币，登上塔顶还有奖品哦！"))
