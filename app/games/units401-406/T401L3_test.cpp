#include "app/games/units25-30/NumberedShipGame_test.h"

namespace app {

PLAYER(T401L3, .battleRound = 0) { orderShipNumbers(child); }

TEST(T401L3, TheSeventhLayerHasFourDifferentNumbersAboveAHundred) {
  GamePlayer play("T401L3");
  Child child(play);
  play.game->OnGameLayerChange(7);
  std::set<int> numbers;
  for (const Ref<Node>& plate : child.choices()) numbers.insert(std::stoi(Child::text(*plate)));
  ASSERT_EQ(numbers.size(), 4u);
  EXPECT_GE(*numbers.begin(), 101);
  EXPECT_LE(*numbers.rbegin(), 119);
}

TEST(T401L3, TheHailOfTheLastLayerLeavesTimeToReadFourNumbers) {
  GamePlayer play("T401L3");
  Child child(play);
  play.game->OnGameLayerChange(10);
  child.waitUntil([&] { return !child.open().empty(); });
  play.run(36);
  EXPECT_EQ(play.game->errorCount, 0);
  play.run(8);
  EXPECT_GT(play.game->errorCount, 0);
}

}  // namespace app
