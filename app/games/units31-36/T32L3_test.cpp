#include "app/games/common/HealthCells.h"
#include "app/games/units31-36/RiverGame_test.h"

namespace app {

PLAYER(T32L3, .stumbles = true) { fightTheWitch(child); }

TEST(T32L3, TheFifthHitLosesAndTheFightBeginsAgain) {
  GamePlayer play("T32L3");
  Child child(play);
  const HealthCells& health = child.node("soldierHealth").get<HealthCells>();
  play.run(4.3);
  std::vector<int> cells = {health.left()};
  while (play.game->errorCount == 0) {
    child.answer(false);
    if (health.left() != cells.back()) cells.push_back(health.left());
  }
  EXPECT_EQ(cells, (std::vector{20, 16, 12, 8, 4, 0}));
  play.run(3.3);
  EXPECT_EQ(health.left(), 20);
}

TEST(T32L3, AHitCostsTheWitchOneCellAndDrivesHerFromHerLane) {
  GamePlayer play("T32L3");
  play.run(4.8);
  play.press(Key::Enter);
  play.run(1.9);
  EXPECT_EQ(play.game->node("enemyHealth").get<HealthCells>().left(), 19);
  EXPECT_NE(riverLane(play.game->node("enemy")), 1);
}

}  // namespace app
