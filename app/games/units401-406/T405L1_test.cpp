/*
 * One test fails a layer by misses and another by the clock, reading the errors at each end. The
 * other test checks that the tick lands on the robot found.
 */
#include "app/games/units25-30/OddRobotsGame_test.h"
#include "engine/anim.h"

namespace app {

PLAYER(T405L1, .battleRound = 0) { findOddRobot(child); }

TEST(T405L1, FailsByTheThirdMissFromLayerFourAndByTheClock) {
  GamePlayer play("T405L1");
  Child child(play);
  std::vector<int> errors;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo&) { errors.push_back(play.game->errorCount); };
  play.game->OnGameLayerChange(4);
  while (errors.empty()) child.answer(false);
  play.game->OnGameLayerChange(12);
  // The last layer's ten seconds, 0.7 for the picture, 2.3 + 1.3 for the way out, and a little to
  // spare.
  play.run(10 + 0.7 + 3.6 + 0.3);
  // errorCount runs on between layers: three misses, then one more for the time that ran out.
  EXPECT_EQ(errors, (std::vector{3, 4}));
}

TEST(T405L1, TicksTheFoundRobotAlthoughTheNextChoiceIsOpen) {
  constexpr float beside = 200;
  GamePlayer play("T405L1");
  Child child(play);
  const Child::Nodes robots = child.choices();
  child.answer(true);
  // The found robot is known by its animation, as the choice itself is no longer at hand.
  const auto isFound = [](Ref<Node> robot) { return robot->child("obj").anim().current() == "huidazhengque"; };
  const auto found = std::ranges::find_if(robots, isFound);
  ASSERT_NE(found, robots.end());
  ASSERT_TRUE(play.until(1, [&] { return bool(play.see("dui")); }));
  EXPECT_LT(squaredLength(Child::placeOf(*play.see("dui")) - Child::placeOf(**found)), beside * beside);
}

}  // namespace app
