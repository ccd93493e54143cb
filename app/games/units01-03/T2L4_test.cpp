#include "app/gameshell/GamePlayer.h"

namespace app {

static const std::vector<std::string> order[] = {{"Button_2", "Button_1", "Button_3"},
                                                 {"Button_2", "Button_3", "Button_4"},
                                                 {"Button_1", "Button_4", "Button_2", "Button_3"}};

static bool asks(GamePlayer& play) {  // a friend, when the cards have popped up
  const bool asked = play.until(18, [&] { return play.see("wenhao") && play.see("Button_4"); });
  play.run(0.6);
  return asked;
}

TEST(T2L4, IsPlayedToItsEnd) {
  GamePlayer play("T2L4");
  int right = 0;
  for (const std::vector<std::string>& cards : order) {
    ASSERT_TRUE(play.until(12, [&] { return play.see("fruit") && !play.see("Button_1"); })) << play.screen();
    ASSERT_TRUE(asks(play)) << play.screen();
    for (const std::string& card : cards) {
      play.run(0.1);
      play.tap(card), play.run(0.1);
      play.tap(card);  // ignored while the fruit flies
      EXPECT_EQ(play.game->currectCount, ++right) << card;
      play.run(1);
    }
  }
  ASSERT_TRUE(play.until(8, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.scores[0].errorCount, 0);
}

TEST(T2L4, AsksTheSameFriendAgainAfterAWrongFruit) {
  GamePlayer play("T2L4");
  ASSERT_TRUE(asks(play));
  play.tap("Button_4"), play.run(0.2);
  EXPECT_TRUE(play.see("Image_1/mascot/sad"));
  play.tap("Button_2"), play.run(3);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 0);  // not heard yet
  play.run(1);
  play.tap("Button_2"), play.run(1.2);
  EXPECT_TRUE(play.see("Image_1/fruit"));
  EXPECT_TRUE(play.see("Image_2/kuang/wenhao"));
}

TEST(T2L4, IsOneRoundInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T2L4", {.pkIndex = 3});
    ASSERT_TRUE(asks(play));
    for (const std::string& card : order[2]) play.tap(isRight ? card : "Button_2"), play.run(1.2);
    ASSERT_TRUE(play.until(8, [&] { return play.over(); }));
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
