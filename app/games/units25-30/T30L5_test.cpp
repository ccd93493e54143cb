#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

Vec starUnder(const Child& child, const Node& thing) {
  const auto distance = [&](Node* star) { return squaredLength(star->position + Vec{0, 60} - thing.position); };
  return std::ranges::min(child.node("starParent").children(), {}, distance)->position;
}

bool isOpen(const Child& child) { return child.node("btn").running() && child.node("btn").alpha == 1; }

}  // namespace

// The mirror is right when it stands square to the line from the plane to the flag.
static bool mirrorFits(const Child& child) {
  const Node& flag = *Child::shown(child.node("flagParent")).front();
  const Vec way = starUnder(child, flag) - starUnder(child, child.node("plane"));
  return std::abs(dot(way, child.node("diagonal").local().y)) < 5;
}

PLAYER(T30L5) {
  child.waitUntil([&] { return isOpen(child); });
  child.steer(mirrorFits(child) == child.rightly() ? Key::Enter : child.byRemote ? Key::Left : Key::Right);
  child.wait(0.3);
}

TEST(T30L5, TheHandTurnsTheMirrorWhichNeverFitsAtFirst) {
  expectHandHelps("T30L5",
                  [](Child& child, const HandMove& move) { return move.pressed == "Right" && !mirrorFits(child); });
}

TEST(T30L5, ServesQuickPressesInTurnAndSendsAWrongJumpBack) {
  GamePlayer play("T30L5");
  Child child(play);
  child.waitUntil([&] { return isOpen(child); });
  const Vec home = child.node("plane").position;
  for (const Key key : {Key::Right, Key::Right, Key::Left, Key::Right}) play.press(key);
  play.run(1);
  EXPECT_NEAR(child.node("diagonal").rotation.z, -90, 0.01);
  while (isOpen(child)) child.answer(false);
  ASSERT_TRUE(play.until(3, [&] { return play.game->errorCount == 1; }));
  EXPECT_NE(child.node("plane").position, home);
  const float turned = child.node("diagonal").rotation.z;
  child.waitUntil([&] { return isOpen(child); });
  EXPECT_EQ(child.node("plane").position, home);
  EXPECT_EQ(child.node("diagonal").rotation.z, turned);
}

}  // namespace app
