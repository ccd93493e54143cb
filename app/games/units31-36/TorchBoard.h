// Coloured cells in columns, with torches on top of some: three of a colour in a line vanish. It knows no nodes.
#pragma once
#include "app/games/common/ColorBoard.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

struct TorchBoard : ColorBoard {
  static constexpr int torch = 99, columns = 6, rows = 8;
  static constexpr int huoXianIndex = 3;  // the fire line lies above so many rows

  TorchBoard() : ColorBoard({columns, rows, 0}) {}
  static Cell CellOf(int column, int height) { return {column, rows - 1 - height}; }
  static int HeightOf(Cell cell) { return rows - 1 - cell.row; }

  static TorchBoard Guide() {
    TorchBoard board;
    int height = 0;
    for (const int kind : {0, 0, 1, 0, torch}) board[CellOf(0, height++)] = kind;
    return board;
  }
  static TorchBoard CreateBtnTypeMap(int height, int colours, int torches) {  // without a line
    TorchBoard board;
    do {
      for (int i = 0; i < columns * height; ++i)
        board[CellOf(i / height, i % height)] = eng::Random::between(0, colours - 1);
    } while (!board.Lines().empty());
    for (const int column : eng::Random::distinct(torches, 0, columns - 1)) board[CellOf(column, height)] = torch;
    return board;
  }

  bool IsColour(Cell cell) const { return At(cell) != empty && At(cell) != torch; }

  std::vector<Cell> Lines() const {  // each of their cells once
    std::vector<Cell> cells;
    for (int i = 0; i < columns * rows; ++i) {
      const Cell middle = {i % columns, i / columns};
      if (!IsColour(middle)) continue;
      for (const Cell way : {Cell::right, Cell::down}) {
        if (At(middle - way) != At(middle) || At(middle + way) != At(middle)) continue;
        for (const Cell cell : {middle - way, middle, middle + way})
          if (!eng::isAmong(cells, cell)) cells.push_back(cell);
      }
    }
    return cells;
  }

  std::vector<Cell> Firing() const {  // the torches below the fire line
    std::vector<Cell> cells;
    for (int i = 0; i < columns * huoXianIndex; ++i)
      if (const Cell cell = CellOf(i / huoXianIndex, i % huoXianIndex); At(cell) == torch) cells.push_back(cell);
    return cells;
  }
};

}  // namespace app
