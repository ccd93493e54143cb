/*
 * Plays the lesson by geometry: the player reflects the empty slot across the line of light, finds
 * the battery lying there and takes the one with the same picture. The test checks the disc's
 * first turn and the count of right answers, 2 + 3 + 4 = 9.
 */
#include "app/games/units25-30/FittingGame_test.h"

namespace app {

PLAYER(T25L4) {
  bringFitting(child, "guangbiao", [&](Node& battery, Node& holder) {
    const Frame line = child.node("zhixian").frame();
    // In the line's own frame mirroring is a change of sign in y; `out` brings the point back into
    // the world.
    const Vec mirrored = line.out(line.in(holder.worldPosition()) * Vec{1, -1, 1});
    for (Node* slot : child.node("dianchi").children()) {
      const Ref<Node> there = slot->find("battery");
      if (there && there->running() && squaredLength(there->worldPosition() - mirrored) < 0.1f)
        return Child::picture(*there) == Child::picture(battery);
    }
    ADD_FAILURE() << "no battery mirrors the empty slot";
    return false;
  });
}

TEST(T25L4, TurnsTheDiscBetweenBatteriesAndCountsNine) {
  GamePlayer play("T25L4");
  Child child(play);
  child.answer(true);
  child.choices();
  EXPECT_NEAR(play.game->node("dianchi").rotation.z, -157.6 + 270, 0.1);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 9);
}

}  // namespace app
