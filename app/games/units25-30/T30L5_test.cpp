/*
 * Plays T30L5 automatically and tests it. The player reads from the nodes' positions whether the
 * mirror fits, then jumps or turns it once. The tests check that the hand hints at turning just
 * while that is needed, and that quick presses are queued and a wrong jump is undone.
 */
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

// Plane and flags stand about 60 above their star, so the star whose raised position is nearest is
// the one beneath.
Vec starUnder(const Child& child, const Node& thing) {
  const auto distance = [&](Node* star) { return squaredLength(star->position + Vec{0, 60} - thing.position); };
  return std::ranges::min(child.node("starParent").children(), {}, distance)->position;
}

// AwaitConfirm sets this alpha to 1 while it waits for an answer and to 0.5 afterwards.
bool isOpen(const Child& child) { return child.node("btn").running() && child.node("btn").alpha == 1; }

}  // namespace

// The mirror is right when it stands square to the line from the plane to the flag.
static bool mirrorFits(const Child& child) {
  // Flags that were reached are hidden, so the first one shown is the next goal.
  const Node& flag = *Child::shown(child.node("flagParent")).front();
  const Vec way = starUnder(child, flag) - starUnder(child, child.node("plane"));
  return std::abs(dot(way, child.node("diagonal").local().y)) < 5;
}

PLAYER(T30L5) {
  child.waitUntil([&] { return isOpen(child); });
  // Enter is pressed by a right player when the mirror fits and by a wrong one when it does not;
  // otherwise the mirror is turned and judged anew on the next call.
  child.steer(mirrorFits(child) == child.rightly() ? Key::Enter : child.byRemote ? Key::Left : Key::Right);
  child.wait(0.3);
}

// While the mirror fits, to jump is the answer, which the hand does not give.
TEST(T30L5, TheHandTurnsTheMirrorOnlyWhileItDoesNotFit) {
  int fitting = 0;
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    SCOPED_TRACE(seed);
    GamePlayer play("T30L5", {.seed = seed, .remind = false, .listens = true});
    Child child(play);
    Copycat copycat(play);
    child.waitUntil([&] { return isOpen(child); });
    const bool fits = mirrorFits(child);
    fitting += fits;
    ASSERT_EQ(copycat.waitForHand(8), !fits);
    if (fits) continue;
    copycat.watchAndDoTheSame();
    play.run(0.5);
    EXPECT_LT(child.node("diagonal").rotation.z, 0);
  }
  // Guards against seeds that never bring the fitting case.
  EXPECT_GT(fitting, 0);
}

TEST(T30L5, ServesQuickPressesInTurnAndSendsAWrongJumpBack) {
  GamePlayer play("T30L5");
  Child child(play);
  child.waitUntil([&] { return isOpen(child); });
  const Vec home = child.node("plane").position;
  // Three turns right and one left leave two right, -90 degrees; four turns of 0.2 seconds end
  // within the second.
  for (const Key key : {Key::Right, Key::Right, Key::Left, Key::Right}) play.press(key);
  play.run(1);
  EXPECT_NEAR(child.node("diagonal").rotation.z, -90, 0.01);
  while (isOpen(child)) child.answer(false);
  ASSERT_TRUE(play.until(3, [&] { return play.game->errorCount == 1; }));
  EXPECT_NE(child.node("plane").position, home);
  const float turned = child.node("diagonal").rotation.z;
  play.run(0.7);
  play.press(Key::Right);  // too early
  EXPECT_EQ(child.node("diagonal").rotation.z, turned);
  child.waitUntil([&] { return isOpen(child); });
  EXPECT_EQ(child.node("plane").position, home);
  EXPECT_TRUE(play.see("image"));
  play.run(0.3);
  EXPECT_NEAR(child.node("diagonal").rotation.z, turned - 45, 0.01);
}

}  // namespace app
