#include <algorithm>

#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Counts the things in the stall and looks for the target with that number, or with another one.
static Node& target(GamePlayer& play, bool isRight) {
  const std::string count = std::to_string(play.game->node("panel").children().size());
  for (Node* button : play.game->node("buttons").children())
    if ((button->child("ba/num").get<Text>().text == count) == isRight) return *button;
  throw std::runtime_error("no such target");
}

TEST(T1L2, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    GamePlayer play("T1L2", {.seed = seed});
    play.run(4.2);
    for (int layer = 1; layer <= 3; ++layer) {
      const size_t count = play.game->node("panel").children().size();
      play.tap(target(play, false));
      play.run(2);
      EXPECT_EQ(play.game->errorCount, layer);
      EXPECT_EQ(play.game->node("panel").children().size(), count);  // the same things are asked again
      play.tap(target(play, true));
      play.tap(target(play, true));  // nothing: a choice was made
      play.run(5.2);
      EXPECT_EQ(play.game->currectCount, layer);
    }
    ASSERT_TRUE(play.until(1, [&] { return play.over(); })) << play.screen();
  }
}

TEST(T1L2, IsPlayedWithTheRemote) {
  GamePlayer play("T1L2");
  play.run(4.2);
  play.press(Key::Left);  // the first target has the focus: nothing lies beyond it
  play.run(8);            // the introduction is over
  play.press(Key::Up), play.press(Key::Enter);
  play.run(0.1);
  EXPECT_EQ(std::count(play.sounds.begin(), play.sounds.end(), "primaryintroducet1l2"), 2);  // asked again
  play.press(Key::Down);
  for (int i = 0; i < 3 && Input::focus != target(play, true); ++i) play.press(Key::Right);
  play.press(Key::Enter);
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 1) << play.screen();
}

TEST(T1L2, IsOneStageInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T1L2", {.pkIndex = 2});
    play.run(4.2);
    play.tap(target(play, isRight));
    play.run(isRight ? 5 : 2.5);
    EXPECT_FALSE(play.over());
    play.run(0.2);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
