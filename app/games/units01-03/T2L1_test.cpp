#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Does what the question line says.
struct Helper : GamePlayer {
  using GamePlayer::GamePlayer;

  bool asked() {
    return until(14, [&] { return over() || game->node("Button_1").get<Button>().usable(); }) && !over();
  }
  std::string question() { return game->node("question/Text").get<Text>().text; }
  void pick(const std::string& button) { tap(button), run(0.1); }
  void serve() {
    static const char* const fruits[] = {"香蕉", "苹果", "梨", "菠萝", "西瓜", "草莓"};
    const std::string text = question();
    for (int i = 0; i < 6; ++i) {
      const size_t at = text.find(fruits[i]);
      if (at == std::string::npos) continue;
      const bool two = text.substr(at - 6, 3) == "两";  // "两个苹果"
      for (int n = 0; n <= two; ++n) pick("Button_" + std::to_string(i + 1));
    }
  }
};

TEST(T2L1, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    Helper play("T2L1", {.seed = seed});
    while (play.asked()) play.serve();
    ASSERT_TRUE(play.over()) << play.screen();
    EXPECT_EQ(play.scores[0].errorCount, 0);
    EXPECT_EQ(play.game->currectCount, 3);
  }
}

TEST(T2L1, AsksAgainInTheSameRoundWhenThePlatesAreFullOfOtherFruit) {
  Helper play("T2L1");
  ASSERT_TRUE(play.asked());
  play.serve();
  ASSERT_TRUE(play.asked());
  for (int apple = 1; apple <= 4; ++apple) {
    EXPECT_EQ(play.game->errorCount, 0);  // decided by the last plate
    play.pick("Button_2");
  }
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_FALSE(play.tap("Button_2"));
  ASSERT_TRUE(play.asked());
  EXPECT_FALSE(play.see("Image_5"));  // still a round of four
  EXPECT_FALSE(play.see("Image_1/fruit"));
  while (play.asked()) play.serve();
  EXPECT_EQ(play.scores[0].errorCount, 1);
}

TEST(T2L1, IsOneQuestionInABattle) {
  for (const bool isRight : {true, false}) {
    Helper play("T2L1", {.pkIndex = 3});
    ASSERT_TRUE(play.asked());
    if (isRight) play.serve();
    else
      for (int i = 0; i < 6; ++i) play.pick("Button_3");
    ASSERT_TRUE(play.until(8, [&] { return play.over(); }));
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
