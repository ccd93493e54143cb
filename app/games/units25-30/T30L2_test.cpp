/*
 * Plays the saucer level by touch or by remote and tests the search across the wide sky. The
 * player reads the sum from the screen, looks for a saucer to match and makes one move a call: a
 * drag, a step of the sight or a shot. When the saucer is not yet in reach it simply returns, and
 * a later call goes on from there.
 */
#include <sstream>

#include "app/gameshell/Child.h"

namespace app {
namespace {

int readSum(const Child& child) {
  std::istringstream line(Child::text(child.node("numbers")));
  int sum = 0;
  std::string sign;
  // Reads pairs of a number and a sign: "4 + 7 =" gives 4 and 7, then the next read fails and ends
  // the loop with 11.
  for (int number = 0; line >> number >> sign;) sum += number;
  return sum;
}

void tapSaucer(Child& child, const Node& saucer) {
  const Vec before = saucer.position;
  // Half a second shows whether the saucer is moving. Only one at rest is tapped.
  child.wait(0.5);
  const float x = saucer.position.x + child.node("bg").position.x;
  if (std::abs(x) > 560) {
    child.beforeInput();
    return child.player.drag({x > 0 ? 200.f : -300.f, -200}, {x > 0 ? -300.f : 200.f, -200});
  }
  if (saucer.position != before) return;  // it would be gone when the shot gets there
  child.beforeInput();
  child.player.tapAt(Child::placeOf(saucer));
  child.wait(1.4);
}

void aimAt(Child& child, const Node& saucer) {
  const float aside = saucer.position.x - child.node("sight").position.x;
  if (std::abs(aside) > 5) return child.steer(aside > 0 ? Key::Right : Key::Left);
  child.wait(0.4);
  child.steer(Key::Enter);
  child.wait(1.4);
}

}  // namespace

PLAYER(T30L2, .stumbles = true) {
  // The question mark gives way to the sum after a hit, so there is nothing to answer until the
  // next question.
  if (!child.see("answer") || Child::text(child.node("answer")) != "?") return;
  for (Node* saucer : child.node("enemyParent").children()) {
    // A saucer that is blowing up is still a child here, but its number is hidden.
    if (!saucer->child("number").running()) continue;
    if ((Child::text(*saucer) == std::to_string(readSum(child))) != child.rightly()) continue;
    return child.byRemote ? aimAt(child, *saucer) : tapSaucer(child, *saucer);
  }
  ADD_FAILURE() << "no saucer shows the sum";
}

TEST(T30L2, TellsToLookForAnAnswerBeyondTheEdgeAndASlowFingerHitsIt) {
  constexpr float edge = 560;
  int beyond = 0;
  for (uint64_t seed = 1; seed <= 12; ++seed) {
    SCOPED_TRACE(seed);
    GamePlayer play("T30L2", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    child.waitForControl();
    const std::string sum = std::to_string(readSum(child));
    const auto showsSum = [&](const Node* saucer) { return Child::text(*saucer) == sum; };
    const Node& saucer = **std::ranges::find_if(child.node("enemyParent").children(), showsSum);
    if (std::abs(Child::placeOf(saucer).x) > edge) {
      ++beyond;
      EXPECT_TRUE(play.until(5, [&] { return play.heard("划一划，找一找！"); }));
    }
    while (std::abs(Child::placeOf(saucer).x) > edge) play.drag({200, -200}, {-300, -200});
    for (int shots = 0; shots < 3 && Child::text(child.node("answer")) == "?"; ++shots) {  // it may fly out of the way
      // The finger rests for 0.4 seconds without moving, which must still count as a tap and not
      // as a drag.
      Input::finger(1, true, Child::placeOf(saucer));
      play.run(0.4);
      Input::finger(1, false, Child::placeOf(saucer));
      play.run(1);
    }
    EXPECT_EQ(Child::text(child.node("answer")), sum);
  }
  // Makes sure that at least one seed put the answer out of sight, or the reminder would have gone
  // untested.
  EXPECT_GT(beyond, 0);
}

TEST(T30L2, DragsTheSkyWithoutFiringAndIsShotAtWhenItWaits) {
  GamePlayer play("T30L2");
  play.run(4.6);
  ASSERT_TRUE(play.tap("rightArrow"));
  play.run(0.4);
  EXPECT_EQ(play.game->node("bg").position.x, -640);
  for (int drags = 0; drags < 3; ++drags) play.drag({400, 0}, {-400, 0});
  EXPECT_EQ(play.game->node("bg").position.x, -1280);
  EXPECT_FALSE(play.see("rightArrow"));
  EXPECT_FALSE(play.heard("T30L2LaserSphere"));
  // Three missiles, one every 10 seconds, use up the health soon after 30 seconds, and none of
  // them counts as an error.
  ASSERT_TRUE(play.until(31, [&] { return bool(play.see("再试一次！")); }));
  EXPECT_GT(play.game->timerCount, 30);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T30L2, WhoHasLostTheRoundSeesTheAnswerSwell) {
  GamePlayer play("T30L2", {.remind = false});
  Child child(play);
  const std::string hint = "SoundTips";
  EXPECT_TRUE(play.until(60, [&] { return play.heard("T30L2FailLevel"); }));
  EXPECT_FALSE(play.heard(hint));
  for (int look = 0; look < 4 && !play.heard(hint); ++look) {
    // Longer than the 2 seconds in sight that the hint needs after a loss. If the answer is not in
    // view, the drag moves on to the next stretch of sky.
    play.run(3);
    play.drag({200, -200}, {-300, -200});
  }
  EXPECT_TRUE(play.heard(hint));
}

}  // namespace app
