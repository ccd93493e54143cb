#include "app/games/units01-03/RobotGame_test.h"

namespace app {

TEST(T3L2, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 5; ++seed) RobotPlayer("T3L2", {.seed = seed}).playToTheEnd();
}

TEST(T3L2, ShowsAWrongCardForAMoment) {
  RobotPlayer play("T3L2");
  EXPECT_TRUE(play.until(15, [&] { return bool(play.see("subject_1/slot_3/item/face/picture")); }));
  ASSERT_TRUE(play.until(30, [&] { return bool(play.slot(true)); })) << play.screen();
  const Ref<Node> wrong = play.game->node(play.slot(true)->name() == "slot_3" ? "slot_4" : "slot_3");
  const Ref<Node> back = wrong->find("back");
  play.tap(*wrong);
  EXPECT_TRUE(back->active());
  play.run(4);
  EXPECT_FALSE(back->active());
  play.run(2);
  EXPECT_TRUE(back->active());
  EXPECT_TRUE(wrong->has<Button>()->usable());  // may be tried again
}

TEST(T3L2, EndsABattleWithTheFirstAnswer) {
  for (const bool isRight : {true, false}) RobotPlayer("T3L2", {.pkIndex = 1}).playABattle(isRight);
}

}  // namespace app
