#include "app/games/common/Grid.h"

#include <cmath>

namespace app {

std::vector<Cell> Grid::Cells() const {
  std::vector<Cell> all;
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) all.push_back({column, row});
  return all;
}

eng::Vec Grid::PlaceOf(Cell cell) const {
  return {(float(cell.column) - float(columns - 1) / 2) * size, (float(rows - 1) / 2 - float(cell.row)) * size};
}

Cell Grid::CellAt(eng::Vec place) const {
  if (!(size > 0)) return {-1, -1};  // the board is not laid yet
  return {int(std::floor(place.x / size + float(columns) / 2)), int(std::floor(float(rows) / 2 - place.y / size))};
}

}  // namespace app
