/*
 * Plays T6L3 with a scripted child that reads the call off the screen and steers one press at a
 * time, then checks early presses, the choice of the caller's window and the limits of steering.
 */
#include "app/gameshell/Child.h"
#include "app/gameshell/LessonGame.h"

namespace app {

static Node& windowCalledFrom(const Child& child) {
  // Floor 5 is row 0 and left is column 1, so 4楼 and 中间 give window_5.
  const int row = child.reads("5楼") ? 0 : child.reads("4楼") ? 1 : 2;
  const int column = child.reads("左边") ? 1 : child.reads("中间") ? 2 : 3;
  return child.node("window_" + std::to_string(3 * row + column));
}

PLAYER(T6L3) {
  constexpr float near = 20;
  child.waitForControl();
  const Vec way = child.placeOf(windowCalledFrom(child)) - child.placeOf(child.node("ladder"));
  const bool isAcross = std::abs(way.x) > near, isThere = !isAcross && std::abs(way.y) < near;
  // A child meant to fail fires while it is not at the window; if it stands there, it falls
  // through to the last branch and steers down, away from it.
  if (isThere == child.rightly()) child.steer(Key::Enter);
  else if (isAcross) child.steer(way.x < 0 ? Key::Left : Key::Right);
  else child.steer(way.y > near ? Key::Up : Key::Down);
  // Outlasts the one second of a drive, so the next look finds the car at rest.
  child.wait(1.1);
}

TEST(T6L3, WhoSteersWhileTheCallStillSoundsSetsOutAsSoonAsItMay) {
  GamePlayer play("T6L3", {.pkIndex = 1});
  Child child(play);
  child.waitUntil([&] { return child.reads("来救我"); });
  play.run(1);
  play.press(Key::Left);
  play.run(0.4);
  play.press(Key::Up);
  child.waitForControl();
  play.run(1.1);
  // From column 3 on floor 2, one press left and one up lead to column 2 on floor 3, position 2 +
  // 3 * 2 = 8.
  EXPECT_LT(squaredLength(child.placeOf(child.node("ladder")) - child.placeOf(child.node("window_8"))), 1);
}

TEST(T6L3, CallsFromNoBurningWindowAndKeepsTheLadderOnTheHouse) {
  for (uint64_t seed = 1; seed <= 5; ++seed) {
    GamePlayer play("T6L3", {.seed = seed});
    Child child(play);
    child.waitForControl();
    const Child::Nodes fires = child.shown(child.node("fires"));
    EXPECT_EQ(fires.size(), 4);
    for (const Ref<Node>& fire : fires)
      EXPECT_GT(squaredLength(fire->position - windowCalledFrom(child).position), 50 * 50);
    // Six presses are more than the three floors and two columns there are to cross, so the
    // surplus has to be ignored for the ladder to end at window 1.
    for (int presses = 0; presses < 6; ++presses) {
      play.press(Key::Up);
      play.press(Key::Left);
    }
    play.run(1.1);
    EXPECT_EQ(child.node("Attack").alpha, 1);
    EXPECT_LT(squaredLength(child.placeOf(child.node("ladder")) - child.placeOf(child.node("window_1"))), 1);
  }
}

}  // namespace app
