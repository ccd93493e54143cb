#include "app/gameshell/GamePlayer.h"

namespace app {

static Ref<Node> place(GamePlayer& play, bool ofTheBird) {  // found by following the cage
  for (int i = 1; i <= 3; ++i) {
    const Ref<Node> cage = play.game->node("Location_" + std::to_string(i)).find("Cage");
    if (bool(cage->find("bird")) == ofTheBird) return cage;
  }
  return {};
}
static void waitForTheCages(GamePlayer& play) {
  ASSERT_TRUE(play.until(25, [&] { return place(play, true)->has<Button>()->usable(); })) << play.screen();
}

TEST(T1L3, IsPlayedToItsEnd) {
  GamePlayer play("T1L3", {.seed = 3});
  for (int question = 1; question <= 3; ++question) {
    waitForTheCages(play);
    EXPECT_EQ(Input::focus, play.game->node("Location_2").find("Cage"));  // wherever the bird is
    play.tap(*place(play, false));
    play.run(1);
    EXPECT_EQ(play.game->errorCount, question);
    waitForTheCages(play);  // after new exchanges
    play.tap(*place(play, true));
    play.run(1);
    EXPECT_EQ(play.game->currectCount, question);
  }
  ASSERT_TRUE(play.until(3, [&] { return play.over(); })) << play.screen();
}

TEST(T1L3, StandsStillDuringAPause) {
  GamePlayer play("T1L3");
  play.run(13);
  play.game->SetPause(true);
  const Vec where = place(play, true)->worldPosition();
  play.run(3);
  EXPECT_EQ(place(play, true)->worldPosition(), where);
  play.game->SetPause(false);
}

TEST(T1L3, EndsABattleWithTheFirstAnswer) {
  GamePlayer play("T1L3", {.pkIndex = 1});
  waitForTheCages(play);
  play.press(Key::Enter);  // the middle cage
  ASSERT_TRUE(play.until(4, [&] { return play.over(); })) << play.screen();
}

}  // namespace app
