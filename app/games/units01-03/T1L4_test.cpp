#include "app/gameshell/Child.h"

namespace app {

PLAYER(T1L4) {
  child.pick([&](Node& slot) { return child.picture(slot) == child.picture(child.node("wish")); });
}

TEST(T1L4, JudgesWhenTheClawHasRisenAndPutsAWrongFruitBack) {
  GamePlayer play("T1L4");
  Child child(play);
  child.answer(false);
  play.run(4.9);
  EXPECT_EQ(play.game->errorCount, 0);
  for (const Ref<Node>& slot : child.choices()) EXPECT_TRUE(slot->find("fruit"));
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T1L4, GrabsOnlyWhenTheClawHasArrived) {
  GamePlayer play("T1L4");
  Child(play).choices();
  play.press(Key::Right);
  play.run(0.2);
  play.press(Key::Enter);
  play.run(0.6);
  EXPECT_FALSE(play.heard("T1L4Claw"));
  play.press(Key::Enter);
  play.run(0.1);
  EXPECT_TRUE(play.heard("T1L4Claw"));
}

}  // namespace app
