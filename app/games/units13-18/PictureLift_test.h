// A player who turns each card that does not stand upright.
#pragma once
#include "app/games/common/Board_test.h"

namespace app {

inline void turnCardsUpright(Child& child) {
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitForControl();
  for (Node* card : child.see("card1")->parent()->children()) {
    const long quarters = std::lround(-card->child("Image").rotation.z / 90);
    for (long turned = quarters; turned % 4 != 0; ++turned) {
      pressCell(child, board, board.grid.CellAt(card->position));
      child.wait(0.2);
    }
  }
  child.wait(1);
}

}  // namespace app
