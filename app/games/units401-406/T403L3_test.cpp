/*
 * Both tests call OnInit first, since the game waits for its host, and leave the playing to the
 * crocodile game's helpers.
 */
#include "app/games/units19-24/CrocodileGame_test.h"

namespace app {

PLAYER(T403L3, .battleRound = 0) { pickCrocodile(child); }

TEST(T403L3, AnAttackKeepsItsCrocodile) {
  GamePlayer play("T403L3");
  play.game->OnInit();
  expectAttacksKeepTheirCrocodiles(play);
}

TEST(T403L3, ABiteFellsAllFriendsAndKeepsTheChoiceShut) {
  GamePlayer play("T403L3");
  play.game->OnInit();
  EXPECT_EQ(expectShutAfterABite(play), 3);
}

}  // namespace app
