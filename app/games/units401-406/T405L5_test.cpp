/*
 * Lets the last layer's ten seconds run out and then taps every answer. The host must be told of
 * one failure and no more, and one error must be counted.
 */
#include "app/games/units13-18/TrapField_test.h"

namespace app {

PLAYER(T405L5, .battleRound = 0) { chooseTheMissingNumber(child); }

TEST(T405L5, TheLastLayerHasLargeStepsAndTenSecondsAfterWhichNoAnswerCounts) {
  GamePlayer play("T405L5");
  Child child(play);
  std::vector<bool> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.push_back(info.isPass); };
  play.game->OnGameLayerChange(10);
  const Child::Nodes answers = child.choices();
  EXPECT_GE(std::abs(SeenSequence(child).step), 11);
  play.run(9.7);
  for (const Ref<Node>& answer : answers) play.tap(*answer);
  play.run(8);
  EXPECT_EQ(told, std::vector{false});
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
