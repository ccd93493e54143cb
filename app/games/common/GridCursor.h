// A board whose cells are pressed: by a finger, or with OK under a ring that the arrow keys move. The input stays open
// from move to move, and the pieces need no buttons. It plays within Act().
//
//   board { "board", cell = 80 }                                   in the scene; Ref<GridCursor> board among the FIELDS
//   board->Set(9, 7);
//   board->pressed = [this](Cell cell) { Turn(cell); if (Solved()) Decide(true); };
//   piece.clone(board->node()).position = board->grid.PlaceOf(cell);
#pragma once
#include <functional>
#include <map>

#include "app/games/common/Grid.h"
#include "app/games/common/Mechanic.h"

namespace app {

class GridCursor : public Mechanic {
 public:
  Grid grid;
  Handler<Cell> pressed;
  Handler<Cell, Cell> swiped;          // from that cell, one step in that way
  std::function<bool(Cell)> isOpen;    // unset: all. The ring leaps over the others, and they cannot be pressed.
  std::function<bool(Cell)> takesWay;  // true: the game has used this arrow key itself, as for a piece that is held
  bool eachTap = false;                // for a game that asks for two quick taps
  bool leadsOut = false;               // at the board's edge the arrow keys lead on to the buttons beside it

  void Set(int columns, int rows, float cellSize = 0);  // 0: as in the scene. The ring goes to the first open cell.
  void MoveTo(Cell cell);
  Cell cell() const { return at; }

  void wake() override;
  void update() override;

 private:
  bool IsOpen(Cell cell) const { return grid.Holds(cell) && (!isOpen || isOpen(cell)); }
  void Put(Cell cell);
  Cell Touched();  // by this finger, as it came down
  Cell CellUnder(Vec place) const;
  bool Step(Cell way);
  void Tap(Cell cell);
  void Press(Cell cell);
  void Take(Cell cell);  // also one that was kept, and judged as it was pressed
  void Swipe();
  Cell at, taken;
  std::map<int, Cell> touched;  // by finger, for the board may slide on under it
  Early<Cell> early{*this}, steps{*this};
};

}  // namespace app
