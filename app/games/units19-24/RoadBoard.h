// A board of four by four road tiles, as one letter a cell in reading order. It knows no nodes.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "app/games/common/Grid.h"

namespace app::RoadBoard {

enum RoadType : char {
  Null = ' ',
  BackGround = '.',
  Horizontal = '-',
  Vertical = '|',
  LeftDown = '7',
  UpLeft = 'J',
  RightDown = 'r',
  UpRight = 'L',
  Enter = 'S',
  Exit = 'E',
};
inline const Grid grid = {.columns = 4, .rows = 4, .size = 132};

inline Cell gap(const std::string& map) {
  const int at = int(map.find(Null));
  return {at % grid.columns, at / grid.columns};
}
inline bool CanMove(const std::string& map, Cell cell) {
  if (!grid.Holds(cell)) return false;
  const char tile = map[grid.IndexOf(cell)];
  return tile != Null && tile != Enter && tile != Exit;
}

// The way in which a cart leaves a tile; none where it cannot come in so. The road never runs upwards.
inline std::optional<Cell> wayOut(char tile, Cell way) {
  if (way == Cell::down) {
    if (tile == Vertical) return way;
    if (tile == UpLeft) return Cell::left;
    if (tile == UpRight) return Cell::right;
    return {};
  }
  if (tile == Horizontal) return way;
  if (tile == (way == Cell::right ? LeftDown : RightDown)) return Cell::down;
  return {};
}

// The cells from the entrance to the exit; empty while the road is broken.
inline std::vector<Cell> JudgePath(const std::string& map) {
  std::vector<Cell> path = {Cell()};
  for (std::optional<Cell> way = Cell::right; way && grid.Holds(path.back() + *way);) {
    path.push_back(path.back() + *way);
    const char tile = map[grid.IndexOf(path.back())];
    if (tile == Exit && way == Cell::right) return path;
    way = wayOut(tile, *way);
  }
  return {};
}

// The tiles to slide, one after the other, on the shortest way to an unbroken road; none where that is long.
inline std::vector<Cell> fewestSlides(const std::string& from) {
  constexpr size_t mostBoards = 30000;  // as far as one looks within some milliseconds
  std::map<std::string, std::string> before = {{from, ""}};
  std::vector<std::string> boards = {from};
  for (size_t i = 0; i < boards.size() && boards.size() < mostBoards; ++i) {
    for (const Cell way : Cell::ways) {
      std::string board = boards[i];
      const Cell tile = gap(board) + way;
      if (!CanMove(board, tile)) continue;
      std::swap(board[grid.IndexOf(tile)], board[grid.IndexOf(gap(board))]);
      if (!before.emplace(board, boards[i]).second) continue;
      boards.push_back(board);
      if (JudgePath(board).empty()) continue;
      std::vector<Cell> slides;
      for (; board != from; board = before[board]) slides.insert(slides.begin(), gap(board));
      return slides;
    }
  }
  return {};
}

}  // namespace app::RoadBoard
