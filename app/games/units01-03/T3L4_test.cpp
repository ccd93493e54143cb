#include "app/games/units01-03/RobotGame_test.h"

namespace app {

TEST(T3L4, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 5; ++seed) RobotPlayer("T3L4", {.seed = seed}).playToTheEnd();
}

TEST(T3L4, EndsABattleWithTheFirstAnswer) {
  for (const bool isRight : {true, false}) RobotPlayer("T3L4", {.pkIndex = 3}).playABattle(isRight);
}

}  // namespace app
