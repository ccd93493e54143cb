/*
 * Finds the blank under the ring by position and works out from the rest of the row which picture
 * belongs there. The test offers right options too early or in vain.
 */
#include "app/games/units04-06/Pattern_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T5L2) {
  child.pick([&](Node& card) {
    const Node& things = card.parent()->parent()->nth(1);
    const Vec ring = child.placeOf(child.node("guangquan_spine"));
    std::vector<std::string> row;
    size_t asked = 0;
    for (const Node* place : things.children()) {
      if (squaredLength(child.placeOf(*place) - ring) < 1) asked = row.size();
      row.push_back(child.picture(*place));
    }
    return child.picture(card) == patternAt(row, asked);
  });
}

TEST(T5L2, RefusesAnOptionUntilTheRingIsOnItsBlank) {
  GamePlayer play("T5L2");
  Child child(play);
  // Button_4 comes too early and Button_1 fits nowhere, which makes two errors. Button_3, Button_2
  // and the second Button_4 fill the three blanks.
  for (const char* option : {"Button_4", "Button_3", "Button_1", "Button_2", "Button_4"}) {
    child.choices();
    child.press(child.node("tian1").child(option));
  }
  play.run(1.5);
  EXPECT_EQ(play.game->errorCount, 2);
  EXPECT_EQ(play.game->currectCount, 3);
  EXPECT_TRUE(child.open().empty());
}

}  // namespace app
