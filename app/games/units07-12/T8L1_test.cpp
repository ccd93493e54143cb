#include "app/gameshell/GamePlayer.h"

namespace app {

static const char* const odd[] = {"stage1/choices/choice4", "stage2/choices/choice4", "stage3/choices/choice4"};

TEST(T8L1, IsPlayedToItsEnd) {
  GamePlayer play("T8L1");
  play.run(4);
  for (const char* choice : odd) {
    play.run(2.1);
    play.tap(std::string(choice).replace(21, 1, "2"));
    play.run(1.5);
    play.tap(choice);
    play.tap(choice);  // nothing: a choice was made
    play.run(3.1);
  }
  ASSERT_TRUE(play.until(2, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.game->currectCount, 3);
  EXPECT_EQ(play.game->errorCount, 3);
}

TEST(T8L1, IsOneStageInABattle) {
  GamePlayer play("T8L1", {.pkIndex = 3});
  play.run(6.1);
  const Ref<Node> wanted = play.see(odd[2]);
  ASSERT_TRUE(wanted) << play.screen();
  for (int i = 0; i < 3 && Input::focus != wanted; ++i) play.press(Key::Right);
  play.press(Key::Enter);
  play.run(2.9);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

}  // namespace app
