#include "app/gameshell/Child.h"

namespace app {

PLAYER(T15L3) {
  child.pickAny(
      [&](Node& item) { return Child::picture(item.child("obj_spine")) != Child::picture(child.node("timu")); });
}

TEST(T15L3, SetsTheStageAnewWhenTheTrueOneIsSmashedAndKeepsWhatWasCounted) {
  GamePlayer play("T15L3");
  Child child(play);
  child.byRemote = true;
  child.answer(true);
  EXPECT_EQ(child.choices().size(), 2);
  child.answer(false);
  EXPECT_EQ(child.choices().size(), 3);
  EXPECT_TRUE(play.see("ti1"));
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
