return include "lines" ("怎么玩", { { "castle", "每一层都是一个小游戏，用金币开始挑战。" },
  { "alarm-clock", "在时间用完之前通关，就能登上一层。" }, { "down-arrow", "时间到了可以再试一次，不试会退下一层。" },
  { "glowing-star", "会员可以在“成绩”里重玩通过的楼层。" } },
  include "activity/says" ("TowerRuleLine", "每一层都是一个小游戏。在时间用完之前通关，就能登上一层！"))
