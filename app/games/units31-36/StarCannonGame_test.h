// A player who reads the colours from the board and thinks a whole game through before it taps.
#pragma once
#include "app/games/common/Board_test.h"
#include "app/games/units31-36/StarBoard.h"

namespace app {

inline ColorBoard seenStars(const Child& child) {
  GridCursor& board = child.node("board").get<GridCursor>();
  const std::vector<Node*>& looks = child.node("starPrefabList").children();
  ColorBoard seen(board.grid);
  for (const Node* star : board.node("stars").children()) {
    const auto look = std::ranges::find(looks, Child::picture(*star), [](Node* one) { return Child::picture(*one); });
    seen[board.grid.CellAt(star->position)] = int(look - looks.begin());
  }
  return seen;
}

// The remote goes along the bottom row, which has no gaps.
inline void tapStar(Child& child, Cell cell) {
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitForControl();
  while (child.byRemote && board.cell().column != cell.column) {
    const bool isAtTheBottom = board.cell().row == board.grid.rows - 1;
    child.steer(!isAtTheBottom ? Key::Down : cell.column < board.cell().column ? Key::Left : Key::Right);
  }
  pressCell(child, board, cell);
}

inline std::optional<std::vector<Cell>> losingTaps(const ColorBoard& board, int target) {
  std::minstd_rand chance;
  for (int tries = 0; tries < 200; ++tries)
    if (std::vector<Cell> taps; StarBoard::playOut(board, target, chance, taps) < target) return taps;
  return {};
}

// A board of four colours may be too rich to be lost: then the time runs out, or the next board is lost.
inline void blastStars(Child& child) {
  const Node& stars = child.node("stars");
  child.waitUntil([&] {
    return child.hasControl() && stars.children().size() == child.node("board").get<GridCursor>().grid.Cells().size();
  });
  child.wait(1.6);  // they slide in
  const ColorBoard board = seenStars(child);
  const int target = std::stoi(child.text(child.node("targetScoreText")));
  std::optional<std::vector<Cell>> taps;
  if (!child.rightly()) taps = losingTaps(board, target);
  if (!child.rightly() && !taps && child.see("TimeCountDown")) return child.wait(100);
  if (!taps) taps = StarBoard::winningTaps(board, target);
  for (const Cell cell : taps.value()) {
    tapStar(child, cell);
    tapStar(child, cell);
    child.wait(child.byRemote ? 0.8 : 0.1);  // the ring goes elsewhere
  }
}

}  // namespace app
