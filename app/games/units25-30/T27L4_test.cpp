/*
 * Orders the ships' numbers by its player, and checks what a lost ship costs and how the replay
 * begins.
 */
#include "app/games/units25-30/NumberedShipGame_test.h"

namespace app {

PLAYER(T27L4) { orderShipNumbers(child); }

TEST(T27L4, ADestroyedShipCountsTwiceAndNobodyFiresIntoTheReplay) {
  GamePlayer play("T27L4");
  Child child(play);
  child.answer(true);
  child.waitUntil([&] { return play.game->errorCount > 0; });
  EXPECT_EQ(play.game->errorCount, 2);
  child.wait(4.5);
  // Ends at whichever comes first, an open choice or a laser; it has to be the choice.
  child.waitUntil([&] { return !child.open().empty() || !play.game->node("lasers").children().empty(); });
  EXPECT_FALSE(child.open().empty());
}

}  // namespace app
