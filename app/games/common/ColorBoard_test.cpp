/*
 * Takes one board of 4 by 3 through removal, falling and closing, where each step builds on what
 * the last one left.
 */
#include "app/games/common/ColorBoard.h"

#include <gtest/gtest.h>

namespace app {

TEST(ColorBoard, FindsGroupsOverEdgesAndClosesItsGaps) {
  constexpr int none = ColorBoard::empty;
  using Moves = std::vector<ColorBoard::Move>;
  ColorBoard board({.columns = 4, .rows = 3});
  board.colors = {2, 0, 3, 1, 0, 0, 0, 2, 1, 0, 1, 0};
  EXPECT_EQ(board.GroupAt({1, 0}).size(), 5u);  // not the one beyond a corner
  // The five joined zeros, the zero in the corner and six other lone pieces.
  EXPECT_EQ(board.Groups().size(), 8u);

  board.Remove(board.GroupAt({1, 0}));
  EXPECT_TRUE(board.GroupAt({1, 0}).empty());
  EXPECT_EQ(board.Fall(), (Moves{{{0, 0}, {0, 1}}, {{2, 0}, {2, 1}}}));
  EXPECT_FALSE(board.HasPair());
  // Two pieces from column 2 and three from column 3.
  EXPECT_EQ(board.CloseColumns().size(), 5u);
  EXPECT_EQ(board.colors, (std::vector{none, none, 1, none, 2, 3, 2, none, 1, 1, 0, none}));
  EXPECT_TRUE(board.HasPair());
}

}  // namespace app
