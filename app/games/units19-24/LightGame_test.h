// A child who looks for the tile that no arrow points at.
#pragma once
#include "app/games/common/Board_test.h"

namespace app {

// Strikes out each cell that an arrow leads to; the light must start from the one that remains. An
// ArrowRight at column 1, row 2 strikes out column 2, row 2. lightTile() presses that start or,
// for a wrong answer, another tile.
inline std::set<Cell> tilesNotPointedAt(Child& child) {
  static const char* const arrows[] = {"ArrowUp", "ArrowRight", "ArrowDown", "ArrowLeft"};  // as Cell::ways
  const Grid& grid = child.node("Content").get<GridCursor>().grid;
  const std::vector<Cell> all = grid.Cells();
  std::set<Cell> left(all.begin(), all.end());
  for (const Node* tile : child.node("tiles").children())
    for (size_t way = 0; way < 4; ++way)
      if (tile->name().starts_with(arrows[way])) left.erase(grid.CellAt(tile->position) + Cell::ways[way]);
  return left;
}

inline void lightTile(Child& child, bool isRight) {
  GridCursor& board = child.node("Content").get<GridCursor>();
  const std::set<Cell> starts = tilesNotPointedAt(child);
  ASSERT_EQ(starts.size(), 1u);
  const Cell start = *starts.begin();
  // The wrong tile is the right-hand neighbour, wrapping at the edge: on four columns, column 3
  // gives column 0.
  pressCell(child, board, isRight ? start : Cell{(start.column + 1) % board.grid.columns, start.row});
  child.wait(0.2);
}

inline void lightPath(Child& child) {
  child.choices();
  lightTile(child, child.rightly() || child.see("教学"));
}

}  // namespace app
