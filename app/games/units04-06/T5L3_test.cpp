/*
 * Chooses the garment by the season named in the question, and follows a wrong one to the child
 * and back.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T5L3) {
  child.pick([&](Node& garment) {
    return bool(garment.find(child.reads("夏天") ? "t-shirt" : child.reads("冬天") ? "jacket" : "sweater"));
  });
}

TEST(T5L3, TheWrongGarmentIsTriedOnAndHungUpAgain) {
  GamePlayer play("T5L3");
  Child child(play);
  child.answer(false);
  play.run(0.8);
  EXPECT_TRUE(play.see("hot"));
  EXPECT_EQ(child.shown(child.node("worn")).size(), 1);
  // Now 1.7 seconds in: 0.4 of flight, 0.8 worn and 0.3 back are over.
  play.run(0.9);
  EXPECT_TRUE(child.node("worn").children().empty());
  EXPECT_TRUE(play.see("pic_1/picture"));
  EXPECT_FALSE(play.see("dui"));
  EXPECT_EQ(child.open().size(), 2);
}

}  // namespace app
