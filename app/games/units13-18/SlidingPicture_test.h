// A player of sliding pictures, who reads the pieces' numbers and puts them home column by column.
#pragma once
#include "app/games/common/Board_test.h"
#include "app/games/common/SlidingBoard.h"
#include "engine/lists.h"

namespace app {

// Each piece's number less one goes to the cell it lies on; the cell that no piece covers keeps
// `taken` and is the gap. On nine cells, taken is 8 and the pieces give 0 to 7.
inline SlidingBoard seenPicture(const Child& child) {
  const Grid grid = child.node("board").get<GridCursor>().grid;
  const size_t taken = grid.Cells().size() - 1;
  std::vector<size_t> pieces(taken + 1, taken);
  for (const Node* piece : child.node("cards").children())
    if (const Cell cell = grid.CellAt(piece->position); grid.Holds(cell))
      pieces[grid.IndexOf(cell)] = std::stoul(Child::text(*piece)) - 1;
  const auto gap = size_t(std::ranges::find(pieces, taken) - pieces.begin());
  return {grid, pieces, grid.Cells()[gap]};
}

// Works on its own copy, played forward column by column, so the list is complete before the first
// real move; a solved picture gives an empty list.
inline std::vector<Cell> wayHome(SlidingBoard picture) {
  std::vector<Cell> ways;
  while (!picture.IsSolved())
    for (const Cell way : picture.WayToNextColumn()) {
      picture.Slide(way);
      ways.push_back(way);
    }
  return ways;
}

inline void solvePicture(Child& child, bool taps) {
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitForControl();
  for (const Cell way : wayHome(seenPicture(child))) {
    // The piece to move lies one step against its way from the gap. The gap shifts with each move,
    // so the picture is read anew.
    if (taps && !child.byRemote) pressCell(child, board, seenPicture(child).gap() - way);
    else child.steer(wayKeys[indexIn(Cell::ways, way)]);
    child.wait(0.4);
  }
}

}  // namespace app
