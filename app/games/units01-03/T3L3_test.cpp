#include "app/games/units01-03/RobotGame_test.h"

namespace app {

struct KindPlayer : RobotPlayer {
  using RobotPlayer::RobotPlayer;
  bool fits(const std::string& wanted, const std::string& item) override {
    return place("looks", item) / 2 == place("kinds", wanted);
  }
};

TEST(T3L3, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 5; ++seed) KindPlayer("T3L3", {.seed = seed}).playToTheEnd();
}

TEST(T3L3, EndsABattleWithTheFirstAnswer) {
  for (const bool isRight : {true, false}) KindPlayer("T3L3", {.pkIndex = 3}).playABattle(isRight);
}

}  // namespace app
