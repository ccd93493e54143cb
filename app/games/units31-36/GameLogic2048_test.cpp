/*
 * Checks GameLogic2048 on two boards: one line of equal numbers pushed to each edge, and a full
 * board without equal neighbours.
 */
#include "app/games/units31-36/GameLogic2048.h"

#include <gtest/gtest.h>

namespace app {

TEST(GameLogic2048, MergesALineOnceTowardsTheKeysEdge) {
  const struct {
    int key;
    // The keys 276 and 0 both go left, as codes without a direction of their own do.
    std::vector<size_t> line;  // from the edge
  } ways[] = {{276, {0, 1, 2, 3}}, {0, {0, 1, 2, 3}}, {275, {3, 2, 1, 0}}, {274, {0, 4, 8, 12}}, {273, {12, 8, 4, 0}}};
  for (const auto& [key, line] : ways) {
    GameLogic2048 logic;
    for (const size_t cell : line) logic.cells[cell].value = 4;
    bool isUseful = false;
    int highest = 0;
    EXPECT_FALSE(logic.Move(key, isUseful, highest));
    EXPECT_TRUE(isUseful);
    EXPECT_EQ(highest, 8);
    // 4 4 4 4 becomes 8 4 4. The fourth cell is left out, since the new 2 may land there.
    for (size_t i = 0; i < 3; ++i) EXPECT_EQ(logic.cells[line[i]].value, i == 0 ? 8 : 4) << key;
    EXPECT_EQ(std::ranges::count(logic.cells, 2, &GameLogic2048::Cell::value), 1);
  }
}

TEST(GameLogic2048, AStuckBoardIsOverAndStillShown) {
  GameLogic2048 logic;
  for (GameLogic2048::Cell& cell : logic.cells) cell.value = (cell.x + cell.y) % 2 ? 2 : 4;
  int shown = 0, highest = 0, x = 0, y = 0, value = 0;
  logic.dispalyAction = [&](const std::vector<GameLogic2048::Cell>&) { ++shown; };
  bool isUseful = true;
  EXPECT_TRUE(logic.Move(275, isUseful, highest));
  EXPECT_FALSE(isUseful);
  EXPECT_FALSE(logic.SpwanARandomNumber(x, y, value));
  // Once from the move, which adds no number, and once from the failed spawn.
  EXPECT_EQ(shown, 2);
}

}  // namespace app
