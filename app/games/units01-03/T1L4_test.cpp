#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

static std::string shown(const Ref<Node>& in) { return in->child("picture").get<Picture>().image; }

static Ref<Node> slot(GamePlayer& play, bool wished) {  // found by looking at the fruits
  for (const Ref<Node> slot : play.game->node("fruits_locations").children())
    if ((shown(slot->child("fruit")) == shown(play.game->node("wish"))) == wished) return slot;
  return {};
}
static void waitForTheFruits(GamePlayer& play) {
  ASSERT_TRUE(play.until(25, [&] { return play.game->node("location_1").get<Button>().usable(); })) << play.screen();
}

TEST(T1L4, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 3; ++seed) {
    GamePlayer play("T1L4", {.seed = seed});
    for (int question = 1; question <= 3; ++question) {
      waitForTheFruits(play);
      EXPECT_EQ(Input::focus, Ref<Node>(play.game->node("location_1"))) << "where the claw waits";
      const Ref<Node> other = slot(play, false);
      play.tap(*other);
      play.run(4.9);
      EXPECT_EQ(play.game->errorCount, question - 1) << "judged before the claw has risen";
      waitForTheFruits(play);
      EXPECT_EQ(play.game->errorCount, question);
      EXPECT_TRUE(other->find("fruit")) << "is back in its place";
      play.tap(*slot(play, true));
      play.run(5.2);
      EXPECT_EQ(play.game->currectCount, question);
    }
    ASSERT_TRUE(play.until(5, [&] { return play.over(); })) << play.screen();
  }
}

TEST(T1L4, GrabsOnlyWhenTheClawHasArrived) {
  GamePlayer play("T1L4");
  waitForTheFruits(play);
  play.run(1);
  play.press(Key::Right);
  play.run(0.2);
  play.press(Key::Enter);
  play.run(0.6);
  EXPECT_FALSE(play.heard("T1L4Claw"));
  play.press(Key::Enter);
  play.run(0.1);
  EXPECT_TRUE(play.heard("T1L4Claw"));
}

TEST(T1L4, EndsABattleWithTheFirstAnswer) {
  GamePlayer play("T1L4", {.pkIndex = 2});
  waitForTheFruits(play);
  play.tap(*slot(play, true));
  ASSERT_TRUE(play.until(9, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

}  // namespace app
