#include "app/games/common/HealthCells.h"

#include <algorithm>

namespace app {

void HealthCells::Fill(int cells) {
  full = shown = cells;
  Lose(0);
}

int HealthCells::Lose(int cells) {
  full = std::clamp(full - cells, 0, shown);
  int index = 0;
  for (Node* cell : node("cells").children()) {
    cell->setActive(index < shown);
    cell->child("full").setActive(index < full);
    ++index;
  }
  return full;
}

COMPONENT(HealthCells)

}  // namespace app
