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

}  // namespace app
