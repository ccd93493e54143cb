/*
 * Lets the shared cloud player dodge through the game, and checks the clouds on the way. Until the
 * first success, black clouds must be exactly those on the radar, with no two at the same height.
 * The last test steers left first and then expects the hand's first key to be "Right".
 */
#include "app/games/units07-12/CloudGame_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T12L4) { dodgeClouds(child); }

TEST(T12L4, BlackensExactlyTheRadarsNumbersAndAtFirstOneAWave) {
  GamePlayer play("T12L4");
  Child child(play);
  while (play.game->currectCount == 0) {
    std::set<float> blackRows;
    for (Node* cloud : child.node("pool").children()) {
      const bool isBlack = cloud->child("blackCloud").running();
      ASSERT_EQ(isBlack, isOnRadar(child, *cloud));
      // The insertion fails when a height is already taken by another black cloud.
      ASSERT_TRUE(!isBlack || blackRows.insert(cloud->position.y).second);
    }
    child.answer(true);
  }
  EXPECT_NEAR(play.game->timerCount, 66, 0.5);  // with the title
  play.run(3.5);
  EXPECT_EQ(child.shown(child.node("numTrans")).size(), 4);
}

TEST(T12L4, TheHandBeginsWithAKeyThatMovesThePlane) {
  GamePlayer play("T12L4", {.listens = true});
  Child child(play);
  child.waitForControl();
  child.steer(Key::Left);
  Copycat copycat(play);
  ASSERT_TRUE(copycat.waitForHand(40));
  std::string first;
  copycat.watch([&](bool isDown) {
    if (isDown && first.empty()) first = Input::hit(copycat.tip())->name();
  });
  EXPECT_EQ(first, "Right");
}

}  // namespace app
