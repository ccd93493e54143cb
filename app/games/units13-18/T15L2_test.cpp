#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

static std::string lookOf(const Node& spot) { return Child::picture(*Child::shown(spot).at(0)); }

// A spot that is not yet ringed, in the left painting and in the right one.
static std::pair<Ref<Node>, Ref<Node>> findSpot(Child& child, bool differs, int nth = 0) {
  const std::string pair = child.see("ti1") ? "ti1" : child.see("ti2") ? "ti2" : "ti3";
  for (const char* number : {"1", "2", "3", "4", "5"}) {
    Node &left = child.node(pair + "_cankao_" + number), &right = child.node(pair + "_button_" + number);
    if (!right.child("found").active() && (lookOf(left) != lookOf(right)) == differs && nth-- == 0)
      return {left, right};
  }
  throw std::runtime_error("the paintings have no such spot");
}

PLAYER(T15L2) {
  child.waitForControl();
  const auto [left, right] = findSpot(child, child.rightly());
  if (child.byRemote) {
    const auto toGo = [&, goal = right] { return Child::placeOf(*goal) - Child::placeOf(child.node("guangbiao")); };
    while (std::abs(toGo().x) > 16) child.steer(toGo().x > 0 ? Key::Right : Key::Left);
    while (std::abs(toGo().y) > 16) child.steer(toGo().y > 0 ? Key::Up : Key::Down);
    child.steer(Key::Enter);
  } else {
    child.beforeInput();
    child.player.tap(child.see("1/3") ? *left : *right);
  }
  child.wait(0.2);
}

TEST(T15L2, GlidesWithinThePaintingAndHitsOnlyWithEnoughOverlap) {
  GamePlayer play("T15L2");
  Child child(play);
  child.byRemote = true;
  child.waitForControl();
  const Vec& lens = child.node("guangbiao").position;
  child.hold(Key::Up, 0.45);
  EXPECT_NEAR(lens.y, 30.24, 0.01);
  child.hold(Key::Left, 2);
  EXPECT_EQ(lens.x, 25);
  const Ref<Node> spot = findSpot(child, true).second;
  for (const auto& [beside, tally] : {std::pair(78.f, "0/3"), {68.f, "1/3"}}) {
    child.waitForControl();
    play.run(1);
    play.tapAt(spot->frame().out({beside, 0}) * World::unit);
    play.run(0.2);
    EXPECT_TRUE(play.see(tally));
  }
  EXPECT_EQ(play.game->errorCount, 1);
  child.waitForControl();
  play.run(1.5);
  play.tap(*spot);  // it has been found already
  play.run(0.2);
  EXPECT_EQ(play.game->errorCount, 2);
}

TEST(T15L2, WhoTapsTheSamePlaceAgainWhileItIsJudgedHasErredOnce) {
  GamePlayer play("T15L2");
  Child child(play);
  child.waitForControl();
  const Ref<Node> same = findSpot(child, false).second;
  for (int tap = 0; tap < 2; ++tap) {
    play.tap(*same);
    play.run(1);
  }
  play.run(3);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T15L2, EachTapOnAPaintingThatStillFliesInMeansItsSpot) {
  GamePlayer play("T15L2");
  Child child(play);
  ASSERT_TRUE(play.until(12, [&] { return bool(child.see("ti1_button_1")); }));
  play.run(0.6);
  for (const int nth : {0, 1}) {
    play.tap(*findSpot(child, true, nth).second);
    play.run(0.5);
  }
  play.run(4);
  EXPECT_TRUE(play.see("2/3"));
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
