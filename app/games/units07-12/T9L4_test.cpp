/*
 * Finds the right part by its twin on the plane, which is fully transparent exactly where a part
 * is lacking, and checks that a right part fills the hole by tap and by drag, while a wrong one is
 * counted and returns home.
 */
#include "app/gameshell/Child.h"

namespace app {

// The plane is the first child of the parts' grandparent; the name of the part's last child leads
// to its twin there.
static Node& sameOnPlane(const Node& part) {
  return *part.parent()->parent()->children().front()->child(part.children().back()->name()).parent();
}

PLAYER(T9L4) {
  child.pick([](Node& part) { return sameOnPlane(part).pose.alpha == 0; });
}

TEST(T9L4, TheRightPartFillsTheHoleAndLeavesWithThePlane) {
  for (const bool byDrag : {false, true}) {
    GamePlayer play("T9L4");
    Child child(play);
    const Child::Nodes parts = child.choices();
    const Ref<Node> part =
        *std::ranges::find_if(parts, [](Ref<Node> one) { return sameOnPlane(*one).pose.alpha == 0; });
    const Ref<Node> hole = sameOnPlane(*part);
    if (byDrag) play.drag(*part, *hole);
    else play.tap(*part);
    // A tapped part glides for 1.5 seconds and a dropped one for 0.2, so two seconds cover both.
    play.run(2);
    EXPECT_LT(squaredLength(Child::placeOf(*part) - Child::placeOf(*hole)), 1);
    child.choices();
    for (const Ref<Node>& old : parts) EXPECT_FALSE(old->running());
  }
}

TEST(T9L4, AWrongPartThatIsDraggedOntoThePlaneGoesHomeAgain) {
  GamePlayer play("T9L4");
  Child child(play);
  const Child::Nodes parts = child.choices();
  const Ref<Node> part = *std::ranges::find_if(parts, [](Ref<Node> one) { return sameOnPlane(*one).pose.alpha != 0; });
  const Vec home = part->position;
  play.drag(*part, sameOnPlane(*part));
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_LT(squaredLength(part->position - home), 1);
}

}  // namespace app
