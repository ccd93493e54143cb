/*
 * Checks the numbers drawn for a late layer, and how long an idle child survives the fire.
 */
#include "app/games/units25-30/NumberedShipGame_test.h"

namespace app {

PLAYER(T401L3, .battleRound = 0) { orderShipNumbers(child); }

TEST(T401L3, TheSeventhLayerHasFourDifferentNumbersAboveAHundred) {
  GamePlayer play("T401L3");
  Child child(play);
  play.game->OnGameLayerChange(7);
  // A set drops duplicates, so a size of four proves the numbers differ.
  std::set<int> numbers;
  for (const Ref<Node>& plate : child.choices()) numbers.insert(std::stoi(Child::text(*plate)));
  ASSERT_EQ(numbers.size(), 4u);
  EXPECT_GE(*numbers.begin(), 101);
  EXPECT_LE(*numbers.rbegin(), 119);
}

// Each hit costs two of a hundred, and the shots come ever faster.
TEST(T401L3, LastsAsLongAsTheFireOfItsLayerLetsIt) {
  const struct {
    int layer;
    double least, most;  // seconds
  } cases[] = {{3, 60, 110}, {10, 7, 14}};
  for (const auto& [layer, least, most] : cases) {
    SCOPED_TRACE(layer);
    GamePlayer play("T401L3");
    Child child(play);
    play.game->OnGameLayerChange(layer);
    child.waitUntil([&] { return !child.open().empty(); });
    const double began = Time::now;
    // Nobody answers here, so the error comes from the fire alone: at two of a hundred per hit,
    // after fifty hits.
    ASSERT_TRUE(play.until(120, [&] { return play.game->errorCount > 0; }));
    EXPECT_GT(Time::now - began, least);
    EXPECT_LT(Time::now - began, most);
  }
}

}  // namespace app
