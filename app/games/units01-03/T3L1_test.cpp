#include "app/games/units01-03/RobotGame_test.h"

namespace app {

struct GearPlayer : RobotPlayer {
  using RobotPlayer::RobotPlayer;
  bool fits(const std::string& axle, const std::string& gear) override {  // the first on the first axle, and so on
    const int subject = place("axles", axle);
    Value gears;
    getField(*game, "gears", gears);
    return gears[size_t(5 * subject)].text() == gear;
  }
};

TEST(T3L1, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 5; ++seed) GearPlayer("T3L1", {.seed = seed}).playToTheEnd();
}

TEST(T3L1, IsPlayedWithTheRemote) {
  GearPlayer play("T3L1");
  ASSERT_TRUE(play.until(30, [&] { return bool(play.slot(true)); }));
  play.press(Key::Left);  // the first one has the focus: nothing lies beyond it
  for (int i = 0; i < 3 && Input::focus != play.slot(true); ++i) play.press(Key::Right);
  play.press(Key::Enter), play.press(Key::Enter);
  play.run(8);
  EXPECT_EQ(play.game->currectCount, 1) << play.screen();
}

TEST(T3L1, EndsABattleWithTheFirstAnswer) {
  for (const bool isRight : {true, false}) GearPlayer("T3L1", {.pkIndex = 3}).playABattle(isRight);
}

}  // namespace app
