#include "app/games/units01-03/PairGame_test.h"

namespace app {

struct Scales : PairPlayer {
  explicit Scales(GameHow how = {}) : PairPlayer("T2L3", "看看天平，哪个更重？", {2, 1, 1}, how) {}
  float height(int question, int pan) {
    return game->node("subject_" + std::to_string(question) + "/balance/pan_" + std::to_string(pan)).position.y;
  }
};

TEST(T2L3, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 4; ++seed) Scales({.seed = seed}).playToTheEnd();
}

TEST(T2L3, TheBalanceTellsTheAnswer) {
  Scales play;
  for (int question = 1; question <= 3; ++question) {
    const Ref<Node> right = play.option(question, true);
    const int heavier = play.greaterOnes[size_t(question - 1)];
    EXPECT_LT(play.height(question, heavier), play.height(question, 3 - heavier) - 50);
    play.tap(*right);
    play.run(0.5);
  }
}

TEST(T2L3, ShowsTheAnswerEveryEightSeconds) {
  Scales play;
  play.option(1, true);
  play.run(7.9);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(8.2);
  EXPECT_EQ(std::count(play.sounds.begin(), play.sounds.end(), "soundtips"), 2);
}

TEST(T2L3, EndsABattleWithTheFirstAnswer) {
  Scales play({.pkIndex = 1});
  play.tap(*play.option(1, true));
  ASSERT_TRUE(play.until(5, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

}  // namespace app
