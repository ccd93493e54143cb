/*
 * Plays T6L1 with a scripted child that knows the cards by their words, and checks how right,
 * repeated and wrong taps are counted.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T6L1) {
  static const std::set<std::string> ofTheBrigade = {"灭火器", "消防帽", "路障", "手套",
                                                     "水管",   "警铃",   "喇叭", "斧头"};
  child.pickAny([&](Node& card) { return ofTheBrigade.contains(child.text(card)); });
}

TEST(T6L1, CountsARightThingOnceAndAWrongOneEachTime) {
  GamePlayer play("T6L1");
  Child child(play);
  child.choices();
  // A packed card is no longer interactable, so the second Button_3 adds nothing; the last
  // Button_4 comes after the third find has ended the question.
  for (const char* card : {"Button_3", "Button_3", "Button_4", "Button_4", "Button_1", "Button_2", "Button_4"}) {
    play.tap(child.node("bench/round1").child(card));
    play.run(1.4);
  }
  EXPECT_EQ(play.game->currectCount, 3);
  EXPECT_EQ(play.game->errorCount, 2);
  EXPECT_EQ(child.node("load").children().size(), 3);
}

}  // namespace app
