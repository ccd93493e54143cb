#include "app/games/units01-03/PairGame_test.h"

namespace app {

struct Animals : PairPlayer {
  explicit Animals(GameHow how = {}) : PairPlayer("T1L5", "谁更大？选一选！", {2, 2, 1}, how) {}
};

TEST(T1L5, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 4; ++seed) Animals({.seed = seed}).playToTheEnd();
}

TEST(T1L5, IsAnsweredWithTheRemote) {
  Animals play;
  const bool isSecond = play.option(1, true)->name() == "option_2";
  play.press(Key::Right);
  play.press(Key::Right);  // there is no third
  if (!isSecond) play.press(Key::Left);
  play.press(Key::Enter);
  play.run(0.1);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T1L5, EndsABattleWithTheFirstAnswer) {
  Animals play({.pkIndex = 3});
  play.tap(*play.option(1, false));
  ASSERT_TRUE(play.until(5, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app
