// The rules of blasting stars: what a group scores, and boards that can be won.
#pragma once
#include <algorithm>
#include <optional>
#include <random>

#include "app/games/common/ColorBoard.h"
#include "engine/random.h"

namespace app::StarBoard {

inline int pointsOf(size_t stars) { return int(stars) * (int(stars) - 2) * 5 + 50; }

inline void blast(ColorBoard& board, const std::vector<Cell>& group) {
  board.Remove(group);
  board.Fall();
  board.CloseColumns();
}

// Blasts one group after the other, as `chance` picks them, and notes a cell of each. One colour can be kept for last,
// when it lies together: a large group is worth the most. Answers the points.
inline int playOut(ColorBoard board, int target, std::minstd_rand& chance, std::vector<Cell>& taps,
                   int kept = ColorBoard::empty) {
  const std::vector<Cell> cells = board.grid.Cells();
  int points = 0;
  while (points < target) {
    std::vector<Cell> paired, last;
    for (const Cell cell : cells) {
      const int color = board.At(cell);
      if (color == ColorBoard::empty) continue;
      if (color != board.At(cell + Cell::right) && color != board.At(cell + Cell::down)) continue;
      (color == kept ? last : paired).push_back(cell);
    }
    if (paired.empty()) paired.swap(last);
    if (paired.empty()) break;
    const std::vector<Cell> group = board.GroupAt(taps.emplace_back(paired[chance() % paired.size()]));
    points += pointsOf(group.size());
    blast(board, group);
  }
  return points;
}

// The groups to blast, unless the target is out of reach. The same board always gives the same answer.
inline std::optional<std::vector<Cell>> winningTaps(const ColorBoard& board, int target) {
  constexpr int tries = 400;  // with each colour kept for last
  const int lastColor = *std::ranges::max_element(board.colors);
  std::minstd_rand chance;
  for (int i = 0; i < tries; ++i)
    for (int kept = 0; kept <= lastColor; ++kept)
      if (std::vector<Cell> taps; playOut(board, target, chance, taps, kept) >= target) return taps;
  return {};
}

inline bool JudgeMapSuit(const ColorBoard& board) {
  constexpr size_t SameStarMaxCount = 10;
  return std::ranges::all_of(board.Groups(), [](const auto& group) { return group.size() < SameStarMaxCount; });
}

inline ColorBoard GenerateStarMap(Grid grid, int starTypeCount, int target) {
  ColorBoard board(grid);
  do {
    for (int& color : board.colors) color = eng::Random::between(0, starTypeCount - 1);
  } while (!JudgeMapSuit(board) || !winningTaps(board, target));
  return board;
}

}  // namespace app::StarBoard
