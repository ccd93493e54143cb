#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

static Node& litGap(Child& child) { return *child.see("light")->parent()->parent(); }
static Node& slotWith(Child& child, bool fitting) {
  for (const Ref<Node>& slot : child.choices())
    if ((Child::picture(slot->child("turned")) == Child::picture(litGap(child).child("a"))) == fitting) return *slot;
  throw std::runtime_error("no such fragment is offered");
}

PLAYER(T15L5) {
  child.choices();
  Node& slot = slotWith(child, child.rightly());
  bring(child, slot, litGap(child));
}

TEST(T15L5, TakesOnlyADragOntoTheLitGapAndAsksItAgainAfterAMiss) {
  GamePlayer play("T15L5");
  Child child(play);
  Node& fitting = slotWith(child, true);
  const Ref<Node> gap = litGap(child);
  play.tap(fitting);
  play.run(0.5);
  play.drag(Child::placeOf(fitting), Child::placeOf(*gap) + Vec{105, 0});
  play.run(0.5);
  EXPECT_FALSE(play.heard("T15L5WupingFei"));
  child.answer(false);
  child.choices();
  EXPECT_EQ(gap, Ref<Node>(litGap(child)));
  for (int gaps = 0; gaps < 5; ++gaps) child.answer(true);
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
