/*
 * Plays the ring search as a child would. The player rings the thing with the same index as the
 * first shown icon not yet found; for a wrong answer it takes the last thing, which must therefore
 * have no icon. The tests check what taps, drags and keys add to the counts.
 */
#include "app/games/common/SearchRing_test.h"

namespace app {

PLAYER(T21L4) {
  child.waitUntil([&] { return bool(child.see("circle")); });
  child.wait(0.6);
  Node& ring = child.node("circle");
  const Node& things = *child.see("things");  // in the order of the icons, then those that nobody seeks
  if (!child.rightly()) return ringPlace(child, ring, things.children().back()->position);
  for (const Node* column : child.node("sbjAswList").children()) {
    for (const Ref<Node>& icon : Child::shown(*column)) {
      if (icon->child("found").active()) continue;
      return ringPlace(child, ring, things.nth(icon->index()).position);
    }
  }
}

TEST(T21L4, ATapOnTheRingOrOnTheSkyIsNoMissButOneOnAnotherThingIs) {
  GamePlayer play("T21L4");
  play.run(8);
  const Vec middle = Child::placeOf(play.game->node("circle")), sky = middle + Vec{-390, 90};
  const Vec cow = Child::placeOf(play.see("things")->nth(3));
  // The misses are running totals of one game. The second tap on the cow lands on the ring, which
  // stands there by now; the last case is a drag, so it misses even in the sky.
  const struct {
    Vec from, to;
    int misses;
  } cases[] = {{middle, middle, 0}, {sky, sky, 0}, {cow, cow, 1}, {cow, cow, 1}, {cow, sky, 2}};
  for (const auto& [from, to, misses] : cases) {
    play.drag(from, to, 0.2);
    play.run(2);
    EXPECT_EQ(play.game->errorCount, misses);
  }
}

TEST(T21L4, KeysStepThenGlideWithinThePictureAndAFindCountsOnce) {
  GamePlayer play("T21L4");
  Child child(play);
  child.byRemote = true;
  const Node& ring = child.node("circle");
  play.run(6.5);
  child.hold(Key::Right, 0.4);
  EXPECT_NEAR(ring.position.x, 30, 1);
  child.hold(Key::Right, 3);
  EXPECT_EQ(ring.position.x, 416);
  child.answer(true);
  for (int again = 0; again < 3; ++again) play.press(Key::Enter);
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
}

}  // namespace app
