#include "app/games/units19-24/DoorCodeGame_test.h"

namespace app {

PLAYER(T22L5) { repeatDoorCode(child); }

TEST(T22L5, ALateCodeIsAWrongOne) {
  GamePlayer play("T22L5");
  Child(play).choices();
  play.run(24);
  EXPECT_EQ(play.game->errorCount, 0);
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
