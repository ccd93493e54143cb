/*
 * Finds the differences by comparing the pictures of spots with the same name in both paintings.
 * The test takes the round with two differences and taps the same one twice in the second
 * painting.
 */
#include "app/gameshell/Child.h"

namespace app {

static Node& twinOf(const Child& child, const Node& spot) {
  return child.shown(child.node("Image_2")).at(0)->child(spot.name());
}
static bool differs(const Child& child, Node& spot) {
  return child.picture(*child.shown(spot).at(0)) != child.picture(*child.shown(twinOf(child, spot)).at(0));
}

PLAYER(T4L5) {
  child.pickAny([&](Node& spot) { return differs(child, spot); });
}

TEST(T4L5, TakesAFindInTheOtherPaintingTooAndOnlyOnce) {
  for (uint64_t seed = 1; seed <= 4; ++seed) {
    GamePlayer play("T4L5", {.pkIndex = 3, .seed = seed});
    Child child(play);
    Child::Nodes spots = child.choices();
    std::erase_if(spots, [&](Ref<Node> spot) { return !differs(child, *spot); });
    ASSERT_EQ(spots.size(), 2);
    for (int taps = 0; taps < 2; ++taps) {
      play.tap(twinOf(child, *spots[0]));
      // Outlasts the 3.6 seconds of judging, so the second tap comes when the game listens again
      // and still must not count.
      play.run(4);
    }
    EXPECT_TRUE(spots[0]->child("found").active() && twinOf(child, *spots[0]).child("found").active());
    EXPECT_TRUE(play.see("1/2"));
    EXPECT_FALSE(play.over());
  }
}

}  // namespace app
